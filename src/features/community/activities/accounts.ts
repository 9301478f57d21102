import type { AccountPickerRow } from '@/features/people/shared/picker/account-row'
import { rewardedAuthorsOf } from '@/features/goods/shared/add/accounts'

/** An account as an activity takes it, or not. */
export interface ActivityAccount extends AccountPickerRow {
  /** Why it can't take part, beside what is wrong with the account itself. */
  reason: string
  /** What speaks for it. */
  note: string
  /** It is signed up already, as `reason` says. */
  takesPart?: boolean
}

/** One that signs up with the id that its list gave it, a number or a text. */
export interface ListedAccount extends ActivityAccount { sent_id: string | number }

const rank = ({ obstacle, reason }: ActivityAccount) => obstacle === 'unauthorised' ? 3 : reason ? 2 : obstacle ? 1 : 0

/** All come at once; those that can take part are first, those whose authorisation has ended last. */
export async function accountPage<Account extends ActivityAccount>(accounts: Account[]) {
  const rewarded = await rewardedAuthorsOf(accounts.map(({ author_id }) => author_id))
  const list = accounts
    .map(account => ({ ...account, isRewarded: rewarded.has(account.author_id) }))
    .sort((a, b) => rank(a) - rank(b))
  return { list, total: list.filter(account => !rank(account)).length }
}
