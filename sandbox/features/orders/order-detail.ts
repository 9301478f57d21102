/*
 * Answers the order detail requests of Kuaishou, Douyin, Taobao and WeChat Channels: who or what
 * the orders belong to, and their totals, trends, shares and rankings. A request's orders come
 * from its platform's own function, are cut or slotted by the requested time span, and are then
 * summed by the shared metric helpers. The platforms differ mainly in how they pass the span, in
 * field names and in how values are wrapped, so the small helpers at the top hide those
 * differences. The handlers keep no state: each answer is computed afresh from the world.
 */
import type { Answers, Call } from '../../answers'
import type { Span } from '../../world/analysis'
import type { Order } from '../../world/orders'
import { takes } from '../../answers'
import { avatarOf } from '../../pictures'
import { day, flag, id, int, listOf, text } from '../../takes'
import { adzones } from '../../world/accounts'
import { always, before, changeOf, sharesOf, slotsOf, spanOfDates, spanOfTimes, totalsOver, within } from '../../world/analysis'
import { goods } from '../../world/goods'
import { accountIn, metricsOf, personIn, sortedBy, yuan } from '../../world/metrics'
import { ordersOf, rankBy } from '../../world/sales'
import { upgradableOf } from '../../world/showcases'
import { DAY, midnightOf } from '../../world/time'
import { accountsOf, isValid } from '../people/accounts'
import { douyinOrders } from './douyin-orders'
import { accountRecord, kuaishouOrders } from './kuaishou-orders'
import { adzoneOf, productOf, taobaoFilter, taobaoMetrics, taobaoOrders } from './taobao-orders'
import { weixinOrders } from './weixin-orders'

/**
 * Platform codes, matched by position: a name moved without its number would select another
 * platform's accounts and orders.
 */
const [KUAISHOU, DOUYIN, TAOBAO, WEIXIN] = [1, 8, 9, 10] as const
/**
 * A day has 1440 minutes, so this is in the same unit as `DAY`.
 */
const MINUTE = DAY / 1440

/**
 * Requests name a step by its place in this list, counted from 1: 1 is 15 minutes, 3 is an hour, 6
 * is six hours. Step 0 finds no entry, so `slotsOf` is then called as if without a step. The order
 * must match the granularity names in the Taobao `trend_list`.
 */
const steps = [15, 30, 60, 120, 180, 360].map(minutes => minutes * MINUTE)
/** A single day is divided into the requested steps, up to now. */
const slots = (orders: Order[], [start, end]: Span, step: number) => slotsOf(orders, [start, Math.min(end, Date.now())], steps[step - 1])

/**
 * One metric by its name. Refunded orders are dropped before the metrics are computed when
 * `isValid` is set; here that is a flag and hides the imported function of the same name. An empty
 * field means `order_sales`, and an unknown one gives 0 instead of leaving the value out.
 */
const valueOf = (orders: Order[], field: string, isValid: boolean) =>
  (metricsOf(isValid ? orders.filter(order => order.status !== 'refunded') : orders) as Record<string, unknown>)[field || 'order_sales'] ?? 0

/**
 * Adds the amount a second time as `order_sales`; `amount` itself stays in each share.
 */
function shares(orders: Order[], kind: 'source' | 'category') {
  const { total, list } = sharesOf(orders, kind)
  return { total, list: list.map(share => ({ ...share, order_sales: share.amount })) }
}

// --- Whom they are of -------------------------------------------------------------------------

const goodsWith = (id: string) => goods.find(product => product.id === id)
/**
 * Accepts a shop's id or its name. The shop is reached through its products, so one without any
 * product in `goods` isn't found.
 */
const shopWith = (id: string) => goods.find(({ shop }) => String(shop.id) === id || shop.name === id)?.shop
/**
 * Counts different products, not orders. The set compares objects, so this relies on orders of one
 * product sharing the same `goods` object.
 */
const soldOf = (orders: Order[]) => new Set(orders.map(order => order.goods)).size
/**
 * How many accounts on one platform this person operates; accounts on other platforms don't count.
 */
const accountCount = (call: Call, platform: number, id: number) => call.world.accounts.filter(account => account.platform === platform && account.operator === id).length

