/*
 * Answers Kuaishou's endpoints for a product's page, other goods of its shop, and topics. Goods
 * are sent as cards that carry the user's cart entry if there is a user, so the same product can
 * look different from one caller to another. Figures that the goods themselves lack are drawn from
 * random sources named after the product, shop or topic. The topics are built once, on loading,
 * and shared by all requests, so handlers must copy a topic's goods before sorting them.
 */
import type { Answers, Call } from '../../answers'
import type { Goods } from '../../world/goods'
import { open, refuse, takes } from '../../answers'
import { avatarOf } from '../../pictures'
import { id, idOrNone, int } from '../../takes'
import { goods } from '../../world/goods'
import { randomOf } from '../../world/random'
import { DAY } from '../../world/time'
import { card, cartOf, figures } from './goods-home-kuaishou'

/** Endpoints for Kuaishou only: single products and topics. */
const entryOf = ({ world, user }: Pick<Call, 'world'> & Partial<Pick<Call, 'user'>>, product: Goods) =>
  user && cartOf({ world, user }).get(product.id)
/**
 * Works without a user as well: the entry is then undefined, and the card is made without it.
 */
const recordOf = (call: Parameters<typeof entryOf>[0], product: Goods) => card(product, entryOf(call, product))

// --- A product --------------------------------------------------------------------------------

/** Figures of the last 30 days, which vary around the week's average. */
function trendOf(product: Goods) {
  const random = randomOf(`ks trend ${product.id}`)
  return Array.from({ length: 30 }, (_, day) => {
    // Takes sales as a week's orders: 700 make 100 a day, which the draw turns into 60 to 140.
    const sold_count = Math.round(product.sales / 7 * random.between(60, 140) / 100)
    // Dates are in whole seconds, not milliseconds. The list starts 30 days ago and ends one day
    // ago.
    return {
      date: Math.floor((Date.now() - (30 - day) * DAY) / 1000),
      sold_count,
      pv: sold_count * random.between(8, 40),
      promoter: Math.ceil(sold_count / random.between(5, 40)),
      order_rate: random.between(2500, 4500),
    }
  })
}

const scoreOf = (name: string) => {
  const random = randomOf(name)
  // The level is drawn separately and doesn't follow from the score. The tuple lets callers name
  // both parts at once.
  return [random.between(420, 500), random.between(1, 4)] as const
}

function shopOf({ shop }: Goods) {
  // The names contain the shop's id and not the product's, so all goods of a shop share its
  // scores, while the word before the id keeps the three scores apart.
  const [product_score, product_level] = scoreOf(`ks product ${shop.id}`)
  const [logistics_score, logistics_level] = scoreOf(`ks logistics ${shop.id}`)
  const [serve_score, serve_level] = scoreOf(`ks service ${shop.id}`)
  return {
    shop_id: String(shop.id),
    shop_title: shop.name,
    // Every third shop has no logo.
    shop_logo: shop.id % 3 ? avatarOf(shop.name) : '',
    shop_score: shop.score,
    shop_level: shop.score > 470 ? 1 : 2,
    product_score,
    product_level,
    logistics_score,
    logistics_level,
    serve_score,
    serve_level,
  }
}

function detailOf(product: Goods) {
  // One source serves the variants, the number of pictures and the stock, in this order. A new
  // draw in between would change the ones after it.
  const random = randomOf(`ks detail ${product.id}`)
  // Other goods of the same shop lend their covers as further pictures, so a shop with a single
  // product has no detail pictures.
  const related = goods.filter(other => other.shop === product.shop && other !== product)
  const { promoter_7d, pv_7d, order_rate_7d } = figures(product)
  // Some products have no variants. For the others the price grows with the position: at 2000 the
  // three cost 2000, 4000 and 6000.
  const variants = random.chance(0.2) ? [] : ['一件装', '两件装（更划算）', '礼盒款限定色']
  // The figures for 30 days are multiples of the week's, four times the orders and views but three
  // times the promoters, while the order rate stays the same. The number of pictures can be 0,
  // which leaves out even the product's own cover.
  return {
    product_id: product.id,
    title: product.title,
    price: product.price,
    cover: product.cover,
    imgs: [product, ...related].slice(0, random.between(0, 5)).map(({ cover }) => cover),
    detail_imgs: related.slice(0, 5).map(({ cover }) => cover),
    sku_info: variants.map((specification, index) => ({ sku_id: `${product.id}${index}`, specification, sku_price: product.price * (index + 1) })),
    sold_count_7d: product.sales,
    sold_count_30d: product.sales * 4,
    pv_7d,
    pv_30d: pv_7d * 4,
    promoter_7d,
    promoter_30d: promoter_7d * 3,
    order_rate_7d,
    order_rate_30d: order_rate_7d,
    shelf_promoter_count: promoter_7d * 5,
    stock: random.between(0, 30_000),
    evaluation_count: Math.ceil(product.sales / 3),
  }
}

// --- Topics -----------------------------------------------------------------------------------

