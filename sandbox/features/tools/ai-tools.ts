/*
 * Plays the part of writing tools that turn a user's text into canned titles, articles and
 * scripts, and keeps count of the uses left. Generating looks up the tool by number, takes one
 * use, writes the text and stores a record, which the later requests list, change or show with its
 * product. Uses grow by sharing a tool or by exchanging coins. The counts and the records are kept
 * per world.
 */
import type { Answers, Call } from '../../answers'
import { refuse, takes } from '../../answers'
import { avatarOf } from '../../pictures'
import { id, int, text, words } from '../../takes'
import { balanceOf, coinsOf, move } from '../../world/coins'
import { goods } from '../../world/goods'
import { perWorld } from '../../world/world'
import { cartOf } from '../goods/selection-cart'

/**
 * What a user starts with for each tool, before the extra use for sharing.
 */
const FREE = 5

/**
 * Free uses are spent before packaged ones. The shared field is a mark, 0 or 1, that the bonus was
 * given, not a stock of uses.
 */
interface Uses { free: number, packaged: number, shared: number }
const uses = perWorld(() => new Map<string, Uses>())
/**
 * Stores the starting counts at the first call, so callers can change the returned object in place
 * and the change lasts. The tool is given by its name in the counts, not by its number.
 */
function usesOf({ world, user }: Call, tool: string): Uses {
  const known = uses(world).get(`${user.id} ${tool}`) ?? { free: FREE, packaged: 0, shared: 0 }
  uses(world).set(`${user.id} ${tool}`, known)
  return known
}
const totalOf = ({ free, packaged, shared }: Uses) => ({ free_remaining_num: free, package_remaining_num: String(packaged), sharing_num: shared })

/** By the tool's number: its name in the counts of uses, and the function that writes its texts. */
const writers: Record<number, [quota: string, write: (about: string) => string]> = {
  6: ['popular_title', titles],
  7: ['hot_notes', article],
  9: ['novel_creation', article],
  10: ['official_account_title', titles],
  11: ['official_account_article', article],
  12: ['toutiao_article', article],
  13: ['ai_extension', article],
  14: ['ai_continuation', article],
  15: ['ai_simplification', about => about.slice(0, 60)],
  1: ['attractive', () => '【悬念型】：[你一定想不到，它这么便宜]\n【数字型】：[买它的3个理由，第2个最打动我]\n【共鸣型】：[当妈以后才懂它有多省心]'],
  2: ['ai_writing', about => `换个说法：${about}`],
  3: ['live_script', () => '【开场】家人们，今天这个价真的难得！【讲品】先看做工，再看用料，放心拍。【催单】库存不多，喜欢的抓紧。'],
  4: ['delivery_copy', () => JSON.stringify([{ title: '家庭日常', content: '每天都要用的东西，就该买好的。' }, { title: '送礼', content: '送妈妈一份，实用又有心意。' }])],
  17: ['video_diagnosis', () => JSON.stringify({
    scoring: [
      { attr: '开场吸引力', score: 62, reason: '前三秒没有说出利益点' },
      { attr: '口播表达', score: 85, reason: '语速适中，重点清楚' },
      { attr: '产品呈现', score: 74, reason: '缺少细节特写' },
      { attr: '成交转化', score: 48, reason: '没有明确的下单指引' },
    ],
    issues: ['开场太慢', '没有限时优惠的提示'],
    suggestion: ['第一句话直接说价格或痛点', '结尾加一句“点左下角带走”'],
    optimized_copy: '还在用会掉毛的毛巾？这条加厚不掉毛，今天两条装只要一杯奶茶钱，点左下角带走！',
  })],
  5: ['video_storyboard', () => '【镜头一】特写商品，三秒内说出痛点。【镜头二】手部演示，中景。【镜头三】前后对比，引导下单。'],
}
/**
 * Undefined for an id that matches no product; callers handle that, since a product is optional
 * for these tools.
 */
const productOf = (id: string) => goods.find(goods => goods.id === id)

