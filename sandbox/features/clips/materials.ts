/*
 * Answers requests for a library of product materials, for hot videos with their scripts, and for
 * comments and goods found from a copied video. Handlers build their rows from the shared goods
 * and materials lists, while what a person has saved, extracted or imitated sits in per-world maps
 * that later list and detail calls read back. Videos aren't stored: they are generated again on
 * every request, so a video is found by regenerating the lists and comparing ids.
 */
import type { Answers } from '../../answers'
import type { Goods } from '../../world/goods'
import type { Material } from '../../world/materials'
import { open, refuse, takes } from '../../answers'
import { avatarOf } from '../../pictures'
import { anything, id, idOrNone, int, text, words } from '../../takes'
import { goods } from '../../world/goods'
import { goodsRecord } from '../../world/goods-record'
import { materials } from '../../world/materials'
import { randomOf } from '../../world/random'
import { dateOf } from '../../world/time'
import { perWorld } from '../../world/world'
import { detailOf } from '../goods/goods-detail'

/**
 * Takes milliseconds and gives whole seconds, negative once the time has passed: an opening 90
 * seconds ago gives -90.
 */
const secondsUntil = (time: number) => Math.round((time - Date.now()) / 1000)

/** Resource ids that each person has saved, by material. */
const saved = perWorld(() => new Map<string, Set<number>>())
/** What has been made of each hot video, by person. */
const written = perWorld(() => new Map<string, { dialog?: string, imitations?: string[] }>())
/**
 * Both the refusal of a further request and the remaining count in the video's detail work from
 * this number: after two requests the detail reports 3.
 */
const IMITATIONS_A_DAY = 5
/** The imitations that each person has asked for. */
const imitated = perWorld(() => new Map<number, number>())

/**
 * Callers get a material and never undefined, because a missing id ends in the refusal.
 */
const materialNamed = (id: number): Material => materials.find(material => material.id === id) ?? refuse(6003, '素材已下架')

// --- The library ------------------------------------------------------------------------------

const orders: Record<string, (material: Material) => number> = {
  publish_time: ({ opensAt }) => opensAt,
  order_num_30d: ({ product }) => product.sales,
  price: ({ product }) => product.price,
  download_users: ({ downloads }) => downloads,
  cos_ratio: ({ product }) => product.bestRate,
}

/**
 * Orders by a wish such as `price_asc`. A wish that doesn't parse still gives a full list, with
 * the latest opening first.
 */
function sorted(rows: Material[], wish: string): Material[] {
  // The greedy first group reaches to the last underscore, so `order_num_30d_desc` splits into
  // `order_num_30d` and `desc`. Without a match the name is empty and the way undefined.
  const [, name = '', way] = /^(.+)_(asc|desc)$/.exec(wish) ?? []
  // A name that isn't a key of `orders` falls back to the publishing time instead of failing.
  const value = orders[name] ?? orders.publish_time!
  // Sorting works in place, so a copy keeps the caller's array as it was. Whatever isn't `asc`
  // counts as descending.
  return [...rows].sort((a, b) => (value(a) - value(b)) * (way === 'asc' ? 1 : -1))
}

/** In the library the commissions stand in the entry, not in its product. */
function entryOf(goods: Goods) {
  // The rest pattern leaves the product without the four commission fields. The list spreads the
  // returned entry into its row, which puts them beside the material's id.
  const { commission_rate, commission_rate_all, ad_commission_rate, estimate_rebate, ...product } = goodsRecord(goods)
  return { commission_rate, commission_rate_all, ad_commission_rate, estimate_rebate, product }
}

// --- A material -------------------------------------------------------------------------------

/** With the price that the product's own page shows. */
const withCoupon = (product: Goods) => ({ ...goodsRecord(product), coupon_price: detailOf(product).coupon_price })

