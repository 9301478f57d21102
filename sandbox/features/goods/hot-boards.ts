/*
 * Answers Kuaishou's hot board: it filters the goods by category, price and commission, turns them
 * into the board's own record, sorts them by the asked figure, and pages through the top of the
 * list.
 */
import type { Answers } from '../../answers'
import type { Goods } from '../../world/goods'
import { open, takes } from '../../answers'
import { idOrNone, int, listOf, num, text } from '../../takes'
import { goods } from '../../world/goods'
import { goodsRecord } from '../../world/goods-record'

/**
 * The board ends here however many goods fit, as the list is cut before it is paged.
 */
const COUNT = 120

/** A product as Kuaishou's boards send it. */
function ranked(product: Goods) {
  // The commission below is price times rate over 10,000, since the rate is in hundredths of a
  // percent: a price of 5000 at a rate of 2000 gives 1000.
  const { order_num_1d, order_num_7d, order_num_30d, kol_num_1d, kol_num_7d, kol_num_30d, goods_trend } = goodsRecord(product)
  return {
    activity_id: `9${product.activityGoodsId}`,
    product_id: product.id,
    pre_activity_id: 0,
    title: product.title,
    cover: product.cover,
    price: product.price,
    commission_rate: product.rate,
    commission_amount: Math.round(product.price * product.rate / 10_000),
    sold_count_1d: order_num_1d,
    sold_count_7d: order_num_7d,
    sold_count_30d: order_num_30d,
    promoter_1d: kol_num_1d,
    promoter_7d: kol_num_7d,
    promoter_30d: kol_num_30d,
    promotion_info: goods_trend.map(({ order_num }) => ({ order_num })),
  }
}
/**
 * Taken from the function, so that orders can only name fields that a record really has.
 */
type Ranked = ReturnType<typeof ranked>

/**
 * The keys are the request's order_key. There is no 4; it sorts by the orders of one day, like
 * other unknown keys.
 */
const orders: Record<number, keyof Ranked> = {
  1: 'sold_count_1d',
  2: 'sold_count_7d',
  3: 'sold_count_30d',
  5: 'promoter_1d',
  6: 'promoter_7d',
  7: 'promoter_30d',
}
/** The range is written "20-50", or "500-" without an upper limit. */
function isWithin(range: string, value: number): boolean {
  const [low, high] = range.split('-')
  // 20 is in "20-50" and 50 isn't. A blank range has no upper part to read, so callers check for
  // it first.
  return value >= Number(low) && value < (Number(high) || Infinity)
}

export default {
  'POST /api/kuaishou_product_channel/v1/activity_promotion/hot_rank_list': takes({ rank_type: int, 'category_id?': idOrNone, order_key: int, cursor: text, page_size: int, price_range: listOf([text, num]), 'commission_rate?': [text, num] }, open(({ text, number, list, page }) => {
    const order = orders[number('order_key')] ?? 'sold_count_1d'
    const prices = list('price_range')
    // The cut must follow the sort, or the board would hold the first goods instead of the best.
    // Sorting needs the figures, so ranked comes before both.
    return page(goods
      .filter(({ category, price, rate }) => (!number('category_id') || category.id === number('category_id'))
        && (!prices.length || prices.some(range => isWithin(range, price / 100)))
        && (!text('commission_rate') || isWithin(text('commission_rate'), rate / 100)))
      .map(ranked)
      .sort((a, b) => Number(b[order]) - Number(a[order]))
      .slice(0, COUNT))
  })),
} satisfies Answers
