import type { AccountPickerRow } from '@/features/people/shared/picker/account-row'
import { rewardedAuthorsOf } from '@/features/goods/shared/add/accounts'

/** An account, and whether it can take part in an activity. */
export interface ActivityAccount extends AccountPickerRow {
  /** Why the activity refuses the account; `obstacle` names problems of the account itself. */
  reason: string
  /** An advantage of the account. */
  note: string
  /** It is signed up already; `reason` says so. */
  takesPart?: boolean
  /** `reason` is no error. */
  isMild?: boolean
}

/** Signs up with its id exactly as the list gave it, a number or a text. */
export interface ListedAccount extends ActivityAccount { sent_id: string | number }

const rank = ({ obstacle, reason }: ActivityAccount) => obstacle === 'unauthorised' ? 3 : reason ? 2 : obstacle ? 1 : 0

/** All accounts on one page: first those that can take part, last those whose authorisation has ended. */
export async function accountPage<Account extends ActivityAccount>(accounts: Account[]) {
  const rewarded = await rewardedAuthorsOf(accounts.map(({ author_id }) => author_id))
  const list = accounts
    .map(account => ({ ...account, isRewarded: rewarded.has(account.author_id) }))
    .sort((a, b) => rank(a) - rank(b))
  return { list, total: list.filter(account => !rank(account)).length }
}