/**
 * The result is a string of JSON with three objects, unlike the plain text of article, because
 * gpt_text is stored as one string. Only the first 16 characters of the input are used.
 */
function titles(about: string): string {
  return JSON.stringify(['后悔没早点知道！', '普通人也能学会：', '一篇讲透，'].map(hook => ({ content: `${hook}${about.slice(0, 16)}` })))
}
/**
 * The input appears only through its first 20 characters, and the middle part is the opening line
 * three times over.
 */
function article(about: string): string {
  const line = `说到${about.slice(0, 20)}，很多人第一反应是贵、麻烦。其实换个思路，日常小物也能带来很大的变化。`
  return `【开头】${line}\n【细节】${line.repeat(3)}\n【结尾】你最想先试哪一种？评论区告诉我。`
}

/**
 * Times are in seconds. The optional product fields are missing for the tool 'attractive', and
 * also when no product was found; product_id is then empty.
 */
interface Written {
  id: number
  owner: number
  source: number
  original_text: string
  gpt_text: string
  created_at: number
  updated_at: number
  product_id: string
  product_title?: string
  product_image?: string
  product_price?: number
}
/**
 * Newest first, which the list handler relies on when it cuts off after 30.
 */
const written = perWorld(() => [] as Written[])

export default {
  'POST /api/creative_assistant/v1/tools/usage_total': takes({ source: text }, call => totalOf(usesOf(call, call.text('source')))),
  'POST /api/creative_assistant/v1/tools/usage': takes({ source: text, operation: 'sharing' }, (call) => {
    const known = usesOf(call, call.text('source'))
    // The bonus is given once for each user and tool: 5 free uses become 6, and sharing again
    // changes nothing.
    if (!known.shared) {
      known.shared = 1
      known.free++
    }
    return totalOf(known)
  }),
  /** Every tool gets the bought uses, even if it was never opened. */
  'POST /api/creative_assistant/v1/tools/exchange_package': takes({ tier: [1, 2] }, (call) => {
    // Tier 1 is 5 uses for 450 coins, tier 2 is 10 uses for 900.
    const [count, point] = [call.number('tier') * 5, call.number('tier') * 450]
    // Checked before anything is moved, so a refused exchange leaves both coins and counts as they
    // were.
    if (balanceOf(call) < point)
      refuse(5814, '金币不足')
    move(coinsOf(call), { type: 2, point, description: `兑换：工具使用次数 ${count} 次`, time: Date.now() })
    // The full count goes to each tool and isn't divided among them. Going through usesOf creates
    // the entries of tools the user hasn't touched yet.
    for (const [tool] of Object.values(writers))
      usesOf(call, tool).packaged += count
    return null
  }),
  'GET /api/creative_assistant/v1/tool_share_config/detail': takes({ tool_key: text }, () => ({ share_title: '', share_card_url: '', share_poster_url: '' })),
  'POST /api/creative_assistant/v1/tools/dialog_extract_generate': takes({ source: int, content: words, 'content_ext?': words, 'product_id?': text }, (call) => {
    const { world, user, text, number } = call
    // Requests give the tool's number here, while the usage requests give its name; this table
    // connects the two. An unknown number is refused before any use is taken.
    const [tool, write] = writers[number('source')] ?? refuse(404, '没有这个工具')
    const known = usesOf(call, tool)
    // Returned before the count or the records change, so a user without uses loses nothing. The
    // body is built by hand to carry this reason code along with the message.
    if (!known.free && !known.packaged)
      return new Response(JSON.stringify({ reason: 'CONTENT_USAGE_LIMIT', message: '今日次数已用完' }), { status: 400, headers: { 'content-type': 'application/json' } })
    // The check above ensures that one of the two is left, so neither falls below zero. With 1
    // free and 5 packaged, the first call leaves 0 and 5, the next 0 and 4.
    known[known.free ? 'free' : 'packaged']--
    const product = productOf(text('product_id'))
    const now = Math.floor(Date.now() / 1000)
    // Records are added but not removed, so the length plus one is a new id. For 'attractive' the
    // spread gets false, which adds no fields.
    const detail: Written = {
      id: written(world).length + 1,
      owner: user.id,
      source: number('source'),
      original_text: text('content'),
      gpt_text: write(text('content')),
      created_at: now,
      updated_at: now,
      product_id: product?.id ?? '',
      // For titles only the product's id is stored.
      ...tool !== 'attractive' && { product_title: product?.title, product_image: product?.cover, product_price: product?.price },
    }
    written(world).unshift(detail)
    return { detail }
  }),
  'GET /api/creative_assistant/v1/tools/dialog_extract_list': takes({ page: int, page_size: int, source: int }, ({ world, user, number }) =>
    ({ list: written(world).filter(({ owner, source }) => owner === user.id && source === number('source')).slice(0, 30) })),
  'POST /api/creative_assistant/v1/tools/dialog_extract_reset': takes({ id, content: words, source: int, 'content_ext?': words, 'product_id?': text }, ({ world, number }) => {
    const detail = written(world).find(({ id }) => id === number('id')) ?? refuse(404, '记录不存在')
    detail.gpt_text = detail.gpt_text.replace(/^|(?<=\[)/, '全新：')
    return { detail }
  }),
  'POST /api/creative_assistant/v1/tools/dialog_extract_update': takes({ id, content: words }, ({ world, number, text }) => {
    const known = written(world).find(({ id }) => id === number('id')) ?? refuse(404, '记录不存在')
    // Overwrites the generated text in the stored record, so the list and the info request show
    // the edited one from then on; original_text keeps the input.
    known.gpt_text = text('content')
    return null
  }),
  'GET /api/creative_assistant/v1/tools/dialog_extract_info': takes({ id }, (call) => {
    const detail = written(call.world).find(({ id }) => id === call.number('id')) ?? refuse(404, '记录不存在')
    // Looked up again by id, as not every record holds the product's details. If there is none,
    // product_info is undefined and so left out of the JSON.
    const product = productOf(detail.product_id)
    // The rate is turned into percent, and the amount stays in the unit of the price: a price of
    // 1990 at a rate of 2000 gives 20 and 398.
    return {
      detail,
      product_info: product && {
        product_id: product.id,
        cover: product.cover,
        title: product.title,
        show_price: product.price,
        order_num_7d: 1280,
        activity_goods_id: product.activityGoodsId,
        commission_rate: product.bestRate / 100,
        commission_amount: Math.round(product.price * product.bestRate / 10_000),
        in_cart: cartOf(call).has(product.activityGoodsId) ? 1 : 0,
        is_sample: 1,
        shop_name: product.shop.name,
        shop_logo: avatarOf(product.shop.name),
        experience_score: 480,
      },
    }
  }),
  'GET /api/creative_assistant/v1/tools/product_info': takes({ product_keyword: words }, ({ text }) => {
    // Searches for a product id anywhere in the keyword, so a pasted link that contains one works
    // as well as the bare id. Without a match the detail is an empty object.
    const product = goods.find(({ id }) => text('product_keyword').includes(id))
    return { detail: product ? { product_id: product.id, title: product.title, image: product.cover, price: product.price } : {} }
  }),
  'POST /api/creative_assistant/v1/tools/video_extract_detail': takes({ id }, () => ({ detail: { dialog: '今天给大家分享一个厨房好物。' } })),
  'POST /api/creative_assistant/v1/tools/get_video_dialog': takes({ video_url: text }, () => ({ dialog: '今天给大家分享一条特别好用的毛巾。' })),
  'GET /zevo/api/sys_dict/get_types_data': takes({ types: text, is_system: 0 }, () => ({ sensitive_word_type: [{ id: 1 }, { id: 2 }] })),
  'POST /zevo/api/tools/v1/sensitive_word/check': takes({ content: words }, ({ text }) =>
    ['最好', '第一', '国家级', 'vx'].filter(word => text('content').includes(word)).map((word, index) => ({ word, type: index % 2 + 1 }))),
} satisfies Answers
