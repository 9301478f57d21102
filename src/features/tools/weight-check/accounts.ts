import type { AccountPickerRow } from '@/features/people/shared/picker/account-row'
import { number } from '@/core/requests/answer'

/** Accounts that can be checked come first, the largest of them at the top. */
export function sortAccounts(accounts: readonly AccountPickerRow[]): AccountPickerRow[] {
  const rank = ({ obstacle }: AccountPickerRow) => obstacle === 'unauthorised' ? 2 : obstacle ? 1 : 0
  const size = ({ followers }: AccountPickerRow) => number(followers) || 0
  return [...accounts].sort((a, b) => rank(a) - rank(b) || size(b) - size(a))
}
