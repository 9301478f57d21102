/*
 * Serves the searchable goods library and the browsing histories of three platforms. A library
 * request runs from productsIn through the filter built by isAsked to a sort by one of the values,
 * and only then is it cut into pages. The histories share one implementation: historyOf makes the
 * four endpoints for a path and platform, and viewsOf seeds a list on first access. Those lists
 * are kept per platform and user, and changes replace the whole list instead of editing it.
 */
import type { Answers, Call } from '../../answers'
import type { Shape } from '../../takes'
import type { Goods } from '../../world/goods'
import { open, takes } from '../../answers'
import { avatarOf } from '../../pictures'
import { flag, id, idOrNone, int, listOf, text } from '../../takes'
import { accounts } from '../../world/accounts'
import { goods } from '../../world/goods'
import { goodsRecord } from '../../world/goods-record'
import { randomOf } from '../../world/random'
import { perWorld } from '../../world/world'
import { goodsFilter, productsIn } from './goods'

// --- The library ------------------------------------------------------------------------------

const values: Record<string, (product: Goods) => number> = {
  // Orders by the last six digits of the id as a number, so a higher ending counts as more
  // recently published.
  published_at: product => Number(product.id.slice(-6)),
  order_num_7d: product => goodsRecord(product).order_num_7d,
  commission_rate: product => product.bestRate,
  // Price times rate without any scaling, which is enough for sorting; the filter in isAsked
  // compares the record's commission_amount instead.
  commission_amount: product => product.price * product.bestRate,
  price: product => product.price,
}
/**
 * Each name is both a request parameter and a field of the goods record, so a tag can be added
 * here only if it exists under the same name in both.
 */
const tags = ['is_sample', 'has_material_tag', 'has_douin_goods_tag', 'is_assured', 'has_sxt', 'has_shop_brand_tag'] as const

/**
 * Reads the search words once and returns a test for single products, in which all conditions must
 * hold. Parameters that are empty or zero don't restrict the result.
 */
function isAsked({ text, number }: Pick<Call, 'text' | 'number'>): (product: Goods) => boolean {
  const words = text('q')
  // Both bounds are inclusive, and a bound of 0 counts as not set. With price_min 10, a price of
  // 950 is compared as 9.5 and fails, while 1000 gives 10 and passes.
  const within = (name: string, value: number) =>
    !(number(`${name}_min`) > 0 && value < number(`${name}_min`)) && !(number(`${name}_max`) > 0 && value > number(`${name}_max`))
  return (product) => {
    const record = goodsRecord(product)
    // The id test runs the other way round from the title test: the words must contain the id, so
    // a pasted link with the product's id in it finds the product.
    return (!words || product.title.includes(words) || words.includes(product.id))
      && within('price', product.price / 100)
      && within('commission_rate', product.bestRate / 100)
      && within('commission_amount', record.commission_amount / 100)
      && record.order_num_7d >= number('sales_7d_count')
      && (!text('shop_id') || product.shop.id === number('shop_id'))
      && (number('has_brand') !== 1 || record.has_shop_brand_tag)
      && tags.every(tag => number(tag) !== 1 || record[tag])
  }
}

// --- The browsing history ---------------------------------------------------------------------

const DAY = 24 * 60 * 60
/**
 * Times here are in seconds, as is this file's DAY; Date.now() has to be divided by 1000 before
 * the two are mixed.
 */
interface View { last_view_at: number, product: Goods }
/** By platform and user; the latest first. */
const views = perWorld(() => new Map<string, View[]>())
/**
 * The number of views seeded per platform; a history for another platform needs an entry here.
 * With 0, the weixin history starts empty.
 */
const counts: Record<string, number> = { douyin: 64, kuaishou: 9, weixin: 0 }

/**
 * Returns the stored list or seeds and stores one, so that the list and the total agree and later
 * requests see the same views.
 */
function viewsOf({ world, user }: Call, platform: string): View[] {
  const key = `${platform} ${user.id}`
  const random = randomOf(`views ${key}`)
  const now = Math.floor(Date.now() / 1000)
  // Puts 11 views on each day, a minute apart: index 10 lies ten minutes back, index 11 one day
  // and eleven minutes. Times therefore fall with the index, which keeps the latest first.
  const known = views(world).get(key) ?? Array.from({ length: counts[platform]! }, (_, index) => ({
    last_view_at: now - Math.floor(index / 11) * DAY - index * 60,
    product: random.pick(goods),
  }))
  views(world).set(key, known)
  return known
}

