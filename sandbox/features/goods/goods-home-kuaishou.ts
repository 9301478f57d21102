/*
 * Serves goods for Kuaishou with filters and sorting, a selection cart for each user, and a fixed
 * list of tiles. chosen filters and sorts the catalogue, and card turns a product into its answer,
 * with its cart entry if it has one. The carts live in a state held for each world; cartOf hands
 * out the live map, which the handlers for adding and removing change in place.
 */
import type { Answers, Call } from '../../answers'
import type { Goods } from '../../world/goods'
import { open, takes } from '../../answers'
import { anything, flag, id, idOrNone, listOf, text, words } from '../../takes'
import { goods } from '../../world/goods'
import { randomOf } from '../../world/random'
import { perWorld } from '../../world/world'

const PLATFORM = 1

// --- The goods --------------------------------------------------------------------------------

/** Goods of some promotions can be found only by a token. */
const activityType = (product: Goods) => randomOf(`ks ${product.id}`).chance(0.3) ? 3 : 1
/**
 * Figures scale with sales: 400 sales with draws of 20 and 10 give 20 promoters and 4000 views. A
 * product without sales has 0 of both, whatever is drawn.
 */
export const figures = (product: Goods) => {
  const random = randomOf(`ks figures ${product.id}`)
  return { promoter_7d: Math.round(product.sales / random.between(5, 40)), pv_7d: product.sales * random.between(8, 40), order_rate_7d: random.between(500, 9000) }
}
/**
 * The price is in hundredths and the rate in ten-thousandths, so 2990 at 2000 gives 598. It uses
 * rate, not bestRate, as the filters and the sort here do.
 */
const amount = ({ price, rate }: Goods) => Math.round(price * rate / 10_000)

const orders: Record<string, (product: Goods) => number> = {
  published_at: product => Number(product.id.slice(-6)),
  sold_count_7d: ({ sales }) => sales,
  sold_count_3d: product => product.sales * randomOf(`ks ${product.id}`).between(1, 9),
  commission_rate: ({ rate }) => rate,
  commission_amount: amount,
  price: ({ price }) => price,
}

/** A channel's id is a text; an empty one stands for all channels. */
function chosen({ text, number }: Pick<Call, 'text' | 'number'>): Goods[] {
  const least = (name: string, value: number) => value >= number(name)
  // The text is tested first, so a missing upper limit lets everything through while 0 is a real
  // one.
  const most = (name: string, value: number) => !text(name) || value <= number(name)
  // An unknown or missing key falls back to seven-day sales, and whatever isn't asc sorts
  // downwards.
  const value = orders[text('order_key')] ?? orders.sold_count_7d!
  const direction = text('order_value') === 'asc' ? 1 : -1
  // An empty q is part of every title, so it drops nothing. Limits are compared with the stored
  // price and rate undivided: a price_up of 2990 keeps a price of 2990.
  return goods.filter((product) => {
    const { promoter_7d, pv_7d, order_rate_7d } = figures(product)
    return product.title.includes(text('q'))
      && (!text('category_id') || String(product.category.id) === text('category_id'))
      && (number('recommend') !== 4 || product.price < 3000)
      && least('price_low', product.price) && most('price_up', product.price)
      && least('commission_rate_low', product.rate) && most('commission_rate_up', product.rate)
      && least('sold_count_7d', product.sales)
      && least('promoter_7d', promoter_7d) && least('pv_7d', pv_7d) && least('order_rate_7d', order_rate_7d)
  }).sort((a, b) => (value(a) - value(b)) * direction)
}

// --- Selection cart and shelves ---------------------------------------------------------------

const state = perWorld(() => ({
  /** For each user, the entry of each product by the product's id. */
  carts: new Map<number, Map<string, string>>(),
  lastId: 0,
}))

export function cartOf({ world, user }: Pick<Call, 'world' | 'user'>): Map<string, string> {
  const { carts } = state(world)
  // The first call makes an empty cart and the next line stores it, so what callers change in the
  // map they get is kept.
  const cart = carts.get(user.id) ?? new Map<string, string>()
  carts.set(user.id, cart)
  return cart
}

/**
 * A cart's get gives undefined for a product that isn't in it, and then the default entry applies.
 */
