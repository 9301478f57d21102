/*
 * Answers requests about one product or shop with catalogue data and with figures drawn from
 * generators keyed by an id. detailOf merges goodsRecord, the terms and the shop's scores, then
 * adds its own fields; the shop handler reuses the same scores and logo. Handlers that need the
 * product itself find it first and refuse with 404 if there is none, so the builders get a real
 * product.
 */
import type { Answers } from '../../answers'
import type { Goods } from '../../world/goods'
import { open, refuse, takes } from '../../answers'
import { avatarOf } from '../../pictures'
import { id, idOrNone, text } from '../../takes'
import { goods } from '../../world/goods'
import { goodsRecord } from '../../world/goods-record'
import { materialOf } from '../../world/materials'
import { randomOf } from '../../world/random'
import { DAY } from '../../world/time'
import { campaignOf } from '../community/campaigns'
import { favouritesOf } from './goods'

const productNamed = (id: string): Goods => goods.find(product => product.id === id) ?? refuse(404, '商品不存在')
/**
 * Unix time in whole seconds. DAY is added to Date.now(), so it has to be in milliseconds; 60 days
 * give a moment 5,184,000 seconds from now.
 */
const secondsIn = (days: number) => Math.floor((Date.now() + days * DAY) / 1000)

// --- The shop ---------------------------------------------------------------------------------

function scoresOf({ shop }: Goods) {
  // The key holds the shop's id and not the product's, so the product page and the shop page ask
  // for the same scores.
  const random = randomOf(`scores ${shop.id}`)
  const gap = () => random.between(-1, 1) * random.between(1, 30)
  return {
    experience_score: shop.score,
    experience_level: gap(),
    product_score: random.between(420, 500),
    gap_product: gap(),
    shop_score: random.between(420, 500),
    gap_shop: gap(),
    logistics_score: random.between(420, 500),
    gap_logistics: gap(),
  }
}
/** Every third shop has no logo. */
const logoOf = ({ shop }: Goods) => shop.id % 3 ? avatarOf(shop.name) : ''

// --- The product ------------------------------------------------------------------------------

function termsOf(product: Goods) {
  const random = randomOf(`terms ${product.id}`)
  // The titles also steer the mapping below: 安心购 takes a picture file, and the one that starts
  // with 本商品 takes the text about the platform. A title changed here has to be changed there too.
  const guarantees = ['安心购', '七天无理由退货', '极速退款', '运费险', '本商品享受上述商家服务']
  return {
    author_level_threshold: random.pick([0, 1, 3]),
    sales_threshold: random.pick([0, 100, 500]),
    gmv30d_threshold: 0,
    fans_threshold: random.pick([0, 1000]),
    is_set_ship_sample_spec: 1,
    ship_sample_spec: product.title.split(' ').at(-1),
    other_threshold: random.chance(0.4) ? '收到样品后请在15天内发布视频，并保留视频30天以上' : '',
    campaign_info: campaignOf(product),
    platform_guarantee_data: random.chance(0.8) ? guarantees.map(title => ({ title, icon: title === '安心购' ? `/images/guarantee/${title}.png` : avatarOf(title), content: title.startsWith('本商品') ? '以上服务由商家承诺，平台监督。' : `下单后享受${title}，由平台保障。` })) : [],
    brand_name: random.chance(0.5) ? product.shop.name : '',
    logistics_info: '48小时内发货，全国包邮（偏远地区除外）',
    commission_effect_end_time: secondsIn(60),
  }
}

export function detailOf(product: Goods) {
  const record = goodsRecord(product)
  const random = randomOf(`detail ${product.id}`)
  // Up to five other goods of the same shop. Both tests compare objects, so product must be the
  // very object from goods; a copy would be listed among its own relatives.
  const related = goods.filter(other => other.shop === product.shop && other !== product).slice(0, 5)
  // Later keys win, so a field written here replaces one of the same name from the spreads. The
  // product's own cover comes first in images and stays even when the shop has nothing else. A
  // coupon price is 80% of the price, as 2990 gives 2392, or else 0.
  return {
    ...record,
    ...termsOf(product),
    ...scoresOf(product),
    goods_id: product.id,
    images: [product, ...related].slice(0, random.between(1, 5)).map(({ cover }) => cover),
    image: related.map(({ cover }) => cover),
    coupon_price: random.chance(0.5) ? Math.round(product.price * 0.8) : 0,
    open_commission_rate: Math.round(product.rate / 2),
    extra_goods_info: product.adRate ? undefined : { ...record, activity_goods_id: `${product.activityGoodsId}0`, cos_type: 1, ad_commission_rate: 300 },
    order_num_24h: record.order_num_1d,
    order_num_24h_format: String(record.order_num_1d),
    talent_count: record.kol_num_30d,
    has_new_brand_flag: product.shop.id % 4 ? 0 : 1,
    reputation_select: product.shop.score > 470 ? 1 : 0,
    price_level: random.between(1, 3),
    comment_count: random.chance(0.9) ? Math.ceil(product.sales / 3) : 0,
    score: String(random.between(900, 999) / 10),
    comment_list: ['质量很好', '物流快', '性价比高', '会回购'].map(tag_name => ({ tag_name, count_number: random.between(3, 900) })),
    material_tag_list: materialOf(product) ? [{ material_id: materialOf(product) }] : [],
    shop_logo: logoOf(product),
    shop_rank_info: related.map(other => ({ ...goodsRecord(other), image: other.cover })),
  }
}