/**
 * The shape is that of add_view_history, whose parameters differ between platforms; product_id has
 * to be among them, as the handler looks the product up by it.
 */
const historyOf = (path: string, platform: string, product: Shape): Answers => ({
  [`POST ${path}/view_history_list`]: takes({ cursor: text }, call => call.page(viewsOf(call, platform).map(({ last_view_at, product }) => ({
    ...goodsRecord(product),
    last_view_at,
    status: randomOf(`gone ${product.id}`).chance(0.1) ? 2 : 1,
    activity_id: product.activityGoodsId,
    pre_activity_id: '0',
    plan_id: '1',
    sub_item_id: product.activityGoodsId,
  })))),
  [`POST ${path}/view_history_total`]: (call: Call) => ({ total: viewsOf(call, platform).length }),
  [`POST ${path}/add_view_history`]: takes(product, (call) => {
    // An unknown product is ignored without a refusal. A known one goes to the front with the
    // current time, and its earlier views are dropped, so viewing it again moves it up instead of
    // listing it twice.
    const product = goods.find(({ id }) => id === call.text('product_id'))
    if (product)
      views(call.world).set(`${platform} ${call.user.id}`, [{ last_view_at: Math.floor(Date.now() / 1000), product }, ...viewsOf(call, platform).filter(view => view.product !== product)])
  }),
  [`POST ${path}/remove_view_history`]: takes({ 'all?': true, 'cursor?': text, 'product_id?': listOf(id) }, (call) => {
    // Clearing everything takes precedence over the ids and is accepted as a number or as the text
    // "true". Otherwise all views of the listed products go.
    const left = call.number('all') || call.text('all') === 'true' ? [] : viewsOf(call, platform).filter(({ product }) => !call.list('product_id').includes(product.id))
    views(call.world).set(`${platform} ${call.user.id}`, left)
  }),
})

export default {
  ...historyOf('/zevo/v1/activity_promotion', 'douyin', { product_id: id, activity_goods_id: idOrNone }),
  ...historyOf('/api/kuaishou_product_channel/v1/promotion', 'kuaishou', { activity_id: idOrNone, product_id: id, pre_activity_id: idOrNone }),
  ...historyOf('/api/weixin_product_channel/v1/promotion', 'weixin', { product_id: id, plan_id: idOrNone, sub_item_id: idOrNone }),

  'POST /zevo/v1/activity_promotion/wechat_promotion_list': takes({ ...goodsFilter, page: int, paginate: int, page_method: 1, 'next_page?': flag, 'by?': ['asc', 'desc'], 'shop_id?': id, 'order_num_format_short?': 1 }, open((call) => {
    // A missing or unknown order_key falls back to the publication order; any direction other than
    // "asc" sorts downwards.
    const valueOf = values[call.text('order_key')] ?? values.published_at!
    const direction = call.text('order_value') === 'asc' ? 1 : -1
    // The three category levels are merged into one list of numbers, so productsIn isn't told
    // which level an id came from.
    const ids = ['cat_id', 'first_cid', 'second_cid'].flatMap(name => call.list(name)).map(Number)
    // The filter yields a new array, so sorting in place leaves the list from productsIn in its
    // order.
    const found = productsIn(ids).filter(isAsked(call)).sort((a, b) => (valueOf(a) - valueOf(b)) * direction)
    return call.page(found.map(goodsRecord))
  })),
  // --- For merchants --------------------------------------------------------------------------

  'GET /zevo/v1/common/get_app_total': open(() => ({ gmv: '12亿', user_count: '35.6w', pv_total: '120w', group_count: '1800+', fans_count: '66w+', pv_applet: '80w+', pv_pc: '15w+', friends_count: '30w+' })),
  'GET /zevo/v1/talent/settle_talents': takes({ order: 'douyin_30d_count', range: 100, num: 12 }, open(({ number }) => ({
    list: accounts.filter(({ platform }) => platform === 8).slice(0, number('num')).map(({ nickname, followers }) => ({ avatar_url: avatarOf(nickname), nick_name: nickname, follower_count: followers })),
  }))),
} satisfies Answers
