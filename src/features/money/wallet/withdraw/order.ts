import type { PhoneProof } from '../api'

/** A withdrawal that passed all checks: what the person is asked to confirm, and how it is sent. */
export interface WithdrawalOrder {
  /** Yuan. */
  amount: string
  rows: { label: string, text: string }[]
  notes: string[]
  /** An SMS code has to prove who asks. */
  needsCode: boolean
  send: (proof: PhoneProof) => Promise<unknown>
}
