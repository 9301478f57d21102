import type { Read } from '@/core/requests/answer'
import { fields, key, listOf, record, text } from '@/core/requests/answer'
import { requestV2 } from '@/core/requests/request'

const option = record({ label: text, value: key, /** What it sets, in groups whose options set one each. */ field: text })
export type PalletOption = Read<typeof option>

/** By the name of their group. */
export const getPalletOptions = () => requestV2({
  url: '/zevo/v1/product_recommend/pallet/select_list',
  read: value => Object.fromEntries(Object.entries(fields(value)).map(([group, options]) => [group, listOf(option)(options)])),
})

/** The accounts that goods are recommended for, by their `site_info_id`; none: all of them. */
export const getReceivingAccounts = () => requestV2({
  url: '/zevo/v1/product_recommend/site/list',
  read: listOf(Number),
})

export const saveReceivingAccounts = (site_id: number[]) =>
  requestV2({ url: '/zevo/v1/product_recommend/site/update', method: 'POST', payload: { site_id } })
