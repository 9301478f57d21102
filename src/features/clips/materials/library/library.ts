import type { LibraryTotals, MaterialItem, MaterialQuery } from '../api'
import { formatUnixSeconds } from '@/core/figures/dates'
import { publishLabel, totalText } from '../rules'

/** The filters of the library's list, and the data of its cards. */

export const sorts = [
  { name: '最新上架', value: 'publish_time_desc' },
  { name: '最早上架', value: 'publish_time_asc' },
  { name: '30日销量最高', value: 'order_num_30d_desc' },
  { name: '30日销量最低', value: 'order_num_30d_asc' },
  { name: '到手价最高', value: 'price_desc' },
  { name: '到手价最低', value: 'price_asc' },
  { name: '下载人数最高', value: 'download_users_desc' },
  { name: '下载人数最低', value: 'download_users_asc' },
  { name: '佣金率最高', value: 'cos_ratio_desc' },
  { name: '佣金率最低', value: 'cos_ratio_asc' },
] as const

export type LibraryFilters = Omit<MaterialQuery, 'page'>
export const firstFilters: LibraryFilters = { sort_content: sorts[0].value, resource_type: 2, q: '' }

/** How many random avatars are loaded, and how many of them a card shows. */
export const POOL = 60
const DRAWN = 3

/** The data of a material's card; times are counted from when the material was loaded. */
export const libraryRow = (item: MaterialItem) => ({
  ...item,
  /** ms */
  opensAt: Date.now() + item.subtime * 1000,
  label: publishLabel(item.subtime, formatUnixSeconds(item.publish_time, 'MM-DD')),
  /** Indexes into the loaded avatars. */
  avatars: Array.from({ length: item.subtime > 0 ? 0 : DRAWN }, () => Math.floor(Math.random() * POOL)),
})
export type LibraryRow = ReturnType<typeof libraryRow>

/** A lower number of downloads is shown as this one. */
const FEWEST_USERS = 30_000

export const totalFigures = ({ total_users, sales_number, sales_volume, commission }: LibraryTotals): [name: string, value: string][] => [
  ['素材下载人数', totalText(Math.max(total_users, FEWEST_USERS))],
  ['本月出单数', totalText(Math.max(sales_number, 0))],
  ['本月销售额', totalText(Math.max(sales_volume, 0) / 100)],
  ['本月创造佣金', totalText(Math.max(commission, 0) / 100)],
]
