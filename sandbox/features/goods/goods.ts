/*
 * Answers the endpoints for finding goods, keeping them and looking at their figures, and lends
 * its category lookup, filter fields and favourites to other modules. The category tree is built
 * from the goods on loading, and lists are made by filtering and sorting those goods, turning them
 * into records and cutting out a page. Hot words and favourites live in a store per world, keyed
 * by user, and handlers change the stored array or set in place. Handlers wrapped in open don't
 * touch what users keep.
 */
import type { Answers, Call } from '../../answers'
import type { Shape } from '../../takes'
import type { Goods } from '../../world/goods'
import { open, refuse, takes } from '../../answers'
import { flag, id, idOrNone, int, listOf, num, text, words } from '../../takes'
import { goods } from '../../world/goods'
import { goodsRecord } from '../../world/goods-record'
import { randomOf } from '../../world/random'
import { dateOf, DAY } from '../../world/time'
import { perWorld } from '../../world/world'

// --- The goods --------------------------------------------------------------------------------

/** Groups goods by a name, e.g. that of their category. */
function below<Key extends string>(products: Goods[], nameOf: (product: Goods) => Key): [Key, Goods[]][] {
  // The groups follow the order in which their names first appear in the goods, and the ids of
  // kinds and sizes are counted from that order.
  const names = [...new Set(products.map(nameOf))]
  return names.map(name => [name, products.filter(product => nameOf(product) === name)])
}

/** Main categories, below them kinds of goods, and below those their sizes. */
const categoryTree = below(goods, ({ category }) => category.name).map(([text, products]) => {
  // A group exists only because some product has its name, so there is a first product to take the
  // id from.
  const { id } = products[0]!.category
  return { id, text, parent_id: 0, products, child: below(products, ({ kind }) => kind).map(([text, products], index) => {
    // The second kind in category 1 gets the id 101, and its third size 1012. With more than ten
    // sizes in a kind, the ids would run into those of the next kind: 100 * 10 + 10 equals 101 *
    // 10 + 0.
    const kind = id * 100 + index
    return { id: kind, text, parent_id: id, products, child: below(products, ({ title }) => title.split(' ').at(-1)!)
      .map(([text, products], index) => ({ id: kind * 10 + index, text, parent_id: kind, products, child: [] })) }
  }) }
})
interface Category { id: number, text: string, parent_id: number, products: Goods[], child: Category[] }

/**
 * Leaves out the products, which serve only for lookups here, and cuts the tree after the given
 * number of levels. Levels 0 and 1 both give the main categories with empty children.
 */
const shown = (tree: Category[], levels: number): object[] =>
  tree.map(({ products, child, ...category }) => ({ ...category, child: levels > 1 ? shown(child, levels - 1) : [] }))
/** Categories with the word in their name, with their parents. */
const found = (tree: Category[], word: string): Category[] => tree
  .map(category => ({ ...category, child: found(category.child, word) }))
  .filter(({ text, child }) => text.includes(word) || child.length)

/** The goods in the categories with these ids. */
export function productsIn(ids: number[]): Goods[] {
  // Puts all three levels into one list, so that an id may belong to a main category, a kind or a
  // size.
  const all: Category[] = categoryTree.flatMap(main => [main, ...main.child, ...main.child.flatMap(({ child }) => child)])
  // Each id narrows the result further: a product must be in all the given categories, so [1, 101]
  // gives just the goods of 101. To join categories, call this once for each. No ids give the
  // goods array itself, which callers must copy before sorting; an unknown id gives no goods.
  return ids.reduce((products, id) => products.filter(product => all.find(category => category.id === id)?.products.includes(product)), goods)
}

