import type { KuaishouGoodsIds, KuaishouPromotionGoods } from '@/trade/goods/kuaishou-goods'
import { appEvents, onAppEvent } from '@/core/events'
import { LoginTokenStore } from '@/core/login/login-token'
import { tellFailure } from '@/core/requests/tell-failure'
import { copyText } from '@/phone/clipboard'
import { showToast } from '@/runtime/feedback'
import { buildQuery } from '@/runtime/query'
import { markTapped } from '@/runtime/taps'
import { calculatedCommission } from '@/trade/goods/goods-record'
import { addKsCartGoods, getKsShareToken, removeKsCartGoods, reportKsGoodsEvent } from '@/trade/goods/kuaishou-goods'

/** The address of a product's page; `source` says where the user comes from. */
export function ksDetailRoute({ activity_id, product_id, pre_activity_id = 0 }: KuaishouGoodsIds, source: Record<string, string> = {}): string {
  const known = Object.fromEntries(Object.entries(source).filter(([, value]) => value))
  return `/subpackages/packageForKsZevo/zevo-goods-detail/main?${buildQuery({ activity_id, product_id, pre_activity_id, ...known })}`
}

/** The commission of one sale in cents; it is calculated when the service doesn't send it. */
export const ksCommission = ({ commission_amount, price = 0, commission_rate = 0 }: KuaishouPromotionGoods): number =>
  commission_amount || calculatedCommission(price, commission_rate)

/** The place where the user copied a share token. */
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

/** Copies the id or token by which the Kuaishou app finds the goods. Undefined while a token is being requested. */
export async function copyKsGoodsIdOrToken(goods: KuaishouPromotionGoods, place = KsCopyPlace.CARD): Promise<boolean | undefined> {
  if (!needsKsShareToken(goods)) {
    if (Number(goods.product_id || 0) !== 0)
      return copyAndSay(String(goods.product_id), '商品ID复制成功')
    showToast('商品ID为空', { duration: 1500 })
    return false
  }
  if (isCopying)
    return undefined
  if (!LoginTokenStore.getLoginStatus()) {
    LoginTokenStore.goLogin()
    return false
  }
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

declare module '@/core/events' {
  interface AppEvents {
    /** Goods for Kuaishou were put into the selection cart, or taken out; then `entry` is empty. */
    'kuaishou-cart-change': { goods: string, entry: string | number }
  }
}

/** The same for the same goods in every answer: some send a missing promotion as 0. */
const cartKey = ({ activity_id, product_id, pre_activity_id }: KuaishouGoodsIds) => [activity_id, product_id, pre_activity_id || 0].join()

/** Calls `change` with the new entry, or an empty one, when the goods were put into the cart or taken out on any page. */
export function onKsCartChange(goods: () => KuaishouPromotionGoods | undefined, change: (entry: string | number) => void): void {
  onAppEvent('kuaishou-cart-change', (changed) => {
    const present = goods()
    if (present && cartKey(present) === changed.goods)
      change(changed.entry)
  })
  onAppEvent('kuaishou-cart-removal', entries => entries.includes(String(goods()?.cart_id)) && change(''))
}

const changingCart = new Set<string>()

/**
 * Puts the goods into the selection cart, or takes them out. Resolves to the id of the new entry, or empty.
 * Undefined while another change of the same goods is running, after a failure, which was shown, and for guests, who log
 * in first.
 */
export async function toggleKsSelectionCart(goods: KuaishouPromotionGoods): Promise<string | number | undefined> {
  const key = cartKey(goods)
  if (changingCart.has(key))
    return undefined
  if (!LoginTokenStore.getLoginStatus()) {
    LoginTokenStore.goLogin()
    return undefined
  }
  changingCart.add(key)
  const settle = markTapped()
  try {
    const entry = goods.cart_id ? await removeKsCartGoods({ id: [goods.cart_id] }).then(() => '') : (await addKsCartGoods(idsOf(goods))).cart_id
    appEvents.emit('kuaishou-cart-change', { goods: key, entry })
    showToast(goods.cart_id ? '移出选品车成功' : '加入选品车成功')
    return entry
  }
  catch (failure) {
    tellFailure(failure)
    return undefined
  }
  finally {
    changingCart.delete(key)
    settle()
  }
}
