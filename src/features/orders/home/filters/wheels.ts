/*
 * Describes each filter that is picked on a wheel, and the sort of the cards, by the same four
 * members, so that a caller can treat them alike. Entries made by `filter` read and write the
 * choice through `chosenIn` and `choose` and offer an option with the value '' that clears it. The
 * sort goes to the store directly and gets no such option.
 */
import type { FilterField } from '../order-home-store'
import type { WheelFilterId } from './bar'
import { getWeixinFilterOptions } from '@/trade/orders/orders'
import { PlatformId } from '@/trade/platforms/platforms'
import { applyBrokerageWording } from '../../shared/brokerage'
import { visibleLabels } from '../commission'
import { useOrderZsStore } from '../order-home-store'
import { TAOBAO_SORT_OPTIONS } from '../taobao/sorts'
import { getDouyinOrderStatus, getKuaishouOrderStatus, getMediaTypes, getRankSortList } from './api'
import { choose, chosenIn } from './choice'

export interface WheelOption { text: string, value: string | number }

const { KUAISHOU, DOUYIN, TAOBAO, WEIXIN } = PlatformId
/** Adds an option that clears the filter. */
const withAll = (options: WheelOption[]): WheelOption[] => options.some(({ value }) => value === '') ? options : [{ text: '全部', value: '' }, ...options]
const named = (choices: { label: string, value: string | number }[]): WheelOption[] => choices.map(({ label, value }) => ({ text: label, value }))

/**
 * A platform without an entry here ends up with 全部 as its only option.
 */
const orderStatus: Record<number, () => Promise<WheelOption[]>> = {
  [KUAISHOU]: async () => named((await getKuaishouOrderStatus()).list),
  [DOUYIN]: async () => named(await getDouyinOrderStatus()),
  // The position is the code: 已付款 is '0' and 已失效 is '3'. The codes are text, so `zeroAsAll`, which
  // looks for the number 0, leaves '0' alone and 已付款 stays a status of its own.
  [TAOBAO]: async () => ['已付款', '已发货', '已结算', '已失效'].map((text, code) => ({ text, value: String(code) })),
  [WEIXIN]: async () => named((await getWeixinFilterOptions()).order_status),
}

const sorts = [
  { text: '全部销售额倒序', value: 'order_sales' },
  { text: '全部订单数倒序', value: 'order_cnt' },
  { text: '全部佣金倒序', value: 'commission' },
  { text: '有效佣金倒序', value: 'valid_commission' },
]
const cardSorts: Record<number, () => Promise<{ text: string, value: string }[]>> = {
  [KUAISHOU]: async () => sorts,
  [WEIXIN]: async () => sorts,
  [TAOBAO]: async () => TAOBAO_SORT_OPTIONS,
  [DOUYIN]: () => getRankSortList('jx'),
}

/** What the cards of a platform can be sorted by. */
export async function cardSortOptions(platformId: number): Promise<{ text: string, value: string }[]> {
  // Platforms without an entry call `getRankSortList` with no argument.
  const options = await (cardSorts[platformId] ?? getRankSortList)()
  // The labels are selected by their original text; the wording is changed only afterwards, so the
  // selection doesn't depend on it.
  return visibleLabels(options, option => option.text).map(({ text, value }) => ({ text: applyBrokerageWording(text), value }))
}

/** The filters that are chosen on a wheel. */
export interface Wheel {
  title: string
  options: (platformId: number) => Promise<WheelOption[]>
  chosen: (platformId: number) => string | number
  choose: (platformId: number, value: string | number) => void
}

/** The back end uses 0 for "all", except in the channels, where 0 is a value. */
const zeroAsAll = (options: WheelOption[]): WheelOption[] => options.map(option => option.value === 0 ? { ...option, value: '' } : option)

const filter = (title: string, field: FilterField, options: Wheel['options']): Wheel => ({
  title,
  async options(platformId) {
    const offered = await options(platformId)
    // Zero is replaced first, so that `withAll` recognises an "all" option from the back end: 0
    // becomes '' and no second 全部 is added. In the channels 0 stays a choice, and 全部 is added
    // beside it unless '' is already offered.
    return withAll(field === 'channel_type' ? offered : zeroAsAll(offered))
  },
  chosen: platformId => chosenIn(platformId, field),
  choose: (platformId, value) => choose(platformId, { [field]: value }),
})

export const wheels: Record<WheelFilterId | 'sort', Wheel> = {
  'filter-order-status': filter('状态', 'order_status', async platformId => await orderStatus[platformId]?.() ?? []),
  'filter-media-type': filter('出单来源', 'media_type', async () => named((await getMediaTypes()).jx)),
  'commission-status': filter('佣金状态', 'commission_order_status', async () => named((await getWeixinFilterOptions()).commission_order_status)),
  channel: filter('渠道', 'channel_type', async () => named((await getWeixinFilterOptions()).channel)),
  sort: {
    title: '排序',
    options: cardSortOptions,
    // Sorts are kept by platform; '' means that none was chosen for this one.
    chosen: platformId => useOrderZsStore().homeOrderListCardSortKey[platformId] ?? '',
    choose: (platformId, value) => useOrderZsStore().patchFilter('homeOrderListCardSortKey', { [platformId]: String(value) }),
  },
}
