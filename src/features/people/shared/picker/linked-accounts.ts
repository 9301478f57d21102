import type { AccountPickerRow } from './account-row'
import { fetchSiteList } from '@/trade/accounts/accounts'
import { accountRow } from './account-row'

/** A page of the user's Douyin accounts for `AccountDrawer`, also those with a full showcase. */
export async function listLinkedAccounts(page: number, keywords = '', paginate = 20): Promise<{ list: AccountPickerRow[], total: number }> {
  const { list, total } = await fetchSiteList({ keywords, page, paginate, page_method: 2, scope: 'info_base,account_auth_status,account_base,info_other' })
  return { list: list.map(account => accountRow(account)), total }
}
