/*
 * Translates the older order query into the filter that Taobao's requests send. toTaobaoSaasFilter
 * is the entry: it cuts dates to days, parses lists of statuses and ids, and expresses the special
 * values -1 and 0 as words in owner_filter, since the id lists keep positive ids only. The lookups
 * for sort fields and dimensions serve the ranking, statistics and detail requests. No function
 * here changes its input or keeps state.
 */
import { numberOr0 } from './formats'

/** The filters of the Taobao screens, by their names in the older order requests. */
export interface TaobaoOrderQuery {
  time_type?: string
  start_date?: string
  end_date?: string
  tradeid?: string
  /**
   * Taken before `status` even when it is 0, which is the code of "paid".
   */
  order_status?: unknown
  status?: unknown
  /** One, a list or comma-separated; -1: orders without one. */
  adzone_id?: unknown
  /** With "account", `account_id` is another adzone. */
  join_field?: string
  account_id?: unknown
  alimama_id?: unknown
  /** One, a list or comma-separated; -1 and 0: orders without an operator. */
  user_id?: unknown
  /** -1 and 0: orders without a group. */
  group_id?: unknown
  keywords?: string
  goods_id?: string
  shop_name?: string
}

/**
 * Every field is filled: an unused filter is sent as '', [] or 0 instead of being left out.
 */
export interface TaobaoSaasFilter {
  time_field: 'paid_at'
  date_range: string
  start_date: string
  end_date: string
  trade_id: string
  status: string[]
  adzone_ids: number[]
  alimama_id: number
  owner_ids: number[]
  owner_filter: string
  group_id: number
  keywords: string
  goods_id: string
  shop_name: string
}

export const TAOBAO_SAAS_DATE_RANGES: Record<string, string> = {
  ...Object.fromEntries(['today', 'yesterday', '7d', '30d', '60d', '90d', 'this_week', 'this_month', 'last_month', 'all', 'custom'].map(key => [key, key])),
  current_month: 'this_month',
}

/** By their codes. */
export const TAOBAO_SAAS_STATUS_NAMES = ['paid', 'confirmed', 'settled', 'refunded', 'invalid']
/**
 * The position in the list of names is the code, so reordering that list changes both directions:
 * paid is 0, invalid is 4.
 */
export const TAOBAO_SAAS_STATUS_CODES: Record<string, number> = Object.fromEntries(TAOBAO_SAAS_STATUS_NAMES.map((name, code) => [name, code]))

const sortFields: Record<string, string> = {
  a_sales: 'order_sales',
  order_sales: 'order_sales',
  a_cnt: 'order_count',
  order_cnt: 'order_count',
  a_comm: 'commission',
  commission: 'commission',
  h_time_asc: 'hesitation_seconds',
  h_time_desc: 'hesitation_seconds',
  valid_order_sales: 'valid_order_sales',
  valid_order_cnt: 'valid_order_count',
  valid_commission: 'valid_commission',
  valid_net_commission: 'valid_net_commission',
  settlement_sales_price: 'settlement_amount',
  settlement_order_cnt: 'settlement_count',
  settlement_commission: 'settlement_commission',
  refund_order_cnt: 'refund_count',
}
/**
 * Gives '' for an unknown key, so callers can choose their own default with ||.
 */
export const taobaoSortFieldOf = (key = ''): string => sortFields[key] ?? ''

export type TaobaoDimension = 'product' | 'adzone' | 'shop' | 'operator' | 'team'
const dimensions: Record<string, TaobaoDimension> = { goods: 'product', account: 'adzone', user: 'operator', group: 'team' }
export const taobaoDimensionOf = (joinField: string): string => dimensions[joinField] ?? joinField

export function taobaoDimensionId(query: TaobaoOrderQuery, dimension: string): string | number {
  switch (dimension) {
    case 'product': return String(query.goods_id ?? '')
    case 'shop': return String(query.shop_name ?? '')
    // account_id wins; adzone_id counts only when that is missing, 0 or not a number.
    case 'adzone': return numberOr0(query.account_id) || numberOr0(query.adzone_id)
    case 'operator': return numberOr0(query.user_id)
    case 'team': return numberOr0(query.group_id)
    default: return ''
  }
}

function entriesOf(value: unknown): unknown[] {
  // 0 is a real entry, for instance as a status code, so only undefined, null and '' mean an empty
  // list.
  if (value === undefined || value === null || value === '')
    return []
  return Array.isArray(value) ? value : typeof value === 'string' ? value.split(',') : [value]
}

/**
 * '3,-1,x' gives [3]: text that is no number becomes NaN, which fails the comparison just as -1
 * and 0 do.
 */
export const parseTaobaoIdList = (value: unknown): number[] => entriesOf(value).map(Number).filter(id => id > 0)

export function parseTaobaoStatusList(value: unknown): string[] {
  return entriesOf(value).flatMap((entry) => {
    const status = String(entry).trim()
    // A name is kept, a code from 0 to 4 becomes its name, and anything else is dropped, because
    // flatMap adds nothing for []. '0, 3' gives paid and refunded.
    return TAOBAO_SAAS_STATUS_NAMES.includes(status) ? status : /^[0-4]$/.test(status) ? TAOBAO_SAAS_STATUS_NAMES[Number(status)]! : []
  })
}

export function buildTaobaoOwnerFilter({ user_id, group_id, adzone_id }: TaobaoOrderQuery): string {
  // flat() treats one value and an array alike, and String lets both -1 and '-1' match.
  const names = (value: unknown, ids: string[]) => [value].flat().some(entry => ids.includes(String(entry)))
  return [
    names(user_id, ['-1', '0']) && 'unassigned',
    names(group_id, ['-1', '0']) && 'ungrouped',
    names(adzone_id, ['-1']) && 'no_adzone',
  ].filter(Boolean).join(',')
}

const dayOf = (date = '') => date.split(' ')[0]!

export function toTaobaoSaasFilter(query: TaobaoOrderQuery): TaobaoSaasFilter {
  const [start_date, end_date] = [dayOf(query.start_date), dayOf(query.end_date)]
  // An unknown type such as quick_week becomes custom. Custom with neither date is then sent as
  // "all"; a single date is enough to keep it custom.
  const known = TAOBAO_SAAS_DATE_RANGES[query.time_type ?? ''] ?? 'custom'
  return {
    time_field: 'paid_at',
    date_range: known === 'custom' && !start_date && !end_date ? 'all' : known,
    start_date,
    end_date,
    trade_id: query.tradeid ?? '',
    status: parseTaobaoStatusList(query.order_status ?? query.status),
    adzone_ids: [...parseTaobaoIdList(query.adzone_id), ...query.join_field === 'account' ? parseTaobaoIdList(query.account_id) : []],
    alimama_id: Math.max(numberOr0(query.alimama_id), 0),
    owner_ids: parseTaobaoIdList(query.user_id),
    owner_filter: buildTaobaoOwnerFilter(query),
    group_id: Math.max(numberOr0(query.group_id), 0),
    keywords: query.keywords ?? '',
    goods_id: query.goods_id ?? '',
    shop_name: query.shop_name ?? '',
  }
}