const categories = ['当季热卖', '高佣专区', '源头工厂', '低价好物', '节日送礼'].map((category_name, index) => ({ id: index + 1, category_name }))
/**
 * Topics go through these names in turn, and from the second round on the title gets a number:
 * index 7 is the first name again with 第2期, index 14 the same with 第3期.
 */
const names = ['换季囤货清单', '快手爆款专场', '源头好物直供，工厂价一件也发', '低价秒杀', '高佣推荐', '今日上新', '开学季']

/**
 * The ids run from 80 to 104. A topic takes every seventh product, starting at its index modulo 7,
 * and from those a stretch of drawn start and length, which is shorter where the goods run out.
 * Index 6, with the id 86, stays empty.
 */
const topics = Array.from({ length: 25 }, (_, index) => {
  const random = randomOf(`ks topic ${index}`)
  const category = categories[index % categories.length]!
  const first = random.between(0, 20)
  return {
    // The tiles of the goods' home lead to some of them.
    id: 80 + index,
    category,
    title: `${names[index % names.length]}${index < names.length ? '' : ` 第${Math.floor(index / names.length) + 1}期`}`,
    sub_title: random.chance(0.7) ? '严选好货，佣金高、好出单' : '',
    // One topic has no goods yet.
    goods: index === 6 ? [] : goods.filter((_, place) => place % 7 === index % 7).slice(first, first + random.between(3, 45)),
  }
})
type Topic = (typeof topics)[number]
/**
 * Sends the number of goods in place of the goods, so endpoints add the cards they want
 * themselves.
 */
const topicRecord = ({ id, title, sub_title, category, goods }: Topic) =>
  ({ id, title, sub_title, category_name: category.category_name, cover_image: `/images/banner/ks-theme-${id}.png`, activity_count: goods.length })

/** Some previews have their picture in another field. */
function previewOf({ cover, ...product }: ReturnType<typeof recordOf>, index: number) {
  // The position decides the field: the first preview has cover, the second cover_image, the third
  // image_url, and the fourth cover again.
  return { ...product, [['cover', 'cover_image', 'image_url'][index % 3]!]: cover }
}

/**
 * The keys are the request's order_key, and the highest value comes first. Key 1 goes by the last
 * six digits of the product's id.
 */
const orders: Record<number, (product: Goods) => number> = {
  1: ({ id }) => Number(id.slice(-6)),
  2: ({ sales }) => sales,
  3: ({ rate }) => rate,
}

export default {
  'GET /api/kuaishou_product_channel/v1/promotion/detail': takes({ activity_id: idOrNone, product_id: id, pre_activity_id: idOrNone }, open((call) => {
    // The shop and the trend below need a product, so an unknown id ends here with a 404.
    const product = goods.find(({ id }) => id === call.text('product_id')) ?? refuse(404, '商品不存在')
    const random = randomOf(`ks words ${product.id}`)
    return {
      activity_product_full: {
        ...recordOf(call, product),
        selling_point: random.chance(0.8) ? `1. ${product.title}\n2. 源头直发，48小时内出库\n3. 支持七天无理由退货，售后无忧` : '',
        special_offers: random.chance(0.5) ? '直播间专享：拍两件立减5元，前100名加送同款小样' : '',
      },
      product_full: detailOf(product),
      shop_full: shopOf(product),
      express_info: { delivery_text: '48小时内从浙江省金华市发货', postage_text: '全国包邮（偏远地区除外）' },
      trend: trendOf(product),
      other: { cart_id: entryOf(call, product) ?? 0, valid: 1 },
    }
  })),
  'GET /api/kuaishou_product_channel/v1/promotion/shop_recommend_top3': takes({ shop_id: id, activity_id: idOrNone, product_id: id }, open(call => ({
    list: goods.filter(({ shop, id }) => String(shop.id) === call.text('shop_id') && id !== call.text('product_id')).slice(0, 3).map(product => recordOf(call, product)),
  }))),

  'GET /api/kuaishou_product_channel/v1/focus/collection': takes({ category_id: int, page: int, page_size: int }, open((call) => {
    const wanted = call.number('category_id')
    // Category 0 means all topics. Paging comes first, so cards are made only for the topics on
    // the page.
    const page = call.page(topics.filter(({ category }) => !wanted || category.id === wanted))
    return { ...page, category_list: categories, list: page.list.map(topic => ({ ...topicRecord(topic), top_goods: topic.goods.slice(0, 4).map((product, index) => previewOf(recordOf(call, product), index)) })) }
  })),
  'GET /api/kuaishou_product_channel/v1/focus/detail': takes({ id, order_key: int, page: int, page_size: int }, open((call) => {
    const topic = topics.find(({ id }) => id === call.number('id')) ?? refuse(404, '专题不存在')
    // An unknown key sorts by sales.
    const value = orders[call.number('order_key')] ?? orders[2]!
    // Sorts a copy, because the topic's own order decides which four goods the collection shows as
    // previews.
    const page = call.page([...topic.goods].sort((a, b) => value(b) - value(a)))
    return { ...page, focus: topicRecord(topic), list: page.list.map(product => recordOf(call, product)) }
  })),
} satisfies Answers
