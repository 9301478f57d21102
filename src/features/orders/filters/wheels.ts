/*
 * Supplies the choices for filters that are a single wheel, and the sort options of the cards.
 * Each entry of `wheels` pairs a title and a request field with a loader that fetches the options
 * when called and brings them into the `text` and `value` form. Order status and card sorting
 * differ by platform and go through tables of loaders. Sort options are also filtered by what the
 * user may see.
 */
import type { FilterId } from './bar'
import { getWeixinFilterOptions } from '@/core/api/orders'
import { applyBrokerageWording } from '@/core/brokerage'
import { PlatformId } from '@/core/platforms'
import { visibleLabels } from '../commission'
import { TAOBAO_SORT_OPTIONS } from '../taobao/sorts'
import { getDouyinOrderStatus, getKuaishouOrderStatus, getMediaTypes, getRankSortList } from './api'

export interface WheelOption { text: string, value: string | number }

const { KUAISHOU, DOUYIN, TAOBAO, WEIXIN } = PlatformId
/**
 * The empty value stands for no restriction. It is put in front by the loaders that want it; the
 * media types are passed on without it.
 */
const all: WheelOption = { text: '全部', value: '' }
const named = (choices: { label: string, value: string | number }[]): WheelOption[] => choices.map(({ label, value }) => ({ text: label, value }))

const orderStatus: Record<number, () => Promise<WheelOption[]>> = {
  [KUAISHOU]: async () => named((await getKuaishouOrderStatus()).list),
  [DOUYIN]: async () => named(await getDouyinOrderStatus()),
  // Taobao's statuses are fixed here, and their position is their code: 已付款 is '0' and 已失效 is '3'.
  // Reordering the list would change what is requested.
  [TAOBAO]: async () => ['已付款', '已发货', '已结算', '已失效'].map((text, code) => ({ text, value: String(code) })),
  [WEIXIN]: async () => named((await getWeixinFilterOptions()).order_status),
}

/** Filters that are one turn of a wheel. */
export const wheels: Partial<Record<FilterId, { title: string, field: string, options: (platformId: number) => Promise<WheelOption[]> }>> = {
  'filter-order-status': {
    title: '状态',
    field: 'order_status',
    // `await` binds tighter than `??`: a platform without a loader gives undefined, then an empty
    // list, and the wheel shows just 全部.
    options: async platformId => [all, ...await orderStatus[platformId]?.() ?? []],
  },
  'filter-media-type': { title: '出单来源', field: 'media_type', options: async () => named((await getMediaTypes()).jx) },
  'commission-status': {
    title: '佣金状态',
    field: 'commission_order_status',
    options: async () => [all, ...named((await getWeixinFilterOptions()).commission_order_status)],
  },
  channel: { title: '渠道', field: 'channel_type', options: async () => [all, ...named((await getWeixinFilterOptions()).channel)] },
}

const sorts = [
  { text: '全部销售额倒序', value: 'order_sales' },
  { text: '全部订单数倒序', value: 'order_cnt' },
  { text: '全部佣金倒序', value: 'commission' },
  { text: '有效佣金倒序', value: 'valid_commission' },
]
/**
 * Functions rather than lists, so that Douyin's request is made when the options are needed.
 */
const cardSorts: Record<number, () => Promise<{ text: string, value: string }[]>> = {
  [KUAISHOU]: async () => sorts,
  [WEIXIN]: async () => sorts,
  [TAOBAO]: async () => TAOBAO_SORT_OPTIONS,
  [DOUYIN]: () => getRankSortList('jx'),
}

/** What the cards of a platform can be sorted by. */
export async function cardSortOptions(platformId: number): Promise<{ text: string, value: string }[]> {
  // Platforms outside the table call `getRankSortList` without an argument, whereas Douyin asks
  // for 'jx'. Visibility is decided on the original label, and the wording is replaced afterwards;
  // in reverse order the filter would see a different text.
  const options = await (cardSorts[platformId] ?? getRankSortList)()
  return visibleLabels(options, option => option.text).map(({ text, value }) => ({ text: applyBrokerageWording(text), value }))
}
