/*
 * Makes up advertising campaigns for a share of the goods when the module loads, then serves them
 * as lists, details and a block for product pages. Campaign terms are shared by all worlds, while
 * applications are kept per world: submitting puts new ones in front, and the application list
 * joins them to their campaign and account. Dates are worked out from the clock at the time of the
 * call, so a campaign keeps its status however long the process runs. Product data comes from
 * `goodsRecord`, with its commission amount renamed to `cos_fee` for campaigns.
 */
import type { Answers, Call } from '../../answers'
import type { Goods } from '../../world/goods'
import { open, refuse, takes } from '../../answers'
import { avatarOf } from '../../pictures'
import { id, int, listOf, text, words } from '../../takes'
import { goods } from '../../world/goods'
import { goodsRecord } from '../../world/goods-record'
import { materialOf } from '../../world/materials'
import { randomOf } from '../../world/random'
import { DAY } from '../../world/time'
import { perWorld } from '../../world/world'
import { values } from '../goods/goods-home-douyin'
import { accountsOf, isValid } from '../people/accounts'

/** Merchants pay for advertising videos about their goods. */
const bids = ['is_standard_bid', 'is_standard_order_bid', 'is_low_bid']
/**
 * These codes go out to the client as `status` and are also what its `status` filter is compared
 * with.
 */
const COMING = 5
const RUNNING = 10
const OVER = 100
const contents = ['original', 'img', 'ai', 'mix']
/**
 * The index counts the chosen goods, not all goods, so ids run from 9001 without gaps. Of nine
 * campaigns in a row, the eighth is still to come and the ninth is over: index 7 gives 9008 as
 * COMING, index 8 gives 9009 as OVER. A product has at most one campaign, which the lookups by
 * product rely on. The highest price is either the lowest one or ten times it.
 */
const campaigns = goods.filter(({ id }) => randomOf(`campaign ${id}`).chance(0.2)).map((product, index) => {
  const random = randomOf(`campaign ${product.id} terms`)
  const least = random.between(5, 50) * 100
  return {
    product,
    status: index % 9 === 7 ? COMING : index % 9 === 8 ? OVER : RUNNING,
    bid: random.pick(bids),
    content: random.pick(contents),
    id: 9001 + index,
    in_type: random.pick(['视频挂车', '图文挂车', '直播讲解']),
    min_campaign_price: least,
    max_campaign_price: random.chance(0.5) ? least : least * 10,
    isEndless: random.chance(0.3),
    daysLeft: random.between(1, 20),
    is_sample: product.price < 5000 ? 1 : 0,
  }
})
type Campaign = typeof campaigns[number]

/** The first and last day, and the days until the campaign begins or ends. */
function timesOf({ status, isEndless, daysLeft }: Campaign) {
  // Zeros stand for no dates. An endless campaign that is still to come or already over gets dates
  // like the others.
  if (isEndless && status === RUNNING)
    return { start_time: 0, end_time: 0, start_end_days: 0, finish_end_days: 0 }
  // Offsets in days from now: a coming campaign starts in 3 days and ends in 33, a running one
  // began 30 days ago and ends in `daysLeft`, and one that is over ended yesterday.
  const [begins, ends] = status === COMING ? [3, 33] : [-30, status === RUNNING ? daysLeft : -1]
  const secondsIn = (days: number) => Math.floor((Date.now() + days * DAY) / 1000)
  // A start in the past counts as 0 days away, so `start_end_days` is 3 for a coming campaign and
  // 0 otherwise.
  return { start_time: secondsIn(begins), end_time: secondsIn(ends), start_end_days: Math.max(begins, 0), finish_end_days: status === RUNNING ? daysLeft : 0 }
}

/** A product's running campaign, as its detail page shows it. */
export function campaignOf(product: Goods) {
  // Goods are compared by identity, so the caller must pass the object from `goods`, not a copy.
  // Coming and finished campaigns count as none and give null.
  const found = campaigns.find(campaign => campaign.product === product && campaign.status === RUNNING)
  if (!found)
    return null
  const { id, in_type, min_campaign_price, max_campaign_price } = found
  return { id, in_type, min_campaign_price, max_campaign_price, end_time: timesOf(found).end_time }
}

/**
 * The price doubles as the tier's id, so two tiers of one task differ in id as long as their
 * prices differ.
 */
