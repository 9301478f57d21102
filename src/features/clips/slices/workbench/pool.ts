import type { CompanyIpAuthor } from '../api'
import type { Read } from '@/core/requests/answer'
import { formatUnixSeconds } from '@/core/figures/dates'
import { formatWanShort } from '@/core/figures/numbers'
import { listOf, number, record, text } from '@/core/requests/answer'
import { requestV2, requestV3 } from '@/core/requests/request'
import { integer } from '@/phone/http'
import { given } from '../api'

// --- The products that a streamer explains ------------------------------------------------------

const explained = record({ live_time: number, explain_list: listOf(record({ start: text, end: text })) })
export type ExplainedLive = Read<typeof explained>
const material = record({ material_name: text, material_url: text })

const poolProduct = record({
  product_id: text,
  author_id: text,
  /** `price` in cents. `presell_type`: 0 in stock, 1 sold in advance, 2 in steps. */
  product_info: record({ product_id: text, title: text, cover: text, price: number, presell_type: number, stock_num: number }),
  /** 1: only accounts with a bound UID may sell it. */
  need_bind_uid: number,
  /** The latest and the first listing, in seconds or ms. */
  status_time: number,
  first_status_time: number,
  /** Products of the same style that this one stands for. */
  group_product_cnt: number,
  /** Hundredths of a percent; 0 and 10086: unknown. */
  user_rate: number,
  /** In a single live stream. */
  group_sales: text,
  group_sales_amount: text,
  group_order_num_total: text,
  group_order_num_1d: text,
  group_order_num_7d: text,
  group_order_num_30d: text,
  day_data_list: listOf(record({ order_number: number })),
  special_notes: text,
  live_list: listOf(() => true),
  period_list: listOf(explained),
  period_cnt: number,
  material_list: listOf(material),
  /** 1: there are slices to download. */
  have_live_period: number,
  promotion_url: text,
  activity_goods_id: text,
  /** Stars. */
  recommend_score: number,
})
export type IpPoolProduct = Read<typeof poolProduct>

export const idOf = ({ product_id, product_info }: IpPoolProduct): string => product_id || product_info.product_id

// --- The query of the pool ----------------------------------------------------------------------

export interface PoolQuery {
  q: string
  order_key: string
  presell_type: string
  group_have_material: string
  have_stock: string
  /** Only products of this live stream. */
  api_live_id: string
}
export const firstQuery: PoolQuery = { q: '', order_key: 'group_latest_live_time', presell_type: '', group_have_material: '', have_stock: '', api_live_id: '' }

export interface FilterOption {
  label: string
  field: keyof PoolQuery
  value: string
  /** The values to choose from; the option is active with any of them. */
  children?: { label: string, value: string }[]
}

/** The options above the list: how it is sorted, and which products it shows. */
export const workbenchFilterOptions: FilterOption[] = [
  { label: '最新讲解', field: 'order_key', value: 'group_latest_live_time' },
  { label: '最新上架', field: 'order_key', value: 'status_time' },
  { label: '最新单场', field: 'order_key', value: 'group_sales' },
  {
    label: '销量排序',
    field: 'order_key',
    value: '',
    children: [
      { label: '总销量优先', value: 'group_order_num_total' },
      { label: '昨日销量优先', value: 'group_order_num_1d' },
      { label: '7日销量优先', value: 'group_order_num_7d' },
      { label: '30日销量优先', value: 'group_order_num_30d' },
    ],
  },
  { label: '仅现货', field: 'presell_type', value: '0' },
  { label: '有素材', field: 'group_have_material', value: '1' },
  { label: '有库存', field: 'have_stock', value: '1' },
]
export const SINGLE_LIVE = 'group_sales'

/** The text of an option, and whether it is active. */
export function optionState({ label, field, value, children }: FilterOption, query: PoolQuery): { label: string, active: boolean } {
  const child = children?.find(({ value }) => value === query[field])
  return { label: child?.label ?? label, active: children ? !!child : query[field] === value }
}

/** The query after a tap on an option; a second tap removes it. */
export function toggled(query: PoolQuery, { field, value }: Pick<FilterOption, 'field' | 'value'>): PoolQuery {
  const next = { ...query, [field]: query[field] === value ? '' : value }
  // The products of a single live stream have an order of their own: choosing another one removes that filter.
  return field === 'order_key' && next.order_key ? { ...next, api_live_id: '' } : next
}

export const ofLive = (query: PoolQuery, api_live_id: string): PoolQuery =>
  ({ ...query, api_live_id, order_key: api_live_id ? '' : query.order_key })

const ANY_SALE = '88'
const IN_STOCK = '0'
const PAGE_SIZE = 20

const needsStock = ({ presell_type, have_stock }: PoolQuery) => presell_type === IN_STOCK ? '1' : have_stock