export const card = (product: Goods, entry = '') => ({
  activity_id: `9${product.activityGoodsId}`,
  product_id: product.id,
  pre_activity_id: 0,
  activity_type: activityType(product),
  title: product.title,
  cover: product.cover,
  price: product.price,
  commission_rate: product.rate,
  commission_amount: amount(product),
  shop_title: product.shop.name,
  shop_score: product.shop.score,
  sold_count_7d: product.sales,
  cart_id: entry,
})

/**
 * more is spread last and so wins: one tile replaces the picture path made from its name, another
 * its data_type and jump_path. The id doubles as sort and target_id.
 */
const tile = (id: number, resource_type: 1 | 2, content_name: string, more = {}) =>
  ({ id, platform: PLATFORM, resource_type, resource_status: 1, sort: id, data_type: 1, target_id: id, jump_path: '', content_name, image_url: `/images/tile/${content_name}.png`, ...more })

// --- The endpoints ---------------------------------------------------------------------------
const product = { activity_id: idOrNone, product_id: id, pre_activity_id: idOrNone }

export default {
  'GET /api/kuaishou_product_channel/v1/promotion/list': takes({ cursor: text, q: words, 'category_id?': text, recommend: [0, 1, 2, 3, 4], price_low: text, price_up: text, commission_rate_low: text, commission_rate_up: text, sold_count_7d: text, promoter_7d: text, pv_7d: text, order_rate_7d: text, order_key: text, order_value: text, 'hasMore?': flag }, open((call) => {
    // Guests have no cart, so their cards go out with the default entry.
    const cart = call.user && cartOf({ world: call.world, user: call.user })
    return call.page(chosen(call).map(product => card(product, cart?.get(product.id))))
  })),
  'GET /api/kuaishou_product_channel/v1/category/list': takes({ level: 0 }, open(() => ({
    list: [...new Map(goods.map(({ category }) => [category.id, category.name]))].map(([id, name]) => ({ channel_id: String(id), channel_name: name })),
  }))),
  'GET /api/kuaishou_product_channel/v1/promotion/share_token': takes({ activity_id: idOrNone, product_id: id, 'pre_activity_id?': idOrNone }, call => ({ share_token: `#快手小店# 打开快手，查看好物 ks${call.text('product_id')}` })),
  'POST /api/kuaishou_product_channel/v1/event/report': takes({ app_id: 1, event_id: 1, event_position: anything, event_data: anything }, () => null),
  'GET /api/kuaishou_product_channel/v1/focus/tile_all': takes({ platform: 1 }, open(() => ({
    list: [
      tile(81, 1, '快手爆款专场', { image_url: '/images/tile/快手爆款-专场.png' }),
      tile(82, 1, '源头好物'),
      tile(83, 2, '低价秒杀'),
      tile(84, 2, '高佣推荐'),
      tile(85, 2, '今日上新'),
      tile(86, 2, '新手学院', { data_type: 4, jump_path: '/subpackages/packageForLearningCenter/home/main' }),
    ],
  }))),

  'GET /api/kuaishou_product_channel/v1/cart/total': takes({ 'invalid?': 1 }, call => ({ total: call.number('invalid') ? 0 : cartOf(call).size })),
  'GET /api/kuaishou_product_channel/v1/cart/list': takes({ cursor: text }, (call) => {
    const cart = cartOf(call)
    // Follows the order of goods, not the order in which they were added.
    return call.page(goods.filter(({ id }) => cart.has(id)).map(product => ({ id: cart.get(product.id), card: { ...card(product, cart.get(product.id)), sold_count_30d: product.sales * 4, is_best: 1 } })))
  }),
  'POST /api/kuaishou_product_channel/v1/cart/remove_invalid': () => null,
  'POST /api/kuaishou_product_channel/v1/cart/add': takes(product, (call) => {
    // The counter belongs to the world and not to the cart, so no two users of a world get the
    // same entry id. Adding a product again gives it a new entry in place of the old one and
    // leaves the cart's size as it was.
    const entry = String(++state(call.world).lastId)
    cartOf(call).set(call.text('product_id'), entry)
    return { cart_id: entry }
  }),
  'POST /api/kuaishou_product_channel/v1/cart/remove': takes({ id: listOf(id) }, (call) => {
    const cart = cartOf(call)
    // Entries are asked for by entry id while the map is keyed by product id, so every pair is
    // checked. Deleting the current key while looping over a Map is allowed.
    for (const [product, entry] of cart) {
      if (call.list('id').includes(entry))
        cart.delete(product)
    }
  }),
} satisfies Answers
