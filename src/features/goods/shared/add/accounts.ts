import type { AccountState } from './api'
import type { AccountPickerRow } from '@/features/people/shared/picker/account-row'
import type { DouyinAccount } from '@/trade/accounts/accounts'
import { inTime } from '@/core/figures/timing'
import { accountRow, hasAuthor } from '@/features/people/shared/picker/account-row'
import { fetchSiteList } from '@/trade/accounts/accounts'
import { useRebateDisplayStore } from '@/trade/commissions/rebate-display'
import { fetchRebateAuthorFlags, getAllDouyinAccounts, getShowcaseCapacity } from './api'

const PAGE_SIZE = 10
const FULL_SHOWCASE = 1000
/** With more accounts, users rarely want all of them. */
const MOST_PRESELECTED = 3

const isUsableForShowcaseAdd = ({ author_id, auth_status, open_expires_in, is_expires3 }: AccountState): boolean =>
  hasAuthor(author_id) && (auth_status === undefined || auth_status === 1) && open_expires_in !== 0 && is_expires3 !== 1

/** The authors whose showcase is full. Empty when the back end doesn't answer. */
async function fullShowcasesOf(authorIds: readonly string[]): Promise<Set<string>> {
  const ids = [...new Set(authorIds.filter(hasAuthor))]
  const answer = ids.length ? await inTime(getShowcaseCapacity(ids)) : undefined
  const full = answer?.list.filter(({ is_full, total_product_count }) => is_full || total_product_count >= FULL_SHOWCASE) ?? []
  return new Set(full.map(({ author_id }) => author_id))
}

/** Users with few accounts usually want all of them. `count` is the number of usable accounts, undefined after a failure. */
export async function pickDefaultDouyinAccounts(): Promise<{ selected: AccountPickerRow[], count?: number }> {
  const accounts = await getAllDouyinAccounts().catch(() => undefined)
  const usable = accounts?.filter(isUsableForShowcaseAdd) ?? []
  if (!usable.length || usable.length > MOST_PRESELECTED)
    return { selected: [], count: accounts && usable.length }
  const full = await fullShowcasesOf(usable.map(({ author_id }) => author_id))
  return {
    selected: usable.filter(({ author_id }) => !full.has(author_id)).map(({ site_info_id, author_id }) => accountRow({ site_info_id: Number(site_info_id), author_id, auth_status: 1 })),
    count: usable.length,
  }
}

/** The authors who earn coins on top of commissions. */
export async function rewardedAuthorsOf(authorIds: readonly string[]): Promise<Set<string>> {
  const author_id = authorIds.filter(hasAuthor)
  const isAsked = author_id.length > 0 && useRebateDisplayStore().rebate_status === 1
  const flags = isAsked ? await inTime(fetchRebateAuthorFlags({ author_id })) : undefined
  return new Set(flags?.list.filter(({ is_satisfy }) => is_satisfy).map(({ author_id }) => author_id))
}

/** A page of the user's accounts, each with the reason if it can't take goods. */
export async function listAccountRows(page: number, keywords: string): Promise<{ list: AccountPickerRow[], total: number }> {
  const { list, total } = await fetchSiteList({
    keywords,
    page,
    page_method: 2,
    paginate: PAGE_SIZE,
    scope: 'info_base,account_auth_status,info_real,account_base',
  })
  const authors = list.map(({ author_id = '' }) => author_id)
  const [full, rewarded] = await Promise.all([fullShowcasesOf(authors), rewardedAuthorsOf(authors)])
  return { list: list.map(account => accountRow(account, full, rewarded)), total }
}

/** For pickers that check only when the authorisation ends. After its end the back end may leave out `open_expires_in`. */
export function datedAccountRow(account: DouyinAccount, rewarded?: Set<string>): AccountPickerRow {
  const hasEnded = !account.open_expires_in || account.is_expires3 === 1
  return accountRow({ ...account, auth_status: hasEnded ? 2 : 1 }, undefined, rewarded)
}