const tierOf = (price: number) => ({
  id: price,
  price,
  influencer_requirements: 'one',
  user_level: 3,
  sales_30d: 20_000,
  gmv_30d: 5_000_000,
  video_condition: { type: 'all', condition: [{ type: 'order_count', days: 7, value: 3 }, { type: 'gmv', days: 7, value: 500_000 }] },
})
function detailOf(id: number) {
  // What follows takes `found` apart at once, so it relies on `refuse` not returning.
  const found = campaigns.find(campaign => campaign.id === id) ?? refuse(5606, '活动已下线')
  // The fields named here are kept out of `campaign`, as the answer spreads it whole. Those that
  // belong in the answer are added again below, some in another form.
  const { product, content, bid, min_campaign_price, max_campaign_price, isEndless, daysLeft, ...campaign } = found
  const { commission_amount: cos_fee, ...record } = goodsRecord(product)
  // The bid decides the tasks: a standard bid offers types 1 and 2, a standard order bid type 2, a
  // low bid types 3 and 4. Types above 2 also carry the end of the commission effect and the low
  // activity's goods id. The set of prices below drops a repeat, so 500 and 500 make one tier, 500
  // and 5000 make two.
  const types = bid === 'is_standard_bid' ? [1, 2] : bid === 'is_standard_order_bid' ? [2] : [3, 4]
  return {
    ...campaign,
    ...timesOf(found),
    min_campaign_price,
    low_commission_rate: bid === 'is_low_bid' ? Math.round(product.bestRate / 2) : 0,
    product_info: { ...record, cos_fee },
    shop_name: product.shop.name,
    experience_score: product.shop.score,
    experience_level: 1,
    works_type: ['qc', 'sxt'],
    content_types: [content],
    campaign_content: '突出产品卖点，前3秒露出包装',
    tasks: types.map(task_type => ({
      task_type,
      task_detail: [...new Set([min_campaign_price, max_campaign_price])].map(tierOf),
      manual_stop_criteria: '投产比低于1',
      retry_criteria: '投产比高于2',
      remarks: '每个账号仅可参与一次',
      ...task_type > 2 && { commission_effect_end_time: 1_900_000_000, low_activity_goods_id: product.activityGoodsId },
    })),
  }
}

/**
 * `campaign` and `account` hold ids. The account's is its own `id`, not the `uid` that clients
 * send as `author_ids`.
 */
interface Application { id: number, campaign: number, account: number, status: number }
/**
 * Each world starts with one application in each of four statuses, for the first four campaigns,
 * so at least four campaigns must exist.
 */
const applications = perWorld(() => [1, 10, 9, 99].map((status, index): Application => ({ id: index + 1, campaign: campaigns[index]!.id, account: 70_001, status })))

/**
 * Pallet products show three neighbouring labels starting at place 0 to 3, so six labels are just
 * enough for a full set. Index 5 starts at place 1.
 */
const labels = ['高复购', '应季', '低退货', '好评多', '新品', '爆款返场']

// --- What they take --------------------------------------------------------------------------
/** Several kinds of videos are asked for as `content_types[0]`, `content_types[1]` … */
const contentTypes = Object.fromEntries([0, 1, 2, 3, 4].map(place => [`content_types[${place}]?`, text]))

/**
 * An account's status for a campaign is settled by the first case that fits: 99 when it isn't
 * valid, 2 when it has applied, 3 when its level is below 3, otherwise 1. A valid account of level
 * 2 that has applied therefore gets 2, not 3.
 */