function skusOf(product: Goods) {
  if (randomOf(`sku ${product.id}`).chance(0.2))
    return { specs: [], pictures: {}, skus: {} }
  const [colours, sizes] = [['暖白', '雾蓝', '礼盒款限定色'], ['一件装', '两件装（更划算）']]
  // Ids are the prefix and the position, c0 to c2 and s0 to s1. The maps below build the same ids
  // by hand, so the two must stay in step. For a product at 1000, the key c2;s1 costs 1000 * 2 + 2
  // * 100 = 2200.
  const items = (names: string[], prefix: string) => names.map((name, index) => ({ id: `${prefix}${index}`, name }))
  return {
    specs: [{ name: '颜色', spec_items: items(colours, 'c') }, { name: '规格', spec_items: items(sizes, 's') }],
    pictures: Object.fromEntries(colours.map((_, index) => [`c${index}`, { little_picture: product.cover.replace('.png', `${index}.png`) }])),
    skus: Object.fromEntries(colours.flatMap((_, colour) => sizes.map((_, size) => [`c${colour};s${size}`, { effective_price: product.price * (size + 1) + colour * 100 }]))),
  }
}

/**
 * Ten videos for a product with more than 100 sales, none at 100 or below. The index at the end of
 * aweme_id keeps the ids of one product's list apart.
 */
const hotVideosOf = (product: Goods) => Array.from({ length: product.sales > 100 ? 10 : 0 }, (_, index) => {
  const random = randomOf(`hot ${product.id} ${index}`)
  const nickname = random.pick(['橙子的厨房', '阿木爱分享', '一个名字特别特别长的好物推荐官', '小满家的日常'])
  return {
    aweme_id: `73${product.id.slice(2, 14)}${index}`,
    cover: index === 2 ? '' : product.cover,
    duration: random.between(8, 200),
    title: `${product.title}真的太好用了，用过的都说好，评论区告诉我你最喜欢哪个 #好物分享`,
    avatar: avatarOf(nickname),
    nickname,
    follower_count: random.between(800, 3_000_000),
    play_count: random.between(5000, 250_000_000),
    digg_count: random.between(50, 90_000),
    sales_amount: random.between(1000, 90_000_000),
  }
})

export default {
  'GET /zevo/v1/activity_promotion/wechat_activity_detail': takes({ product_id: text, activity_goods_id: text, order_num_format_short: 1 }, open((call) => {
    // Either id is enough. Each product is tested against both, so if they name different goods,
    // the one that stands first in goods wins.
    const product = goods.find(({ activityGoodsId, id }) => activityGoodsId === call.text('activity_goods_id') || id === call.text('product_id'))
      ?? refuse(404, '商品不存在')
    const { user } = call
    // A guest has no favourites to look up, so is_favorite is 0 without a call to favouritesOf.
    return { goods_info: { ...detailOf(product), is_favorite: user && favouritesOf({ ...call, user }).has(product.activityGoodsId) ? 1 : 0 } }
  })),
  'GET /zevo/v2/product_sku': takes({ product_id: id }, open(({ text }) => skusOf(productNamed(text('product_id'))))),
  'GET /zentrova/v1/activity_user/product_check': takes({ product_id: id, activity_id: idOrNone }, open(({ text }) => ({ is_exists: randomOf(`king ${text('product_id')}`).chance(0.2) ? 1 : 0, platform_id: '1' }))),
  'GET /zevo/recommend_task/v1/get_product_task': takes({ product_id: id }, open(({ text }) => {
    // The id is only a key here and isn't looked up, so an unknown product gets a list too and not
    // a 404.
    const random = randomOf(`seeding ${text('product_id')}`)
    return Array.from({ length: random.chance(0.4) ? random.between(1, 3) : 0 }, (_, index) => ({ id: index + 1 }))
  })),
  'GET /zevo/v3/selection_detail/hot_video_top10': takes({ product_id: id }, open(({ text }) => hotVideosOf(productNamed(text('product_id'))))),
  'POST /zevo/v2/selection_detail/add_goods_visit_record': takes({ activity_goods_id: idOrNone }, () => undefined),
  'GET /zevo/v1/product_share/visit_product_detail': takes({ share_id: id, channel: text, 'product_id?': idOrNone }, () => undefined),
  'POST /zevo/v2/talentsample/add_behavior': takes({ activity_goods_id: idOrNone, 'goods_id?': idOrNone, position: 4, channel: idOrNone, share_id: idOrNone }, () => undefined),

  'GET /zevo/v1/shop/detail': takes({ shop_id: id, order_num_format_short: 1 }, open(({ number }) => {
    // Shops are reached through their goods, so a shop without any product is answered with 404.
    const product = goods.find(({ shop }) => shop.id === number('shop_id')) ?? refuse(404, '店铺不存在')
    const sold = goods.filter(({ shop }) => shop === product.shop).reduce((sum, { sales }) => sum + sales, 0)
    // Sales are shown in units of ten thousand: 123,456 sold gives 12.3w, and 123,456 / 15 rounded
    // up gives 8231 authors.
    return { ...scoresOf(product), shop_name: product.shop.name, shop_logo: logoOf(product), sell_num30_format: `${(sold / 10_000).toFixed(1)}w`, author_num30: Math.ceil(sold / 15) }
  })),
} satisfies Answers
