/*
 * Lists Kuaishou accounts and tells which id to use for them and whether they are authorised.
 */
import type { KuaishouAccount } from '@/trade/accounts/accounts'
import { listKuaishouAccounts } from '@/trade/accounts/accounts'

const AUTHORISED = 1
const PAGE_SIZE = 100

/**
 * The first id that is neither empty nor 0 wins.
 */
export const accountIdOf = ({ kuaishou_uid, id, user_id, site_info_id }: KuaishouAccount): string => String(kuaishou_uid || id || user_id || site_info_id || '')
/** Whether its shelf can be managed. */
export const isAuthorised = ({ auth_status }: KuaishouAccount): boolean => auth_status === AUTHORISED

export const listShelfAccounts = (page: number, page_size = PAGE_SIZE) =>
  listKuaishouAccounts({ page, expires_in: '', group_id: -1, label: -1, page_method: 2, page_size, user_id: -1, word_q: '' })

export async function listAllShelfAccounts(): Promise<{ list: KuaishouAccount[], total: number }> {
  const first = await listShelfAccounts(1)
  // With 250 accounts, 3 pages less the first leave 2, loaded together as pages 2 and 3. A total
  // of 0 would give -1, hence the lower limit.
  const further = Math.max(Math.ceil(first.total / PAGE_SIZE) - 1, 0)
  const rest = await Promise.all(Array.from({ length: further }, (_, index) => listShelfAccounts(index + 2)))
  const list = [first, ...rest].flatMap(({ list }) => list)
  return { list, total: list.length }
}