/** Ids tell clips (from 1) and pictures (from 100) apart. */
function groupsOf({ product }: Material, titles: string[], first: number, extension: string) {
  // The files lie in a folder named like the cover without its ending: a cover `a/7.png` gives
  // `a/7/00.mp4` for the first video.
  const folder = product.cover.replace('.png', '')
  // The first group holds 12 entries and the later ones 3, with ids 20 apart so that groups can't
  // overlap: videos get 1 to 12, 21 to 23 and 41 to 43, pictures 100 to 111 and 120 to 122. A
  // group of more than 20 would run into the next, and a sixth video group would start at 101,
  // among the pictures.
  return titles.map((title, group) => ({
    title,
    data: Array.from({ length: group ? 3 : 12 }, (_, index) => ({
      id: first + group * 20 + index,
      url: `${folder}/${group}${index}${extension}`,
      size: (index + 1) * 350_000,
      duration: 5 + index * 3,
    })),
  }))
}

/**
 * Script titles, extracted dialogs and imitations all use these lines; the script words leave out
 * the first.
 */
const lines = ['这个价格真的太香了，家里早就该换一个', '用了半个月，回来给你们说说真实感受', '别再花冤枉钱了！同样的东西，这家从源头直接发货，质量好还便宜，评论区好多人都在问链接']

// --- Videos that sell -------------------------------------------------------------------------

const videosOf = ({ id, cover, title, sales }: Goods) => Array.from({ length: sales > 900 ? 8 : 0 }, (_, index) => {
  // The key holds the product's id and the place in the list, so each video draws from a key of
  // its own.
  const random = randomOf(`material video ${id} ${index}`)
  const nickname = random.pick(['橙子的厨房', '阿木爱分享', '一个名字特别特别长的好物推荐官', '小满家的日常'])
  // Low and high are picked as one pair, which keeps the range in order; two separate picks could
  // cross.
  const [sale_low, sale_high] = random.pick([[0, 5000], [2500, 5000], [15_000, 25_000], [100_000, 250_000]])
  // The third video has no cover and the fourth no author, so clients meet both gaps. Only
  // products with more than 900 sales get here, with eight videos each, which keeps the index at
  // the end of the id a single digit.
  return {
    aweme_id: `74${id.slice(-12)}${index}`,
    cover: index === 2 ? '' : cover,
    duration: random.between(8, 200) * 1000,
    title: `${title}真的太好用了，用过的都说好 #好物分享`,
    digg_count: random.between(50, 90_000),
    comment_count: random.between(5, 9000),
    forward_count: random.between(5, 9000),
    sale_low,
    sale_high,
    create_time: Math.floor(Date.now() / 1000) - random.between(1, 30) * 86_400,
    author: index === 3 ? undefined : { avatar: avatarOf(nickname), nickname, format_follower_count: `${random.between(1, 99)}.${random.between(1, 9)}w` },
  }
})

/**
 * Goes through the generated videos of each product until an id matches. Other ids are tied to a
 * product by `73` and the 12 characters of its id from the third on; an id that fits neither way
 * is refused.
 */
function videoNamed(id: string) {
  for (const product of goods) {
    const video = videosOf(product).find(({ aweme_id }) => aweme_id === id)
    if (video)
      return { product, video }
  }
  // The list of a product's page names videos that no material has.
  const product = goods.find(({ id: product }) => id.startsWith(`73${product.slice(2, 14)}`)) ?? refuse(404, '视频不存在')
  // Raising the sales to 1000 passes the limit of 900 in `videosOf`, so a first video exists even
  // for a product that sells little. It then takes the id that was asked for.
  return { product, video: { ...videosOf({ ...product, sales: 1000 })[0]!, aweme_id: id } }
}

/**
 * Returns the very object that the map holds, so callers store a dialog or imitations by assigning
 * to the result. An unknown pair gets an empty entry first, even when the caller only reads.
 */
const workOf = (works: ReturnType<typeof written>, person: number, video: string) => {
  const key = `${person} ${video}`
  const known = works.get(key) ?? {}
  works.set(key, known)
  return known
}

