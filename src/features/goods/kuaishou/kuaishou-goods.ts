import type { KuaishouGoodsIds, KuaishouPromotionGoods } from '@/trade/goods/kuaishou-goods'
import { tellFailure } from '@/core/requests/tell-failure'
import { copyText } from '@/phone/clipboard'
import { showToast } from '@/runtime/feedback'
import { buildQuery } from '@/runtime/query'
import { markTapped } from '@/runtime/taps'
import { addKsCartGoods, getKsShareToken, removeKsCartGoods, reportKsGoodsEvent } from '@/trade/goods/kuaishou-goods'

/** A product's page; `source` tells it of the way there, as far as that is known. */
export function ksDetailRoute({ activity_id, product_id, pre_activity_id = 0 }: KuaishouGoodsIds, source: Record<string, string> = {}): string {
  const known = Object.fromEntries(Object.entries(source).filter(([, value]) => value))
  return `/subpackages/packageForKsZevo/zevo-goods-detail/main?${buildQuery({ activity_id, product_id, pre_activity_id, ...known })}`
}

/** Of one sale, in cents. Not every service sends it. */
export const ksCommission = ({ commission_amount, price = 0, commission_rate = 0 }: KuaishouPromotionGoods): number =>
  commission_amount || Math.round(price * commission_rate / 10_000)

/** Where somebody copied a share token. */
export enum KsCopyPlace { CARD = 1, DETAIL = 2 }

/** Kuaishou finds the goods of some promotions by their id, of others only by a token. */
function needsKsShareToken({ pre_activity_id = 0, activity_type = 0 }: KuaishouPromotionGoods): boolean {
  return activity_type === 5 || activity_type === (Number(pre_activity_id) > 0 ? 1 : 3)
}

export const ksCopyActionText = (goods: KuaishouPromotionGoods): string => needsKsShareToken(goods) ? '复制口令' : '复制ID'

async function copyAndSay(text: string, done: string): Promise<boolean> {
  try {
    await copyText(text)
  }
  catch {
    showToast('复制失败，请重试')
    return false
  }
  showToast(done, { duration: 1500 })
  return true
}

const idsOf = ({ activity_id, product_id, pre_activity_id }: KuaishouGoodsIds) => ({ activity_id, product_id, pre_activity_id })

let isCopying = false

/** Copies what the Kuaishou app finds the goods by. Undefined: a token is already on its way. */
export async function copyKsGoodsIdOrToken(goods: KuaishouPromotionGoods, place = KsCopyPlace.CARD): Promise<boolean | undefined> {
  if (!needsKsShareToken(goods)) {
    if (Number(goods.product_id || 0) !== 0)
      return copyAndSay(String(goods.product_id), '商品ID复制成功')
    showToast('商品ID为空', { duration: 1500 })
    return false
  }
  if (isCopying)
    return undefined
  isCopying = true
  const settle = markTapped()
  try {
    const { share_token } = await getKsShareToken(idsOf(goods))
    if (!await copyAndSay(share_token, '复制成功，打开快手APP添加商品'))
      return false
    reportKsGoodsEvent({ event_position: place, event_data: JSON.stringify(idsOf(goods)) }).catch(() => {})
    return true
  }
  catch (failure) {
    tellFailure(failure, '口令获取失败，请重试')
    return false
  }
  finally {
    isCopying = false
    settle()
  }
}

let isChangingCart = false

/**
 * Puts the goods into the selection cart, or takes them out. Gives their new entry in it, empty when they are out.
 * Undefined: another change is under way, or the back end refused and has said why.
 */
export async function toggleKsSelectionCart(goods: KuaishouPromotionGoods): Promise<string | number | undefined> {
  if (isChangingCart)
    return undefined
  isChangingCart = true
  const settle = markTapped()
  try {
    const entry = goods.cart_id ? await removeKsCartGoods({ id: [goods.cart_id] }).then(() => '') : (await addKsCartGoods(idsOf(goods))).cart_id
    showToast(goods.cart_id ? '移出选品车成功' : '加入选品车成功')
    return entry
  }
  catch (failure) {
    tellFailure(failure)
    return undefined
  }
  finally {
    isChangingCart = false
    settle()
  }
}