/**
 * Orders already cut to the requested span, for shares and rankings. Overviews and trends take the
 * uncut orders and pass the span along separately.
 */
const kuaishouOf = (call: Call) => within(kuaishouOrders(call), spanOfTimes(call, 1000))
/**
 * The second argument differs by platform: 1 for WeChat Channels, 1000 for Kuaishou. The overview
 * and trend handlers below must pass the same number as these helpers, or their spans would
 * disagree with the shares.
 */
const weixinOf = (call: Call) => within(weixinOrders(call), spanOfTimes(call, 1))
const douyinOf = (call: Call) => within(douyinOrders(call), spanOfDates(call))

/**
 * Groups the orders by key, computes the metrics of each group, then sorts and pages. `describe`
 * therefore runs just for the rows of the requested page.
 */
function douyinRanks<Key>(call: Call, keyOf: (order: Order) => Key, describe: (key: Key) => object) {
  const rows = rankBy(douyinOf(call), keyOf).map(({ key, orders }) => ({ key, ...metricsOf(orders) }))
  const page = call.page(sortedBy(rows, call.text('order_key') || 'order_sales'))
  // Wrapping comes after sorting, since `sortedBy` needs the plain metrics. A metric such as
  // `order_cnt: 3` becomes `order_cnt: { value: '3' }`. The key is taken out first so that it
  // isn't listed as a metric.
  return { data: { ...page, list: page.list.map(({ key, ...metrics }) =>
    ({ ...describe(key), order: Object.fromEntries(Object.entries(metrics).map(([name, value]) => [name, { value: String(value) }])) })) } }
}

/**
 * The span stands in the first filter record, so the filter list must not be empty.
 */
const taobaoSpan = (call: Call) => spanOfDates(call.records('filter')[0]!)
/**
 * Read as text even where the id is a number, which is why `cumulative` turns the order's id into
 * a string before comparing.
 */
const taobaoId = ({ text }: Call) => text('id')

/** Of all time. */
const cumulative = (idOf: (order: Order) => string | number) => (call: Call) => {
  // Starts from `ordersOf` and not from `taobaoOrders`, so it picks the platform itself and
  // applies no date span. The hesitation time is taken out to be returned under its `avg_` name.
  const { hesitation_seconds, ...metrics } = taobaoMetrics(ordersOf(call).filter(order => order.platform === TAOBAO && String(idOf(order)) === taobaoId(call)))
  return { ...metrics, avg_hesitation_seconds: hesitation_seconds }
}

// --- What they take --------------------------------------------------------------------------
const kuaishouSubject = { account_id: text, user_id: text, product_id: text, shop_id: text, detail_type: ['', 1, 2, 3, 4] }
/** The same parameters for POST requests, which leave out empty ones. */
const kuaishouChart = { 'account_id?': text, 'user_id?': text, 'product_id?': text, 'shop_id?': text, 'detail_type?': [1, 2, 3, 4], time_type: 'pay_time', time: listOf(int) }
/**
 * An empty `detail_type` is accepted here because these parameters are sent even when they have no
 * value.
 */
const weixinSubject = { account_id: text, user_id: text, spu_id: text, shop_id: text, detail_type: ['', 1, 2, 3, 4] }
/**
 * Charts take lists of accounts and users, whereas the subject above takes one of each.
 */
const weixinChart = { account_ids: listOf(text), user_ids: listOf(text), spu_id: text, shop_id: text, detail_type: ['', 1, 2, 3, 4], time_type: 'order_create_time', time: listOf(int) }
/**
 * Names ending in `?` may be left out of the request; `type` and `join_field` may not.
 */
const douyinSubject = { type: 'jx', join_field: text, 'goods_id?': text, 'account_id?': text, 'shop_id?': text, 'user_id?': text, 'shop_name?': text, 'adzone_id?': text, 'group_id?': text }
const douyinChart = { ...douyinSubject, start_date: ['', day], end_date: ['', day] }
/**
 * Sorting is descending only; the column comes from `order_key`, with `order_sales` used when that
 * is empty.
 */
