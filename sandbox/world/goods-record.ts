/*
 * Turns a product into the record that lists of goods send, with invented sales, sellers and
 * stock. The random draws are named after the product's id, separately for sales and stock. Rates
 * are in hundredths of a percent: a price of 5000 at a bestRate of 2000 gives a commission of
 * 1000, and 20 as commission_rate_all.
 */
import type { Goods } from './goods'
import { randomOf } from './random'
import { dateOf, DAY } from './time'

/**
 * 9999 stays as it is, 12,345 becomes 1.2w.
 */
const short = (count: number) => count >= 10_000 ? `${(count / 10_000).toFixed(1)}w` : String(count)

/** Divides a product's sales into periods, and invents the number of its sellers. */
function salesOf({ id, sales }: Goods) {
  const random = randomOf(`sales ${id}`)
  // Oldest first, today last. With sales of 6000, a draw of 0.5 makes a day of 90 orders.
  const days = Array.from({ length: 30 }, () => Math.round(sales / 60 * (0.4 + random.next())))
  // Adds up the last `count` days. It needs at least 1, as slice(-0) would return all 30.
  const sum = (count: number) => days.slice(-count).reduce((total, day) => total + day, 0)
  const counts = {
    order_num_1d: sum(1),
    order_num_7d: sum(7),
    order_num_30d: sum(30),
    kol_num_1d: Math.ceil(sum(1) / 20),
    kol_num_7d: Math.ceil(sum(7) / 30),
    kol_num_30d: Math.ceil(sum(30) / 40),
  }
  // Each count also gets a shortened text under its name plus `_format`. The two-hour figure
  // exists only as text: a twelfth of today's orders, so 90 give 8.
  return {
    ...counts,
    ...Object.fromEntries(Object.entries({ ...counts, sales, order_num_2h: days.at(-1)! / 12 }).map(([name, count]) => [`${name}_format`, short(Math.round(count))])),
    goods_trend: days.map((order_num, index) => ({ date: dateOf(Date.now() - (29 - index) * DAY), order_num })),
  }
}

/**
 * A stock is drawn even if is_unlimited is 1.
 */
function stockOf({ id }: Goods) {
  const random = randomOf(`stock ${id}`)
  return { is_unlimited: random.chance(0.8) ? 1 : 0, stock: random.between(0, 30), is_activity_status: random.chance(0.03) }
}

/** A product as the lists of goods send it. */
export const goodsRecord = (product: Goods) => ({
  product_id: product.id,
  activity_goods_id: product.activityGoodsId,
  title: product.title,
  pic_url: product.cover,
  cover: product.cover,
  images: [product.cover],
  url: `https://goods.example/item/${product.id}`,
  price: product.price,
  commission_rate: product.bestRate,
  commission_rate_all: product.bestRate / 100,
  commission_amount: Math.round(product.price * product.bestRate / 10_000),
  ad_commission_rate: product.adRate,
  cos_type: product.adRate ? 1 : 0,
  estimate_rebate: product.coins,
  sales: product.sales,
  shop_id: product.shop.id,
  shop_name: product.shop.name,
  shop_score: product.shop.score / 100,
  experience_score: product.shop.score,
  has_sxt: product.adRate > 0,
  has_douin_goods_tag: product.shop.score > 480,
  has_shop_brand_tag: product.shop.id % 4 === 0,
  is_assured: product.shop.id % 3 === 0,
  is_sample: product.price < 5000,
  ...stockOf(product),
  has_material_tag: product.sales > 500,
  ...salesOf(product),
})
