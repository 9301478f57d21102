/*
 * Turns the link of an order detail page into the question that its cards ask, and supplies the
 * matching title and date range. `readLink` first fills the filter with empty strings, then checks
 * platform, subject and dates in this order, and returns either a question or a text for the user.
 * The `subjects` table drives both the title and the check for an id. `rangeOf` works separately
 * on the same query, to find which date option its dates stand for.
 */
import type { DateRange } from '@/core/figures/dates'
import type { Query } from '@/runtime/types'
import type { OrderDetailSubject } from '@/trade/orders/order-detail'
import { getDateRange } from '@/core/figures/dates'
import { getDateRangeOptions } from '@/trade/orders/date-ranges'
import { PlatformId } from '@/trade/platforms/platforms'

/** The subject and the days of the page, named as in links and requests. */
export interface DetailFilter {
  start_date: string
  end_date: string
  goods_id: string
  account_id: string
  shop_id: string
  user_id: string
  shop_name: string
  adzone_id: string
  group_id: string
}

/** The parameters of every card's request. */
export interface Question { subject: OrderDetailSubject, filter: DetailFilter }

/**
 * Absent parameters become empty strings, so later checks can test a field by its truthiness.
 * Parameters outside the nine are dropped.
 */
export function normalizeOrderDetailQuery(query: Query = {}): DetailFilter {
  const { start_date = '', end_date = '', goods_id = '', account_id = '', shop_id = '', user_id = '', shop_name = '', adzone_id = '', group_id = '' } = query
  return { start_date, end_date, goods_id, account_id, shop_id, user_id, shop_name, adzone_id, group_id }
}

/** Each service has its own numbers for the kinds of subjects. */
export const KUAISHOU_DETAIL_TYPE_CODES: Record<string, number> = { goods: 1, account: 2, shop: 3, user: 4 }
/**
 * User and shop are swapped compared with Kuaishou: user is 3 here and 4 there. The tables can't
 * be merged.
 */
export const WEIXIN_DETAIL_TYPE_CODES: Record<string, number> = { goods: 1, account: 2, user: 3, shop: 4 }

/**
 * One filled id of the list is enough. An account page can therefore be opened with an `adzone_id`
 * alone, and a shop page with just a `shop_name`.
 */
const subjects: Record<OrderDetailSubject, { title: string, ids: (keyof DetailFilter)[] }> = {
  goods: { title: '出单商品详情', ids: ['goods_id'] },
  account: { title: '出单账号详情', ids: ['account_id', 'adzone_id'] },
  shop: { title: '出单店铺详情', ids: ['shop_id', 'shop_name'] },
  user: { title: '出单员工详情', ids: ['user_id'] },
  group: { title: '出单小组详情', ids: ['group_id'] },
}
const isSubject = (name: string): name is OrderDetailSubject => name in subjects

/**
 * Takes any string, so an unknown subject still gets a general title. Taobao's accounts are caught
 * first because the table knows one title per subject.
 */
export function titleOf(subject: string, platformId: number): string {
  if (subject === 'account' && platformId === PlatformId.TAOBAO)
    return '出单推广位详情'
  return isSubject(subject) ? subjects[subject].title : '订单详情'
}

const platformIds: number[] = [PlatformId.KUAISHOU, PlatformId.DOUYIN, PlatformId.TAOBAO, PlatformId.WEIXIN]
/**
 * The pattern fixes the shape, and parsing rejects impossible dates: '2024-13-01' fits the pattern
 * but has no 13th month. Parsing alone would let other notations through.
 */
const isDay = (text: string) => /^\d{4}-\d{2}-\d{2}$/.test(text) && !Number.isNaN(Date.parse(text))

/** The question in the link, or an error text. */
export function readLink(query: Query, platformId: number): Question | string {
  // Callers tell the two results apart by type: a string is an error to show.
  const { detail_type = '' } = query
  const filter = normalizeOrderDetailQuery(query)
  const { start_date, end_date } = filter
  if (!platformIds.includes(platformId))
    return '暂不支持查看该平台的订单详情'
  if (!isSubject(detail_type) || !subjects[detail_type].ids.some(id => filter[id]))
    return '链接不完整，不知道要查看谁的订单'
  // Both dates may be empty, but one alone fails, since '' is no day. Comparing strings is enough,
  // as year, month and day stand in this order with fixed widths.
  if ((start_date || end_date) && !(isDay(start_date) && isDay(end_date) && start_date <= end_date))
    return '链接中的日期有误'
  return { subject: detail_type, filter }
}

/** The link's dates count, not its name for them: "today" in yesterday's link means yesterday. */
export function rangeOf({ rangeType = '', start_date: startDate = '', end_date: endDate = '' }: Query, platformId: number): DateRange {
  // A key fits if its range, as computed now, has exactly the link's first and last day.
  const fits = (key: string) => {
    const range = getDateRange(key)
    return range.startDate === startDate && range.endDate === endDate
  }
  const keys = getDateRangeOptions(platformId).map(({ value }) => value)
  // Outside Taobao, 'quick_' types are kept without comparing their dates.
  const isNatural = rangeType.startsWith('quick_') && platformId !== PlatformId.TAOBAO
  // The condition covers the whole `||`. If a link says "today" but holds yesterday's dates,
  // `fits` fails and the first option with those dates is taken. If none has them, the type ends
  // up empty and the dates stand for themselves.
  const known = isNatural || (keys.includes(rangeType) && fits(rangeType)) ? rangeType : keys.find(fits)
  return { rangeType: known ?? '', startDate, endDate }
}
