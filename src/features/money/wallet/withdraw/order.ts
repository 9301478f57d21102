import type { PhoneProof } from '../api'

/** A withdrawal that passed all checks: the figures that the user confirms, and the function that sends it. */
export interface WithdrawalOrder {
  /** Yuan. */
  amount: string
  rows: { label: string, text: string }[]
  notes: string[]
  /** The user must confirm with an SMS code. */
  needsCode: boolean
  send: (proof: PhoneProof) => Promise<unknown>
}
