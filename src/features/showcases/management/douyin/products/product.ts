import type { ShowcaseProductId } from '../api'
import type { RiskFilter } from '../view'
import type { ShowcaseItem } from '@/trade/showcases/showcase-goods'
import dayjs from 'dayjs'
import { shortYuan } from '@/core/figures/money'
import { tellFailure } from '@/core/requests/tell-failure'
import { showToast } from '@/runtime/feedback'
import { push, stayingOn } from '@/runtime/navigation'
import { buildQuery } from '@/runtime/query'
import { commissionDiff, commissionDiffMicros, formatMicros } from '@/trade/commissions/gains'
import { trimRateText } from '@/trade/goods/goods-record'
import { addLowCommissionRecord } from '@/trade/showcases/showcase-goods'

export const idOf = ({ author, product }: ShowcaseItem): ShowcaseProductId => ({ author_id: author?.id ?? '', product_id: product?.product_id ?? '' })
/** One product can stand in several showcases. */
export const keyOf = (item: ShowcaseItem): string => Object.values(idOf(item)).join('-')

/** Products on the white list are never upgraded. */
export const canEarnMore = ({ is_can_replace, is_white_list }: ShowcaseItem): boolean => !!is_can_replace && !is_white_list

/** Hundredths of a percent: 2050 → "20.5%". */
export const rateText = (rate: number | string = 0): string => `${trimRateText(Number(rate) / 100)}%`

/** The gain of an upgrade; small amounts are given for ten or a thousand orders. Empty for no gain. */
export function gainText(item: ShowcaseItem): string {
  const amount = formatMicros(commissionDiffMicros(item))
  const gain = commissionDiff(item)
  return amount && amount + (gain >= 1_000_000 ? '' : gain >= 10_000 ? '/十单' : '/千单')
}

/** Cents to yuan: "12345" → "123.45"; empty for 0 and for invalid amounts. */
export function earnedText(cents: number | string = ''): string {
  const amount = /^\d+$/.test(String(cents)) ? Number(cents) : 0
  return amount > 0 && Number.isSafeInteger(amount) ? shortYuan(amount) : ''
}

// --- Risks for its commission -----------------------------------------------------------------

export type Risk = 'willReduce' | 'reduced' | 'expire'
export const riskTexts: Record<Risk, string> = { willReduce: '橱窗链接即将降佣', reduced: '商品降佣', expire: '7日内链接到期' }

const WEEK = 7 * 24 * 60 * 60
const endsSoon = (seconds = 0, now: number) => seconds !== 0 && seconds - now < WEEK

/** `announced`: the company's products whose merchants will reduce the commission, by `keyOf`. */
export function riskOf(item: ShowcaseItem, filter: RiskFilter, announced: ReadonlySet<string>, now = Math.floor(Date.now() / 1000)): Risk | undefined {
  if (filter === 'willReduce' || announced.has(keyOf(item)))
    return 'willReduce'
  if (item.is_reduced)
    return 'reduced'
  const ends = [item.commission_effect_end_time, item.sotre_commission_effect_end_time]
  return ends.some(end => endsSoon(end, now)) ? 'expire' : undefined
}

// --- Linked pages -----------------------------------------------------------------------------

/** Opens its orders of the last 30 days. */
export function openSales({ product }: Pick<ShowcaseItem, 'product'>): void {
  const day = (ago: number) => dayjs().subtract(ago, 'day').format('YYYY-MM-DD')
  void push(`/subpackages/packageForAsyncForDIZE/order-detail/main?${buildQuery({
    platform_id: 8,
    detail_type: 'goods',
    goods_id: product?.product_id ?? '',
    start_date: day(30),
    end_date: day(1),
  })}`)
}

export function openGoods(activityGoodsId = ''): void {
  if (Number(activityGoodsId))
    void push(`/subpackages/packageForRank/selection-detail/main?activity_goods_id=${activityGoodsId}`)
  else
    showToast('商品暂未和velquarin合作，无法查看详情页')
}

/** For products without an id of the selection library: the back end finds them there. */
export async function findAndOpenGoods({ product, author }: ShowcaseItem): Promise<void> {
  const isHere = stayingOn()
  try {
    const { activity_goods_id } = await addLowCommissionRecord({ product_id: product?.product_id ?? '', open_id: author?.open_id ?? '' })
    if (isHere())
      openGoods(activity_goods_id)
  }
  catch (failure) {
    tellFailure(failure, '商品详情加载失败')
  }
}