/** A search by words, or by a pasted address. */
function matches({ text, number, list }: Pick<Call, 'text' | 'number' | 'list'>): (product: Goods) => boolean {
  // Takes the first of the three fields that isn't blank. The words match if the title contains
  // them, or if they contain the product's id, as a pasted address does.
  const words = text('q') || text('keyword') || text('title')
  // Blank and zero ids are dropped, and an empty list means any category. Only main categories are
  // compared here, not kinds or sizes.
  const wanted = [...list('cat_id'), ...list('cat_ids')].map(Number).filter(Boolean)
  // The limits are in yuan and both included, while a product's price is in hundredths: a
  // min_price of 20 lets 2000 pass. A max_price of 0 means no limit.
  const [lowest, highest] = [number('min_price'), number('max_price') || Infinity]
  return product => (!words || product.title.includes(words) || words.includes(product.id))
    && (!wanted.length || wanted.includes(product.category.id))
    && product.price >= lowest * 100 && product.price <= highest * 100
}

const bySales = (a: Goods, b: Goods) => b.sales - a.sales
/**
 * Orders by sales times rate, without the price.
 */
const byEarnings = (a: Goods, b: Goods) => b.sales * b.bestRate - a.sales * a.bestRate

/** Sorts by a board's figure, e.g. the orders of a week, the highest first. */
function byCount(name: string) {
  const count = (product: Goods) => Number((goodsRecord(product) as Record<string, unknown>)[name])
  // Works out every figure once beforehand, because a sort compares the same product many times
  // and would build its record anew each time. The map's keys are the product objects, so the sort
  // works only on members of goods, not on copies.
  const counts = new Map(goods.map(product => [product, count(product)]))
  return (a: Goods, b: Goods) => counts.get(b)! - counts.get(a)!
}
/**
 * The type of the hot rank list that shows only new goods.
 */
const NEW = 2
/**
 * Whether the id is even decides, so a product stays new or not from one request to the next.
 */
const isNew = ({ activityGoodsId }: Goods) => Number(activityGoodsId) % 2 === 0

/** The range is written "20-50", or "500-" without an upper limit. */
function within(range: string, value: number): boolean {
  // The lower end belongs to the range and the upper one doesn't, so 50 is in "50-100" but not in
  // "20-50", and neighbouring ranges share no value. A blank upper end counts as Infinity, and a
  // blank range accepts everything.
  const [low = '', high = ''] = range.split('-')
  return !range || (value >= Number(low) && value < (Number(high) || Infinity))
}
/**
 * With the unit 元, "20-50" is labelled "20-50元", and "100-" becomes "100元以上". The values are in
 * the form that within reads.
 */
const ranges = (unit: string, values: string[]) => values.map(value => ({ value, label: value.endsWith('-') ? `${value.slice(0, -1)}${unit}以上` : `${value}${unit}` }))

/** The request may contain a cursor or a page number. */
const pageOf = (call: Pick<Call, 'page'>, products: Goods[]) => {
  // Renames next_cursor to cursor and passes on the rest of the page as it is.
  const { next_cursor: cursor, ...page } = call.page(products.map(goodsRecord))
  return { ...page, cursor }
}

// --- What users keep --------------------------------------------------------------------------

const kept = perWorld(() => ({
  words: new Map<number, { id: string, keyword: string }[]>(),
  favourites: new Map<number, Set<string>>(),
}))
/**
 * Stores the initial value on first use, even when only reading. What it returns is the stored
 * object itself, so a handler that changes it has nothing to write back.
 */
function ofUser<T>(known: Map<number, T>, { user }: Call, create: () => T): T {
  const value = known.get(user.id) ?? create()
  known.set(user.id, value)
  return value
}
const wordsOf = (call: Call) => ofUser(kept(call.world).words, call, () => [{ id: '1', keyword: '坚果' }, { id: '2', keyword: '收纳箱' }])
/** The id of a product's entry in a cart or in the list of followed goods. */
export const entryOf = (activityGoodsId: string) => `7${activityGoodsId}`
/** The goods to remove, given by their own ids or by those of their entries. */
export const unwanted = ({ text, list }: Call, kept: Iterable<string>) =>
  [...kept].filter(goodsId => goodsId === text('activity_goods_id') || list('id').includes(entryOf(goodsId)))