const douyinRanking = { ...douyinChart, page: int, paginate: int, order_key: text, order_value: 'desc' }

export default {
  // --- Kuaishou

  'GET /api/kuaishou_order/v1/order_detail/get_info': takes(kuaishouSubject, (call) => {
    const { text, number, world } = call
    // The lookups are independent of one another. A part that isn't found is `undefined` and so
    // drops out of the JSON, which leaves the parts that belong to the requested subject.
    const product = goodsWith(text('product_id'))
    const shop = shopWith(text('shop_id'))
    const person = personIn(world)(number('user_id'))
    // `account_info` depends on a nonzero `account_id` alone, not on a lookup made here;
    // `accountRecord` is asked in any case. `order_product_num` counts products over the orders
    // without cutting them to a span.
    return {
      product_info: product && { product_id: product.id, product_title: product.title, product_img: product.cover, product_price: yuan(product.price), shop_name: product.shop.name, is_cooperate: true, activity_id: product.activityGoodsId, pre_activity_id: 0 },
      account_info: number('account_id') ? { ...accountRecord(call, number('account_id')), account_company_id: number('account_id') } : undefined,
      shop_info: shop && { shop_id: shop.id, shop_name: shop.name, shop_image: `/images/shop/${shop.id}.png`, order_product_num: soldOf(kuaishouOrders(call)) },
      user_info: person && { user_id: person.id, user_nick_name: person.nickname, user_avatar_url: avatarOf(person.nickname), own_account_num: accountCount(call, KUAISHOU, person.id), is_delete: person.is_delete ? 1 : 0 },
    }
  }),
  'GET /api/kuaishou_account/v1/account/check_account_auth_status': takes({ account_id: id }, ({ world, number }) => {
    const account = accountIn(world)(number('account_id'))
    // An unknown account is no exception: it must exist and be invalid.
    return { is_exception: !!account && !isValid(account) }
  }),
  'GET /api/kuaishou_order/v1/order_detail/get_info_stat': takes(kuaishouSubject, call => metricsOf(kuaishouOrders(call))),
  'POST /api/kuaishou_order/v1/order_detail/get_overview': takes({ ...kuaishouChart, fast_month: flag }, call => totalsOver(kuaishouOrders(call), spanOfTimes(call, 1000))),
  'POST /api/kuaishou_order/v1/order_detail/get_trend': takes({ ...kuaishouChart, fields: text, time_scale: int, is_valid: [0, 1] }, call => ({
    list: slots(kuaishouOrders(call), spanOfTimes(call, 1000), call.number('time_scale'))
      .map(({ time, orders }) => ({ time, value: valueOf(orders, call.text('fields'), call.number('is_valid') === 1) })),
  })),
  'POST /api/kuaishou_order/v1/order_detail/get_quota_profile': takes({ ...kuaishouChart, type: ['1', '2'] }, call => shares(kuaishouOf(call), call.text('type') === '2' ? 'category' : 'source')),

  // --- Douyin

  'GET /zevo/api/v1/order_detail/info': takes(douyinSubject, (call) => {
    const { text, number, world } = call
    const product = goodsWith(text('goods_id'))
    const account = accountIn(world)(number('account_id'))
    const shop = shopWith(text('shop_id'))
    const person = personIn(world)(number('user_id'))
    // Groups form a tree through `parent`. A parent of 0 marks a top group, for which
    // `exist_parent_group` is false.
    const group = world.groups.find(({ id }) => id === number('group_id'))
    // In seconds, unlike `Date.now()`. The fee period starts at midnight five days ago and lasts
    // 30 days, so it includes the present whenever it is asked for. Accounts of level 3 and below
    // get 0 for both ends.
    const feeStart = midnightOf(Date.now() - 5 * DAY) / 1000
    // Some values are derived: a level 4 account gets a service fee rate of 4 * 50 + 100 = 300,
    // and a shop score of 480 is shown as '4.8' with experience level 1, which takes more than
    // 470.
    return { info: {
      goods: product && { product_id: product.id, activity_goods_id: product.activityGoodsId, title: product.title, cover: product.cover, shop_name: product.shop.name, price: yuan(product.price), has_douin_goods_tag: 1, is_cooperate: true, estimate_rebate: product.coins },
      account: account && {
        account_id: account.id,
        author_id: account.uid,
        account_restricted: 0,
        avatar_url: avatarOf(account.nickname),
        remark: account.remark,
        nick_name: account.nickname,
        level: account.level,
        is_delete: 0,
        expires_status: isValid(account) ? 0 : 1,
        follower_count: account.followers,
        operate_nickname: personIn(world)(account.operator)?.nickname,
        official_service_fee_rate: account.level * 50 + 100,
        official_service_fee_period_start_at: account.level > 3 ? feeStart : 0,
        official_service_fee_period_end_at: account.level > 3 ? feeStart + 30 * DAY / 1000 : 0,
      },
      shop: shop && { shop_name: shop.name, shop_logo: `/images/shop/${shop.id}.png`, experience_score: (shop.score / 100).toFixed(1), experience_level: shop.score > 470 ? 1 : 0, prodct_num: soldOf(douyinOrders(call)) },
      user: person && { nickname: person.nickname, avatar_url: avatarOf(person.nickname), account_num: accountCount(call, DOUYIN, person.id), is_delete: person.is_delete ? 1 : 0 },
      group: group && { name: group.name, father_name: world.groups.find(({ id }) => id === group.parent)?.name, exist_parent_group: group.parent > 0 },
    } }
  }),
  'GET /zevo/api/v1/order_detail/total_performance': takes(douyinSubject, call => ({ performance: metricsOf(douyinOrders(call)) })),
  // In the demo every order belongs to a group, so `is_no_group` finds none.
  'GET /zevo/api/v1/order_detail/get_order_total': takes({ ...douyinChart, 'fast_month?': flag, 'is_no_group?': true }, call => totalsOver(call.text('is_no_group') === 'true' ? [] : douyinOrders(call), spanOfDates(call))),
  'GET /zevo/api/v1/order_detail/get_trend_list': takes({ ...douyinChart, 'is_valid?': [1, 2], 'field?': text, interval_idx: int }, (call) => {
    // Without an interval the step is 3, an hour. Both lists come from the same slots, so their
    // times line up.
    const found = slots(douyinOrders(call), spanOfDates(call), call.number('interval_idx') || 3)
    // `is_valid` affects `trend` alone; the metrics in `detail` are computed with refunded orders
    // included.
    return {
      trend: found.map(({ time, orders }) => ({ time, value: valueOf(orders, call.text('field'), call.number('is_valid') === 1) })),
      detail: found.map(({ time, orders }) => ({ time, ...metricsOf(orders) })),
    }
  }),
  'GET /zevo/api/v1/order_detail/get_media_sales_ratio': takes(douyinChart, call => shares(douyinOf(call), 'source')),
  'GET /zevo/api/v1/order_detail/get_category_sales_ratio': takes(douyinChart, call => shares(douyinOf(call), 'category')),
  'GET /zevo/api/v1/order_detail/get_goods_ranks': takes(douyinRanking, call => douyinRanks(call, order => order.goods, ({ id, title, cover }) => ({ product_id: id, title, cover }))),
  'GET /zevo/api/v1/order_detail/get_account_ranks': takes(douyinRanking, call => douyinRanks(call, order => order.account, (id) => {
    // Orders can name an account that the world doesn't hold. Its row stays in the ranking, marked
    // as deleted and without a nickname.
    const account = accountIn(call.world)(id)
    return { account_id: id, nickname: account?.nickname, avatar_url: account && avatarOf(account.nickname), is_delete: account ? 0 : 1 }
  })),
  'GET /zevo/api/v1/order_detail/get_user_ranks': takes(douyinRanking, call => douyinRanks(call, order => order.user, (id) => {
    // The flag comes from the person's own record here, because people marked as deleted can still
    // be looked up.
    const person = personIn(call.world)(id)
    return { user_id: id, nickname: person?.nickname, avatar_url: '', is_delete: person?.is_delete ? 1 : 0 }
  })),
  'POST /api/store/v1/store/get_replace_product': takes({ product_id: listOf(id) }, (call) => {
    // Unknown ids fall away through the empty array. Of the rest, a product stays if at least one
    // of the caller's Douyin accounts can upgrade it. `includes` compares objects, so `goods` and
    // `upgradableOf` must deal in the same ones.
    const found = call.list('product_id').flatMap(id => goodsWith(id) ?? []).filter(product => accountsOf(call, DOUYIN).some(account => upgradableOf(call.world, account).includes(product)))
    // Builds a map from product id to rate. Both maps are made from `found`, so they have the same
    // keys.
    const rates = (rateOf: (product: typeof found[number]) => number) => Object.fromEntries(found.map(product => [product.id, rateOf(product)]))
    // The rebate is that of the first product found, and is left out when none is.
    return { data: rates(({ bestRate }) => bestRate), store_cos_ratio: rates(({ rate }) => rate), commission_info: { estimate_rebate: found[0]?.coins } }
  }),

  // --- Taobao: money in cents

  'POST /api/taobao_talent_saas/v1/product/info': takes({ id: text }, (call) => {
    const product = goodsWith(taobaoId(call))
    // `productOf` reads the product from an order's `goods`, so the product is wrapped to look
    // like one.
    return { product_info: product && productOf({ goods: product }) }
  }),
  'POST /api/taobao_talent_saas/v1/adzone/info': takes({ id: int }, call => ({ adzone_info: adzoneOf(call, call.number('id')) })),
  'POST /api/taobao_talent_saas/v1/shop/info': takes({ id: text }, call => ({ shop_info: { shop_name: taobaoId(call) } })),
  'POST /api/taobao_talent_saas/v1/operator/info': takes({ id: int }, (call) => {
    const person = personIn(call.world)(call.number('id'))
    // Ids of the Taobao accounts this person operates. `account_count` below then counts the
    // adzones of these accounts, so one account with three adzones counts as 3.
    const own = call.world.accounts.filter(account => account.platform === TAOBAO && account.operator === person?.id).map(({ id }) => id)
    return { operator_info: person && {
      owner_id: person.id,
      owner_name: person.nickname,
      avatar_url: avatarOf(person.nickname),
      account_count: adzones.filter(({ account }) => own.includes(account)).length,
      is_delete: person.is_delete ? 1 : 0,
    } }
  }),
  'POST /api/taobao_talent_saas/v1/team/info': takes({ id: int }, () => ({})),
  'POST /api/taobao_talent_saas/v1/product/cumulative_metrics': takes({ id: text }, cumulative(({ goods }) => goods.id)),
  'POST /api/taobao_talent_saas/v1/adzone/cumulative_metrics': takes({ id: int }, cumulative(({ adzone }) => adzone)),
  'POST /api/taobao_talent_saas/v1/shop/cumulative_metrics': takes({ id: text }, cumulative(({ goods }) => goods.shop.name)),
  'POST /api/taobao_talent_saas/v1/operator/cumulative_metrics': takes({ id: int }, cumulative(({ user }) => user)),
  'POST /api/taobao_talent_saas/v1/team/cumulative_metrics': takes({ id: int }, () => ({})),
  'POST /api/taobao_talent_saas/v1/order/summary': takes({ filter: taobaoFilter, with_compared: true }, (call) => {
    const span = taobaoSpan(call)
    const orders = taobaoOrders(call)
    // Both periods are cut from the same filtered orders, so they differ in time alone.
    const now = taobaoMetrics(within(orders, span))
    // Compared by identity: an unlimited span has to be the `always` object itself. It has no
    // period before it, so the answer then has no `compared`.
    if (span === always)
      return now
    const earlier: Record<string, number> = taobaoMetrics(within(orders, before(span)))
    // Compares metric by metric, pairing each with the earlier value of the same name.
    return { ...now, compared: Object.fromEntries(Object.entries(now).map(([key, value]) => {
      const { ratio, trend } = changeOf(value, earlier[key])
      // `ratio` is text that starts with a percentage: 12.5 becomes 1250 basis points. Text
      // without a leading number counts as 0, and a trend other than 1 or 2 is flat.
      return [key, { ratio_bps: Math.round((Number.parseFloat(ratio) || 0) * 100), trend: { 1: 'up', 2: 'down' }[trend] ?? 'flat' }]
    })) }
  }),
  'POST /api/taobao_talent_saas/v1/order/trend_list': takes({ filter: taobaoFilter, metrics: listOf(text), granularity: text }, (call) => {
    // Translates the name into a step counted from 1, as `slots` expects: 'hour' is at index 2 and
    // gives 3, which is 60 minutes. An unknown name gives 0, hence no step.
    const step = ['15min', '30min', 'hour', '2hour', '3hour', '6hour'].indexOf(call.text('granularity')) + 1
    return { list: slots(taobaoOrders(call), taobaoSpan(call), step).map(({ time, orders }) => ({ date: time, values: taobaoMetrics(orders) })) }
  }),
  'POST /api/taobao_talent_saas/v1/order/ratio': takes({ filter: taobaoFilter, dimension: 'category', metric: 'order_sales', top_n: 5 }, (call) => {
    const orders = within(taobaoOrders(call), taobaoSpan(call))
    // The total covers all categories, while the list is cut to the top ones, so the listed ratios
    // can add up to less than 10,000.
    const total = orders.reduce((sum, order) => sum + order.amount, 0)
    // An amount of 20,000 in a total of 80,000 gives 2500 basis points. Without orders the list is
    // empty, so nothing is divided by zero.
    return { total, list: rankBy(orders, order => order.goods.category.name).slice(0, call.number('top_n') || 5).map(({ key, all }) =>
      ({ name: key, value: all.amount, ratio_bps: Math.round(all.amount / total * 10_000) })) }
  }),

  // --- WeChat Channels

  'GET /api/weixin_talent_saas/v1/order/get_info': takes(weixinSubject, (call) => {
    const { text, number, world } = call
    const product = goodsWith(text('spu_id'))
    // Unlike the Kuaishou answer, `account_info` needs the account to be found in the world.
    const account = accountIn(world)(number('account_id'))
    const person = personIn(world)(number('user_id'))
    const shop = shopWith(text('shop_id'))
    // The account's id goes out twice, as text in `account_id` and as a number in
    // `account_company_id`. `auth_status` is 1 for a valid account and 2 otherwise.
    return {
      product_info: product && { spu_id: product.id, title: product.title, thumb_img: product.cover, shop_name: product.shop.name },
      account_info: account && {
        account_id: String(account.id),
        account_company_id: account.id,
        head_img: avatarOf(account.nickname),
        remark: account.remark,
        nick_name: account.nickname,
        user_nick_name: personIn(world)(account.operator)?.nickname,
        auth_status: isValid(account) ? 1 : 2,
        is_delete: 0,
      },
      user_info: person && { user_id: person.id, user_nick_name: person.nickname, user_avatar_url: avatarOf(person.nickname), bind_account_num: accountCount(call, WEIXIN, person.id), is_delete: person.is_delete ? 1 : 0 },
      shop_info: shop && { shop_id: shop.id, shop_name: shop.name, shop_image: '', order_product_num: soldOf(weixinOrders(call)) },
    }
  }),
  'GET /api/weixin_talent_saas/v1/order/get_info_stat': takes(weixinSubject, call => metricsOf(weixinOrders(call))),
  'POST /api/weixin_talent_saas/v1/order/get_detail_overview': takes({ ...weixinChart, fast_month: flag }, call => totalsOver(weixinOrders(call), spanOfTimes(call, 1))),
  'POST /api/weixin_talent_saas/v1/order/get_trend': takes({ ...weixinChart, is_valid: [0, 1], field: text, time_scale: int }, call => ({
    list: slots(weixinOrders(call), spanOfTimes(call, 1), call.number('time_scale'))
      .map(({ time, orders }) => ({ time, value: valueOf(orders, call.text('field'), call.number('is_valid') === 1) })),
  })),
  'POST /api/weixin_talent_saas/v1/order/get_quota_profile': takes({ ...weixinChart, type: [1, 2] }, call => shares(weixinOf(call), call.number('type') === 2 ? 'category' : 'source')),
} satisfies Answers