export default {
  'GET /zevo/api/login/random_avatar': takes({ n: int }, open(({ number }) => {
    // A count of 0 becomes 1. The index after the character keeps names distinct once the ten
    // characters repeat: place 0 gives `橙0`, place 10 gives `橙10`.
    const avatars = Array.from({ length: number('n') || 1 }, (_, index) => avatarOf([...'橙木满禾青晴月星云山'][index % 10]! + index))
    // A single avatar comes bare, several come as an array.
    return avatars.length > 1 ? avatars : avatars[0]
  })),

  'GET /zevo/v1/material/total': open(() => ({ update_date: dateOf(Date.now()), total_users: 32_650, sales_number: 8421, sales_volume: 123_456_789, commission: 18_518_500 })),
  'GET /zevo/v1/material/category_list': open(() =>
    [...new Map(goods.map(({ category }) => [category.id, { cat_id: category.id, text: category.name }])).values(), { cat_id: -1, text: '其它' }]),
  'GET /zevo/v1/material/list': takes({ page: int, paginate: int, page_method: 1, sort_content: text, query_type: ['title', 'link'], resource_type: int, q: words, order_num_format_short: 1, 'product_cate_id?': id }, open(({ world, user, number, text, page }) => {
    const category = number('product_cate_id')
    // A category of 0 leaves the category open. Resource type 3 asks for materials with pictures,
    // every other value for those with videos.
    const found = materials.filter(({ product, hasPictures, hasVideos }) =>
      product.title.includes(text('q')) && (!category || product.category.id === category) && (number('resource_type') === 3 ? hasPictures : hasVideos))
    const { list, has_more } = page(sorted(found, text('sort_content')))
    // The button is 1 once the person has saved at least one resource of the material, and 0 for a
    // visitor who isn't signed in.
    return {
      has_more,
      list: list.map(({ id, product, opensAt, downloads }) => ({
        id,
        index_pic: product.cover,
        storyboard_video_count: 15,
        download_users: downloads,
        button_status: user && saved(world).get(`${user.id} ${id}`)?.size ? 1 : 0,
        subtime: secondsUntil(opensAt),
        publish_time: Math.floor(opensAt / 1000),
        ...entryOf(product),
      })),
    }
  })),

  'GET /zevo/v1/material/detail': takes({ material_id: idOrNone }, open(({ world, user, number }) => {
    const material = materialNamed(number('material_id'))
    const { id, product, hasPictures, hasVideos } = material
    // Daily orders are a sixtieth of the sales, rounded up, so 61 sales give 2. For a visitor the
    // saved ids are looked up under a key that no download writes, which gives an empty list.
    return {
      id,
      product: { ...withCoupon(product), order_num_24h: Math.ceil(product.sales / 60) },
      storyboard_video: hasVideos ? groupsOf(material, ['开箱', '使用场景', '细节特写'], 1, '.mp4') : [],
      storyboard_imgs: hasPictures ? groupsOf(material, ['商品图', '场景图'], 100, '.jpg') : [],
      script_title: lines.map(content => ({ content })),
      script_words: lines.slice(1).map(content => ({ content: `${content}。${content}！` })),
      download_resource_id: [...saved(world).get(`${user?.id} ${id}`) ?? []],
    }
  })),
  'GET /zevo/v1/material/complete_download': takes({ material_id: id, resource_id: id, author_id: text }, ({ world, user, number }) => {
    // The key must keep the form that the list and the detail use, person first and then material,
    // or they won't find what was saved.
    const key = `${user.id} ${number('material_id')}`
    // A set counts a repeated download of the same resource once.
    saved(world).set(key, (saved(world).get(key) ?? new Set()).add(number('resource_id')))
  }),

  'GET /zevo/v1/material/hot_video': takes({ product_id: id }, ({ world, user, text }) => {
    const product = goods.find(({ id }) => id === text('product_id')) ?? refuse(404, '商品不存在')
    return {
      list: videosOf(product).map((video) => {
        const { dialog, imitations } = workOf(written(world), user.id, video.aweme_id)
        return { ...video, is_extract: dialog ? 1 : 0, is_imitate: imitations ? 1 : 0 }
      }),
    }
  }),
  'GET /zevo/v1/material/hot_video_detail': takes({ material_id: idOrNone, aweme_id: id }, open(({ world, user, text }) => {
    const { product, video } = videoNamed(text('aweme_id'))
    // A visitor has no stored work, so the dialog and the imitations fall back to empty values
    // below.
    const { dialog, imitations } = user ? workOf(written(world), user.id, video.aweme_id) : {}
    return { ...video, product_id: product.id, product: withCoupon(product), extract_dialog: dialog ?? '', ai_imitate: imitations ?? [], ai_imitate_count: IMITATIONS_A_DAY - (imitated(world).get(user?.id ?? 0) ?? 0) }
  })),
  'POST /zevo/v1/material/video_extract_dialog': takes({ material_id: idOrNone, aweme_id: id }, ({ world, user, text }) =>
    workOf(written(world), user.id, text('aweme_id')).dialog = lines.join('。')),
  'POST /zevo/v1/material/video_ai_imitate': takes({ material_id: idOrNone, aweme_id: id }, ({ world, user, text }) => {
    const count = imitated(world).get(user.id) ?? 0
    // This comes before the counter is raised: counts 0 to 4 go through, and the sixth request
    // finds 5 and is refused.
    if (count >= IMITATIONS_A_DAY)
      refuse(400, '您今日仿写次数已用尽，请明日再来哦~')
    imitated(world).set(user.id, count + 1)
    // The assignment's value is also the answer, so the client gets the same list that the detail
    // shows later. A further request replaces it.
    return workOf(written(world), user.id, text('aweme_id')).imitations = lines.map(line => `姐妹们，${line}！`)
  }),

  // --- A video that was copied elsewhere ------------------------------------------------------

  'GET /zevo/api/tools/extract_num': () => ({ num: 3 }),
  'POST /zevo/premium_center/v1/goods_identify/video_comment': takes({ aweme_id: id, cursor: anything }, ({ number }) => {
    const cursor = number('cursor')
    // The cursor is the number of comments already sent: cursor 10 numbers the texts from 11 to
    // 20.
    const comments = Array.from({ length: 10 }, (_, index) => ({ text: `${['链接在哪里？', '已经下单了，等收货', '用了一个星期，比想象中好，推荐给大家，真的不错'][index % 3]}${cursor + index + 1}`, digg_count: (index * 37) % 120 }))
    return { comments, cursor: cursor + 10, total: 25, has_more: cursor < 20 ? 1 : 0 }
  }),
  'POST /zevo/premium_center/v1/goods_identify/product_info': takes({ product_id: id }, ({ text }) => {
    // An unknown id gives the first product instead of a refusal.
    const product = goods.find(({ id }) => id === text('product_id')) ?? goods[0]!
    const similar = goods.filter(({ category }) => category.id === product.category.id).slice(1, 5)
    return { product_info: identifiedGoods(product), similar_products: similar.map(identifiedGoods) }
  }),
} satisfies Answers

/** Amounts in yuan, as the goods that are found by a link come. */
export function identifiedGoods({ id, activityGoodsId, cover, title, price, bestRate, sales }: Goods) {
  // A price of 5000 with a rate of 2000 gives `50.00`, a commission rate of 20 and a fee of
  // `10.00`: the divisor of a million turns the price into yuan (100) and the rate into a fraction
  // (10,000). Prices, fee and sales leave as strings, the rate as a number.
  return {
    product_id: id,
    activity_goods_id: activityGoodsId,
    cover,
    title,
    price: (price / 100).toFixed(2),
    sales_30d: String(Math.ceil(sales / 2)),
    commission_rate: bestRate / 100,
    fee: (price * bestRate / 1_000_000).toFixed(2),
  }
}
