import type { Read } from '@/core/requests/answer'
import { fields, key, listOf, record, text } from '@/core/requests/answer'
import { requestV2 } from '@/core/requests/request'

const option = record({ label: text, value: key, /** The field that the option sets, in groups without a common one. */ field: text })
export type PalletOption = Read<typeof option>

/** The options by the name of their group. */
export const getPalletOptions = () => requestV2({
  url: '/zevo/v1/product_recommend/pallet/select_list',
  read: value => Object.fromEntries(Object.entries(fields(value)).map(([group, options]) => [group, listOf(option)(options)])),
})

/** The `site_info_id` of accounts that get recommendations; an empty list stands for all. */
export const getReceivingAccounts = () => requestV2({
  url: '/zevo/v1/product_recommend/site/list',
  read: listOf(Number),
})

export const saveReceivingAccounts = (site_id: number[]) =>
  requestV2({ url: '/zevo/v1/product_recommend/site/update', method: 'POST', payload: { site_id } })