/** The latest last. */
export const favouritesOf = (call: Call) => ofUser(kept(call.world).favourites, call, () => new Set(goods.filter((_, index) => index % 9 === 0).map(({ activityGoodsId }) => activityGoodsId)))

/**
 * The keys are the dictionary types that list_dict is asked for; other types get an empty list.
 */
const reasons: Record<number, string[]> = {
  // Why a talent doesn't hand in homework, and why they withdraw an application.
  7: ['没有收到样品', '样品有破损', '商品与描述不符'],
  18: ['选错了商品', '信息填写不完整', '审核时间太长'],
}

/** The fields by which lists of goods can be filtered and sorted. */
const filterNames = [
  'is_sample',
  'sample_low_entry_requirement',
  'rebate_product_type',
  'has_material_tag',
  'has_douin_goods_tag',
  'has_brand',
  'has_shop_brand_tag',
  'has_sxt',
  'is_assured',
  'price_min',
  'price_max',
  'commission_amount_min',
  'commission_amount_max',
  'commission_rate_min',
  'commission_rate_max',
  'shop_product_score',
  'shop_product_score_range',
  'shop_experience_score',
  'fans_threshold',
  'sales_threshold',
  'sales_7d_count',
  'sales_30d_count',
  'kol_num_7d',
  'view_num_7d',
  'issue_rate_7d',
  'comment_good_percent',
  'tags',
]
/**
 * Each name becomes an optional field that takes text or a number, and the four category fields
 * also take a list of ids. Being listed here only describes a field; whether it changes the result
 * is up to the endpoint that spreads this shape into its own.
 */
export const goodsFilter: Shape = {
  'q?': words,
  'query_type?': ['link', 'title'],
  'order_key?': text,
  'order_value?': ['asc', 'desc'],
  ...Object.fromEntries(filterNames.map(name => [`${name}?`, [text, num]])),
  ...Object.fromEntries(['cat_id', 'first_cid', 'second_cid', 'platform_guarantee'].map(name => [`${name}?`, [text, listOf(id)]])),
}

