/*
 * Keeps each user's cart of products and serves the product shares of partners. A cart maps
 * activity_goods_id to the origin of the product, and handlers reach it through cartOf, which
 * creates it on first use; goodsIn turns it back into products. Whether a product is gone is not
 * stored but drawn from its id, so the list, the count and the removal of invalid products all ask
 * isGone. The share endpoints are open to visitors, and use the cart only to mark products already
 * in it.
 */
import type { Answers, Call } from '../../answers'
import type { Goods } from '../../world/goods'
import { open, refuse, takes } from '../../answers'
import { avatarOf } from '../../pictures'
import { commaList, id, idOrNone, int, text } from '../../takes'
import { accounts } from '../../world/accounts'
import { goods } from '../../world/goods'
import { goodsRecord } from '../../world/goods-record'
import { randomOf } from '../../world/random'
import { perWorld } from '../../world/world'
import { entryOf, unwanted } from './goods'

// --- The cart for Douyin ----------------------------------------------------------------------

const founderId = 1001
/**
 * Keyed by the product's id alone, so the answer doesn't depend on the user or the cart.
 */
const isGone = ({ id }: Goods) => randomOf(`cart ${id}`).chance(0.15)

/** The share or topic from which a product came into the cart; 0 for none. */
interface Origin { share_id: number, channel: number, product_focus_id: number }
/** The keys are the goods' `activity_goods_id`. */
type Cart = Map<string, Origin>
/**
 * One object shared by all seeded entries. Adding a product again replaces its entry instead of
 * changing it; a write to this object would alter the origin of all of them.
 */
const nowhere: Origin = { share_id: 0, channel: 0, product_focus_id: 0 }

/** The carts by user id. */
const carts = perWorld(() => new Map<number, Cart>([[founderId, new Map(goods.filter((_, index) => index % 9 === 7).slice(0, 23).map(({ activityGoodsId }) => [activityGoodsId, nowhere]))]]))
export function cartOf({ world, user }: Call): Cart {
  const known = carts(world).get(user.id) ?? new Map<string, Origin>()
  // Stores a newly made cart at once; otherwise additions to the returned map would be lost with
  // the next request.
  carts(world).set(user.id, known)
  return known
}
/**
 * The result follows the order of the goods, not the order of adding, and ids without a matching
 * product drop out.
 */
const goodsIn = (cart: Cart) => goods.filter(({ activityGoodsId }) => cart.has(activityGoodsId))

/** The merchants' conditions for a sample; some are low. */
export function thresholdsOf({ id }: Goods) {
  // The draws happen in a fixed order from one source, so inserting a pick would shift the ones
  // after it.
  const random = randomOf(`thresholds ${id}`)
  return {
    sales_threshold: random.pick([undefined, 50, 500]),
    fans_threshold: random.pick([undefined, 1000, 10_000]),
    author_level_threshold: random.pick([undefined, 1, 3]),
    gmv30d_threshold: random.pick([undefined, undefined, 5000]),
  }
}

// --- Partners' shares -------------------------------------------------------------------------

const NO_SHARE = 57
/** Shares that have ended, by id, with their refusal. */
const ended: Record<string, [code: number, message: string]> = {
  [NO_SHARE]: [4357, '分享已失效'],
  75: [4375, '分享已停止'],
  76: [4376, '分享中无有效商品'],
}
/**
 * Takes the products at positions 2, 9, 16 and so on, 26 at most; total_cnt and product_list both
 * use this list, so they agree.
 */
const shared = goods.filter((_, index) => index % 7 === 2).slice(0, 26)
const faces = accounts.filter(({ platform }) => platform === 8).map(({ nickname }) => avatarOf(nickname))

/**
 * Takes the cart state as a parameter because a visitor has no cart to look in.
 */
function sharedRecord(product: Goods, inCart: boolean) {
  const random = randomOf(`shared ${product.id}`)
  const record = goodsRecord(product)
  return {
    ...record,
    goods_id: product.id,
    order_num_24h: record.order_num_1d,
    talent: faces.slice(0, random.between(0, 5)),
    sales_threshold: random.pick([0, 100]),
    is_valid: !random.chance(0.12),
    is_cart: inCart,
  }
}

export default {
  'GET /zevo/v2/promotion_cart/list': takes({ page: int, paginate: int, page_method: 2 }, (call) => {
    const cart = cartOf(call)
    // The origin is spread last, so the share, channel and topic saved on adding end up in the
    // record.
    return call.page(goodsIn(cart).map(product => ({
      id: entryOf(product.activityGoodsId),
      ...goodsRecord(product),
      ...thresholdsOf(product),
      douyin_status: isGone(product) ? 2 : 1,
      status: 1,
      ...cart.get(product.activityGoodsId),
    })))
  }),
  'GET /zevo/v2/promotion_cart/exist': takes({ activity_goods_id: id, product_id: idOrNone }, call => cartOf(call).has(call.text('activity_goods_id'))),
  'POST /zevo/v2/promotion_cart/add': takes({ id, 'share_id?': idOrNone, 'channel?': idOrNone, 'product_focus_id?': idOrNone }, call => void cartOf(call).set(call.text('id'), { share_id: call.number('share_id'), channel: call.number('channel'), product_focus_id: call.number('product_focus_id') })),
  'POST /zevo/v2/promotion_cart/remove': takes({ 'activity_goods_id?': id, 'id?': commaList(id) }, (call) => {
    // Held in one variable because the candidates come from this cart's keys and the deletions go
    // to the same map.
    const cart = cartOf(call)
    unwanted(call, cart.keys()).forEach(goodsId => cart.delete(goodsId))
  }),
  'POST /zevo/v2/promotion_cart/invalid_count': call => ({ count: goodsIn(cartOf(call)).filter(isGone).length }),
  'POST /zevo/v2/promotion_cart/remove_invalid': (call) => {
    // The products are gathered in a new array before the first deletion, so shrinking the cart
    // doesn't disturb the loop.
    for (const { activityGoodsId } of goodsIn(cartOf(call)).filter(isGone))
      cartOf(call).delete(activityGoodsId)
  },

  'GET /zevo/v3/product_share/info': takes({ channel: text, share_id: idOrNone }, open(({ number }) => {
    // A share_id of 0 becomes 57, which is in the table of ended shares, so a request without a
    // share is refused with 4357.
    const share = number('share_id') || NO_SHARE
    const info = { image: avatarOf('林晓'), admin: '林晓', total_cnt: shared.length, album_name: share === 1 ? '' : '年货节高佣专场' }
    // The sharer of a stopped or emptied share is still known.
    return ended[share] ? refuse(...ended[share], share === NO_SHARE ? undefined : info) : info
  })),
  'GET /zevo/v3/product_share/product_list': takes({ channel: text, share_id: id, page: int, paginate: int, page_method: 2 }, open((call) => {
    // A visitor has no user, so the cart stays undefined and is_cart is false throughout.
    // Spreading the call with the checked user gives cartOf the signed-in call it requires.
    const cart = call.user && cartOf({ ...call, user: call.user })
    return { ...call.page(shared.map(product => sharedRecord(product, cart?.has(product.activityGoodsId) ?? false))), type: 1 }
  })),
} satisfies Answers