/** The query whose products are all added at once. */
export type WholeQuery = ReturnType<typeof editableQuery>
export const editableQuery = ({ presell_type, ...query }: PoolQuery, { author_id }: Pick<CompanyIpAuthor, 'author_id'>, cursor: string) => ({
  ...given({
    ...query,
    have_stock: needsStock({ ...query, presell_type }),
    cursor,
  }),
  presell_type: presell_type || ANY_SALE,
  order_value: 'desc',
  order_value2: 'desc',
  sale_status: 2,
  author_id,
  page_method: 2,
  page_size: PAGE_SIZE,
})

/** The streamer whose pool is previewed, and the inviter. */
export interface PoolPreview { authorId: string, channelId: string, promotionSlotId: string }

export const previewQuery = (query: PoolQuery, { authorId, channelId, promotionSlotId }: PoolPreview, page: number) => ({
  ...given({
    order_key: query.order_key || firstQuery.order_key,
    presell_type: query.presell_type || ANY_SALE,
    have_stock: needsStock(query),
    group_have_material: query.group_have_material,
    channel_id: channelId,
    promotion_slot_id: promotionSlotId,
  }),
  author_id: authorId,
  page,
  page_size: PAGE_SIZE,
  q: query.q,
  order_value: 'desc',
})

export const listPool = (payload: object) =>
  requestV3({ url: '/api/slice/v1/product/activity_product_list', payload, read: record({ list: listOf(poolProduct), total: number, next_cursor: text }) })
export const listPreview = (payload: object) =>
  requestV3({ url: '/api/slice/v1/product/ip_product_list', payload, read: record({ list: listOf(poolProduct), total: number }) })

// --- What the card says -------------------------------------------------------------------------

export const saleTypes = ['现货', '预售', '阶梯']

export const rateText = ({ user_rate }: IpPoolProduct): string => !user_rate || user_rate === 10086 ? '--' : `${user_rate / 100}%`

export const listedText = (time: number): string => formatUnixSeconds(time > 10 ** 12 ? time / 1000 : time, 'YYYY/MM/DD HH:mm')

export const stockText = (stock: number): string => String(formatWanShort(stock))

/** The sales figures that match the order. */
export function salesFigures(product: IpPoolProduct, { order_key, api_live_id }: Pick<PoolQuery, 'order_key' | 'api_live_id'>): [label: string, value: string][] {
  if (order_key === SINGLE_LIVE || api_live_id)
    return [['单场销量', product.group_sales], ['销售额', product.group_sales_amount]]
  const spans: Record<string, [string, string]> = {
    group_order_num_7d: ['7日销量', product.group_order_num_7d],
    group_order_num_30d: ['30日销量', product.group_order_num_30d],
  }
  return [['总销量', product.group_order_num_total], spans[order_key] ?? ['昨日销量', product.group_order_num_1d]]
}

// --- Stock, variants, and adding them all -------------------------------------------------

/** Stocks change too fast to come with the list; a missing product has none. */
export async function listStocks(product_ids: string[]): Promise<Map<string, number>> {
  const { list } = await requestV3({
    url: '/api/slice/v1/product/stock_list',
    method: 'POST',
    payload: { product_ids },
    ignoreDefaultErrorToast: true,
    read: record({ list: listOf(record({ product_id: text, stock: number })) }),
  })
  return new Map(list.map(({ product_id, stock }) => [product_id, stock]))
}

/** One-key adding is allowed once an hour. */
const ADD_ALL = 4
export const mayAddAll = () => requestV2({ url: '/zevo/api/common/is_pop', payload: { type: ADD_ALL }, read: record({ is_pop: Boolean }) })
export const noteAddAll = () => requestV2({ url: '/zevo/api/common/dont_pop', payload: { type: ADD_ALL }, ignoreDefaultErrorToast: true })

const startedTask = record({ task_id: text })

interface LinkedProduct { url: string, product_id: string, activity_goods_id: string, site_info_id: number }
/** `add_card`: also into the selection carts. */
export const addByLinks = ({ add_card, item }: { add_card: boolean, item: LinkedProduct[] }) => requestV3({
  url: '/api/store/v1/store/more_url_add',
  method: 'POST',
  payload: { add_card, item: item.map(product => ({ ...product, activity_goods_id: integer(product.activity_goods_id) })) },
  ignoreDefaultErrorToast: true,
  read: startedTask,
})
export const addWholeQuery = (query: WholeQuery, accounts: { add_card: boolean, site_info_id: number[] }) => requestV3({
  url: '/api/slice/v1/product/activity_product_add_store',
  method: 'POST',
  payload: { ...query, presell_type: integer(query.presell_type), author_id: integer(query.author_id), ...accounts },
  ignoreDefaultErrorToast: true,
  read: startedTask,
})