export default {
  'GET /zevo/v2/common/get_category_tree_list': takes({ level: [0, 1, 2, 3] }, open(({ number }) => ({ list: shown(categoryTree, number('level')) }))),
  'GET /zevo/v2/common/search_category': takes({ category_name: words }, open(({ text }) => ({ list: shown(found(categoryTree, text('category_name')), 3) }))),
  'GET /zevo/v1/activity_promotion/recommend_list': open(() => ({ list: [...goods].sort(byEarnings).slice(0, 20).map(goodsRecord) })),
  'POST /zevo/v1/activity_promotion/wechat_rank_list': takes({ cat_id: '', platform: '', has_more: false, is_allshow: 1, is_sample: 0, page: 1, page_method: 1, paginate: int, status: 3, type: 1 }, open(call => pageOf(call, [...goods].sort(bySales)))),
  'POST /zevo/v1/activity_promotion/hot_rank_list': takes({ page: int, paginate: int, type: int, order_value: 'desc', order_key: text, cat_id: idOrNone, first_cid: idOrNone, cus_filter: { price: ['', listOf([text, num])], commission_rate: [text, num] }, order_num_format_short: 1 }, open((call) => {
    // There may be no record at all, so the price and commission filters below fall back to values
    // that let everything pass.
    const [filter] = call.records('cus_filter')
    const prices = filter?.list('price') ?? []
    // Narrows by first_cid, where 0 or blank means all goods, then by the search, newness, price
    // and commission. One fitting price range is enough. Dividing by 100 turns prices into yuan
    // and rates into percent, as the ranges are written: a bestRate of 2000 is 20 and fits "20-".
    // The filter makes a new array, so the sort leaves goods in its order.
    return pageOf(call, productsIn([call.number('first_cid')].filter(Boolean))
      .filter(product => matches(call)(product)
        && (call.number('type') !== NEW || isNew(product))
        && (!prices.length || prices.some(range => within(range, product.price / 100)))
        && within(filter?.text('commission_rate') ?? '', product.bestRate / 100))
      .sort(byCount(call.text('order_key') || 'sales')))
  })),
  'GET /zevo/v1/activity_promotion/hot_rank_select_list': open(() => ({
    price: ranges('元', ['0-20', '20-50', '50-100', '100-']),
    commission_rate: ranges('%', ['0-10', '10-20', '20-']),
  })),

  'GET /zevo/v1/selection/goods_hot_word_list': takes({ page: 1, paginate: int, page_method: 1 }, call => ({ list: wordsOf(call) })),
  'GET /zevo/v1/strict_select/get_hot_word_list': takes({ page: 1, paginate: int, type: 1 }, open(() => ({ list: ['抽纸', '瑜伽垫', '洗衣凝珠', '保温杯'].map((keyword, index) => ({ id: String(index + 1), keyword })) }))),
  'POST /zevo/v1/selection/add_goods_hot_words': takes({ user_id: idOrNone, keyword: listOf({ title: words, is_update: [0, 1] }) }, (call) => {
    // This is the stored array, so it has to be changed in place; a new array would be lost after
    // the request.
    const words = wordsOf(call)
    // Adds the newest word last, so that it becomes the first.
    for (const word of call.records('keyword').reverse()) {
      const keyword = word.text('title')
      const known = words.findIndex(other => other.keyword === keyword)
      // Skips blank words, and known ones unless is_update asks to move them to the front.
      if (!keyword || (known >= 0 && !word.number('is_update')))
        continue
      // Taking out the known entry first keeps the word from appearing twice, and its id survives
      // the move.
      const [kept] = known >= 0 ? words.splice(known, 1) : []
      // Several words can be added within one millisecond, so the length of the list is added to
      // tell their ids apart.
      words.unshift(kept ?? { id: `${Date.now()}-${words.length}`, keyword })
    }
  }),
  'POST /zevo/v1/selection/del_goods_hot_words': takes({ 'id?': id }, (call) => {
    const words = wordsOf(call)
    // The remaining words are picked before splice empties the array, then put back into it.
    // Without an id none remain, which clears the whole list.
    words.splice(0, words.length, ...words.filter(({ id }) => call.text('id') && id !== call.text('id')))
  }),

  'GET /zevo/v2/promotion_collect/my_favorites': takes({ status: 3, is_allshow: 1, page: int, paginate: int, page_method: 1, 'has_more?': flag, order: 'created_at', apply_user_id: -1, by: 'desc' }, (call) => {
    // The set keeps the order of adding, so reversing it shows the latest first. Adding a followed
    // product again doesn't move it. Ids without a product are left out.
    const followed = [...favouritesOf(call)].reverse().flatMap(id => goods.filter(({ activityGoodsId }) => activityGoodsId === id))
    return call.page(followed.map((product) => {
      const random = randomOf(`followed ${product.id}`)
      return { ...goodsRecord(product), id: entryOf(product.activityGoodsId), audit_status: random.chance(0.9) ? 1 : 2, coupon_amount: random.chance(0.2) ? 500 : 0 }
    }))
  }),
  'POST /zevo/v2/promotion_collect/favor': takes({ product_id: id, activity_goods_id: id, position: 13 }, call => void favouritesOf(call).add(call.text('activity_goods_id'))),
  'POST /zevo/v2/promotion_collect/disfavor': takes({ 'id?': id, 'activity_goods_id?': id, 'product_id?': id }, (call) => {
    const followed = favouritesOf(call)
    // unwanted returns a new array, so the set isn't changed while it is being read.
    unwanted(call, followed).forEach(goodsId => followed.delete(goodsId))
  }),

  'GET /zevo/v1/selection_detail/data_overview': takes({ id, days: int, 'order_num_format_short?': 1 }, open(({ text, number }) => {
    const product = goods.find(({ id }) => id === text('id')) ?? refuse(404, '商品不存在')
    // A blank or zero number of days means 30.
    const days = number('days') || 30
    // Counts from 10,000 on are written in units of 10,000 with one decimal: 12,345 becomes
    // "1.2w", while 9999 stays as it is.
    const short = (count: number) => count >= 10_000 ? `${(count / 10_000).toFixed(1)}w` : String(count)
    // Runs from the oldest day to yesterday: the first entry lies the full number of days back,
    // the last one day.
    const list = Array.from({ length: days }, (_, index) => {
      const at = Date.now() - (days - index) * DAY
      // Seeded by product and date rather than by position, so that a day's figures don't depend
      // on how many days were asked for.
      const random = randomOf(`${product.id} ${dateOf(at)}`)
      // With sales of 3000 the base is 50 orders a day; a draw of 0.6 leaves it at 50, which makes
      // 2 promoters and 4 videos after rounding up.
      const order_num = Math.round(product.sales / 60 * (0.4 + random.next()))
      const issue_rate = random.between(10, 80) / 10
      return {
        statistics_time: dateOf(at).slice(5),
        order_num,
        order_num_format: short(order_num),
        view_num: order_num * random.between(20, 60),
        kol_num: Math.ceil(order_num / 40),
        video_count: Math.ceil(order_num / 15),
        issue_rate,
        issue_rate_format: `${issue_rate}%`,
      }
    })
    // Adds up one figure over all days. For issue_rate the sum means nothing by itself, so it is
    // divided by the days to give an average.
    const total = (name: 'order_num' | 'view_num' | 'kol_num' | 'video_count' | 'issue_rate') => list.reduce((sum, day) => sum + day[name], 0)
    return {
      total_sale_num: total('order_num'),
      total_sale_num_format: short(total('order_num')),
      total_view_num: total('view_num'),
      total_kol_num: total('kol_num'),
      total_video_num: total('video_count'),
      total_issue_rate: `${(total('issue_rate') / days).toFixed(1)}%`,
      list,
    }
  })),
  'POST /zevo/v1/selection_detail/promotion_data_portrait': takes({ product_id: id, date_type: 1, portrait_type: 0 }, open(({ text }) => {
    const random = randomOf(text('product_id'))
    /** Percentages, the largest first. */
    const shares = (x: string[]) => {
      // Sorted weights mean that the label listed first gets the largest share, so the order of
      // the labels decides the ranking.
      const weights = x.map(() => random.between(5, 60)).sort((a, b) => b - a)
      const sum = weights.reduce((total, weight) => total + weight, 0)
      // Weights of 30 and 10 become 75 and 25. Each share is rounded to one decimal by itself, so
      // the sum can miss 100 slightly: three equal weights give 99.9.
      return { x, y: weights.map(weight => Math.round(weight / sum * 1000) / 10), summary: '' }
    }
    // max_data is fixed and must agree with the distributions: it names the first labels of the
    // sorted ones, and for the ages the two highest of the fixed figures, 420 and 365.
    return { data: {
      gender_distribution: shares(['女性', '男性']),
      age_distribution: { ...shares(['18-23', '24-30', '31-40', '41-50', '50+']), y: [180, 420, 365, 120, 45] },
      city_distribution: shares(['杭州', '成都', '广州', '武汉']),
      province_distribution: shares(['浙江', '四川', '广东', '湖北', '江苏', '河南', '山东', '湖南', '福建', '安徽', '河北', '陕西']),
      max_data: { gender_max: ['女性'], age_max: ['24-30', '31-40'], province_max: ['浙江', '四川'], city_max: ['杭州', '成都'] },
    } }
  })),

  'GET /zevo/admin/v1/dict/list_dict': takes({ type: int }, open(({ number }) => ({ list: (reasons[number('type')] ?? []).map(content => ({ content })) }))),

  'POST /api/douyin_product/v1/xpininstitutionactivitypromontion/convert_promotion_links': takes({ product_urls: listOf(text), pick_source_scene: int }, open(({ list, number }) => ({
    product_urls: list('product_urls').map(url => `${url}${url.includes('?') ? '&' : '?'}pick_source=${number('pick_source_scene')}`),
  }))),
} satisfies Answers