export default {
  'GET /zevo/v1/campaign/list': takes({ page: int, paginate: int, page_method: 1, 'status?': int, 'sort_by?': text, 'category_id?': id, 'is_sample?': 1, 'can_apply?': 1, 'is_standard_bid?': [0, 1], 'is_standard_order_bid?': [0, 1], 'is_low_bid?': [0, 1], ...contentTypes }, open((call) => {
    const wanted = contents.filter((_, index) => call.text(`content_types[${index}]`)).map((_, index) => call.text(`content_types[${index}]`))
    // The first flag that isn't 0 wins, even if several are set; with none set, campaigns of any
    // bid pass.
    const bid = bids.find(name => call.number(name))
    // An unknown or absent `sort_by` falls back to the campaign's highest price. The lookup can't
    // come up empty, because the goods being sorted are taken from campaigns themselves. Either
    // way the largest value comes first.
    const valueOf = values[call.text('sort_by')] ?? ((product: Goods) => campaigns.find(campaign => campaign.product === product)!.max_campaign_price)
    // A filter that is 0 or absent lets everything through. Filtering makes a new array, so the
    // sort leaves the shared order of `campaigns` alone.
    return call.page(campaigns
      .filter(({ product, status, bid: own, content, is_sample }) => (!call.number('status') || call.number('status') === status) && (!bid || own === bid) && (!wanted.length || wanted.includes(content))
        && (!call.number('is_sample') || is_sample) && (!call.number('can_apply') || status === RUNNING)
        && (!call.number('category_id') || product.category.id === call.number('category_id')))
      .sort((a, b) => valueOf(b.product) - valueOf(a.product))
      .map((found) => {
        const { product, bid, content, isEndless, daysLeft, ...campaign } = found
        const { commission_amount: cos_fee, ...record } = goodsRecord(product)
        return { ...campaign, ...timesOf(found), low_commission_rate: bid === 'is_low_bid' ? Math.round(product.bestRate / 2) : 0, product: { ...record, cos_fee } }
      }))
  })),
  'GET /zevo/v1/campaign/detail': takes({ campaign_id: id }, open(({ number }) => detailOf(number('campaign_id')))),
  'GET /zevo/v1/campaign/douyin_account': takes({ campaign_id: id, keywords: words }, call => accountsOf(call, 8).filter(({ nickname }) => nickname.includes(call.text('keywords'))).map(account => ({
    author_id: account.uid,
    site_info_id: account.id,
    nick_name: account.nickname,
    avatar_url: avatarOf(account.nickname),
    level: account.level,
    follower_count: account.followers,
    status: !isValid(account) ? 99 : applications(call.world).some(one => one.account === account.id && one.campaign === call.number('campaign_id')) ? 2 : account.level < 3 ? 3 : 1,
  }))),
  'POST /zevo/v1/campaign/applications/submit': takes({ campaign_id: id, author_ids: listOf(id), push_admin_id: text }, ({ world, list, number }: Call) => {
    // Going through the world's accounts skips unknown uids and counts a repeated one once, so
    // `ok` can be smaller than the number of ids sent.
    const chosen = world.accounts.filter(({ uid }) => list('author_ids').includes(uid))
    // Adding the index keeps ids apart within one batch, which shares nearly the same clock time.
    applications(world).unshift(...chosen.map(({ id }, index) => ({ id: Date.now() + index, campaign: number('campaign_id'), account: id, status: 1 })))
    return { ok: chosen.length, field: 0 }
  }),
  'GET /zevo/v1/campaign/applications/list': takes({ application_status: int, page: int }, ({ world, number, page }) => page(applications(world).filter(({ status }) => status === number('application_status')).map((application) => {
    // `product_info` is taken out because the answer carries it beside the campaign, as `product`.
    const { product_info: product, ...campaign } = detailOf(application.campaign)
    const account = world.accounts.find(({ id }) => id === application.account)!
    // Follower counts from 10,000 up are shortened to one decimal: 9,999 stays "9999" and 12,345
    // becomes "1.2w".
    return {
      id: application.id,
      application_status: application.status,
      review_fail_reason: '画面模糊',
      ad_result: '/images/banner/ad-proof.png',
      author_id: account.uid,
      author: { avatar: avatarOf(account.nickname), level: account.level, nickname: account.nickname, format_follower_count: account.followers < 10_000 ? String(account.followers) : `${(account.followers / 10_000).toFixed(1)}w` },
      site_info: { id: account.id, douyin_coop_code: application.id % 2 ? '' : '12345678901' },
      product,
      in_type: campaign.in_type,
      finish_end_days: campaign.finish_end_days,
      campaign: { ...campaign, commission_rate: product.commission_rate },
    }
  }))),
  'GET /api/douyin_product/v1/pallet/get_pallet_banner': takes({ id: 1 }, open(() => ({ mobile_banner: '/images/banner/pallet.png' }))),
  'GET /api/douyin_product/v1/pallet/list_pallet_product': takes({ key_word: words }, open(({ text }) => ({
    list: goods.filter(({ title, id }) => title.includes(text('key_word')) || id === text('key_word')).slice(0, 120).map((product, index) => ({
      ...goodsRecord(product),
      show_price: product.price,
      order_trend: Array.from({ length: 30 }, (_, day) => {
        // Day 0 is today and later entries go back 24 hours each, so the trend runs from newest to
        // oldest. Order numbers are keyed by the distance from today, not by the date.
        const date = new Date(Date.now() - day * 86_400_000)
        return { date: `${String(date.getMonth() + 1).padStart(2, '0')}/${String(date.getDate()).padStart(2, '0')}`, order_num: randomOf(`${product.id} ${day}`).between(5, 90) }
      }),
      labels: labels.slice(index % 4, index % 4 + 3),
      reason: '近7日转化率高，素材充足',
      influencer: `${product.category.name}类达人`,
      flow_support_id: campaigns.find(campaign => campaign.product === product)?.id ?? '',
      free_content_id: materialOf(product) || '',
    })),
  }))),
} satisfies Answers
