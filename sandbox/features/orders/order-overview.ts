/*
 * Answers the overview requests for Kuaishou, Douyin and WeChat Channels orders, and composes the
 * Douyin analysis of the last week or month. Each request starts from its platform's orders and
 * the requested span. Trends go through `courseOf`, shares through `sharesOf`, and rankings
 * through `ranks`, which groups, describes and sorts the rows. The analysis picks its own periods
 * relative to today's midnight and derives its sums, shares and best lists from one set of orders,
 * so the parts agree with each other. No state is kept between requests.
 */
import type { Answers, Call } from '../../answers'
import type { Span } from '../../world/analysis'
import type { Order } from '../../world/orders'
import { takes } from '../../answers'
import { avatarOf } from '../../pictures'
import { day, int, listOf, text } from '../../takes'
import { sharesOf, slotsOf, spanOfDates, spanOfTimes, within } from '../../world/analysis'
import { accountIn, metricsOf, percent, sortedBy, yuan } from '../../world/metrics'
import { rankBy, totalsOf } from '../../world/sales'
import { DAY, midnightOf } from '../../world/time'
import { douyinOrders } from './douyin-orders'
import { accountRecord, kuaishouOrders } from './kuaishou-orders'
import { weixinOrders } from './weixin-orders'

/**
 * Orders within the requested span, used for shares and rankings. Trends don't use these helpers:
 * they give `courseOf` the uncut orders and the span, and `slotsOf` assigns the orders to days.
 */
const kuaishouOf = (call: Call) => within(kuaishouOrders(call), spanOfTimes(call, 1000))
const douyinOf = (call: Call) => within(douyinOrders(call), spanOfDates(call))
/**
 * The number passed with the times is 1 here and 1000 for Kuaishou; the trend handlers below must
 * use the same one for their platform.
 */
const weixinOf = (call: Call) => within(weixinOrders(call), spanOfTimes(call, 1))

/** Days without their year. */
const courseOf = (orders: Order[], span: Span, field: string) => slotsOf(orders, span).map(({ time, orders }) =>
  ({ label: time.replace(/^\d{4}-/, ''), value: (metricsOf(orders) as Record<string, unknown>)[field] ?? 0 }))

/**
 * Type 2 asks for categories; any other value falls back to sources.
 */
const kindOf = (call: Call) => call.number('type') === 2 ? 'category' : 'source'
/**
 * Shares can be measured by sales or by number of orders. Any `quota_name` other than `order_cnt`
 * is measured by sales.
 */
const fieldOf = (call: Call) => call.text('quota_name') === 'order_cnt' ? 'order_cnt' : 'order_sales'

function douyinShares(call: Call, kind: 'source' | 'category', field: 'order_sales' | 'order_cnt') {
  // The share's `amount` goes out under the name of the measured field and is dropped under its
  // own. With `order_cnt`, a share of amount 7 is returned with `order_cnt: 7`. The total's key is
  // spelled `totail`.
  const { total, list } = sharesOf(douyinOf(call), kind, field)
  return { totail: total, list: list.map(({ amount, ...share }) => ({ ...share, [field]: amount })) }
}

/** The best rows by the requested metric. */
function ranks<Key>(call: Call, orders: ReturnType<typeof douyinOf>, keyOf: (order: typeof orders[number]) => Key, describe: (key: Key) => object) {
  // The metrics are spread last, so they win if a description uses the same name. They also have
  // to be in the row before sorting, because the sort column is one of them.
  const rows = rankBy(orders, keyOf).map(({ key, orders }) => ({ ...describe(key), ...metricsOf(orders) }))
  // Kuaishou requests name the column in `order_key`, Douyin requests in `order`. The cut to 20
  // comes after sorting, or good rows could be lost.
  return sortedBy(rows, call.text('order_key') || call.text('order')).slice(0, 20)
}

/** Compares sales with those of an earlier period. */
function growthOf(now: number, earlier: number) {
  // With no earlier sales the rate is 0, which avoids a division by zero and reads as steady.
  const rate = earlier ? (now - earlier) / earlier * 100 : 0
  // The rate is shown without its sign, so the direction is in `growth_trend` alone. From 100 to
  // 80 gives trend 2, '20.0%' and 下滑. From 100 to 103 gives trend 1 and '3.0%', but the text 平稳,
  // since changes under 5% count as steady.
  return { growth_trend: rate < 0 ? 2 : 1, growth_rate: `${Math.abs(rate).toFixed(1)}%`, growth_trend_text: Math.abs(rate) < 5 ? '平稳' : rate < 0 ? '下滑' : '增长' }
}

/** The parts of the sentences about the week or month until yesterday. */
function analysisOf(call: Call) {
  // An empty range is treated like `near30d`.
  const days = call.text('data_range') === 'near7d' ? 7 : 30
  // Periods end at this midnight, which leaves out the unfinished current day.
  const today = midnightOf(Date.now())
  const all = douyinOrders(call)
  // Both arguments count days back from today's midnight, the earlier end first: `during(14, 7)`
  // is the week before the last one.
  const during = (first: number, last: number) => within(all, [today - first * DAY, today - last * DAY])
  const orders = during(days, 0)
  // The growth below is measured in two ways. A week is compared with the week before it, while
  // for a month its last 15 days are compared with its first 15, so no orders older than 30 days
  // are needed.
  const total = totalsOf(orders)
  const growth = days === 7
    ? growthOf(total.all.amount, totalsOf(during(14, 7)).all.amount)
    : growthOf(totalsOf(during(15, 0)).all.amount, totalsOf(during(30, 15)).all.amount)
  const [channels, categories] = [sharesOf(orders, 'source'), sharesOf(orders, 'category')]
  // Renames `amount` to `order_sales` and passes on just the title and ratio besides.
  const ring = ({ total, list }: typeof channels) => ({ total, list: list.map(({ title, amount, ratio }) => ({ title, order_sales: amount, ratio })) })
  // The groups are made once and used for several lists below.
  const [byChannel, byCategory, byGoods] = [rankBy(orders, order => order.source), rankBy(orders, order => order.goods.category.name), rankBy(orders, order => order.goods)]
  // Sorts by valid commission, highest first. It sorts a copy because `sort` works in place, and
  // `byGoods` must keep the order from `rankBy` for `order_sales_top5`.
  const byEarnings = <Row extends { valid: { commission: number } }>(rows: Row[]) => [...rows].sort((a, b) => b.valid.commission - a.valid.commission)
  const info = ({ cover, title, category }: typeof orders[number]['goods']) => ({ product_img: cover, product_name: title, category_name: category.name })
  // The share of valid commission that has been settled. Its counterpart `unsettled_rate` uses
  // valid minus settled over the same base, so the two complement each other: with 100 valid and
  // 60 settled, they stand for 60 and 40 of 100.
  const settled_rate = percent(total.settled.commission, total.valid.commission)
  // Appears in both the opening summary and the closing one, so the figures there can't differ.
  const sums = { order_sales: yuan(total.all.amount), order_cnt: total.all.count }
  // Empty text when there are no orders, as the texts and fields below expect a string.
  const [core_channel, core_category] = [channels.list[0]?.title ?? '', categories.list[0]?.title ?? '']
  // Averages are guarded against a count of 0, so a period without orders gives zero amounts. The
  // suggestions are then an empty list, because their sentences need a channel and a category to
  // name.
  return {
    summary: { ...sums, average_order_price: yuan(total.all.count ? total.all.amount / total.all.count : 0), ...growth },
    channel: { ratio_data: ring(channels), core_channel, channel_rank: byChannel.map(({ key, all }) => ({ title: key, order_cnt: all.count, commission: yuan(all.commission) })) },
    product: {
      ratio_data: ring(categories),
      core_category,
      order_sales_top5: byGoods.slice(0, 5).map(({ key, all }) => ({ product_info: info(key), order_sales: yuan(all.amount), order_cnt: all.count })),
    },
    commission: {
      summary: {
        commission: yuan(total.all.commission),
        valid_commission: yuan(total.valid.commission),
        valid_commission_deduct: yuan(total.valid.commission - total.valid.fee),
        average_valid_commission: yuan(total.valid.count ? total.valid.commission / total.valid.count : 0),
        settlement_commission: yuan(total.settled.commission),
        unsettled_commission: yuan(total.valid.commission - total.settled.commission),
      },
      product_top5: byEarnings(byGoods).slice(0, 5).map(({ key, valid }) => ({ product_info: info(key), valid_commission: yuan(valid.commission), valid_order_cnt: valid.count })),
      category_top3: byEarnings(byCategory).slice(0, 3).map(({ key, valid }) => ({ category_name: key, valid_commission: yuan(valid.commission), ratio: percent(valid.commission, total.valid.commission) })),
      channel_list: byEarnings(byChannel).map(({ key, valid }) => ({ title: key, valid_commission: yuan(valid.commission), average_order_commission: yuan(valid.count ? valid.commission / valid.count : 0) })),
      settled_rate,
      unsettled_rate: percent(total.valid.commission - total.settled.commission, total.valid.commission),
    },
    summary_and_suggestion: {
      ...sums,
      growth_trend_text: growth.growth_trend_text,
      core_category,
      core_channel,
      valid_commission: yuan(total.valid.commission),
      settlement_commission: yuan(total.settled.commission),
      settled_rate,
      weakness_and_suggestion: orders.length
        ? [
            { weakness: `出单过于依赖${core_channel}`, suggestion: ['每周安排两场直播，先讲已经卖得好的商品', '把橱窗里销量靠前的商品置顶'] },
            { weakness: `${categories.list.at(-1)?.title}类目出单偏少`, suggestion: ['从同类达人的热销榜里挑三款试播，一周后留下转化最好的'] },
          ]
        : [],
    },
  }
}

// --- What they take --------------------------------------------------------------------------
const douyin = { type: 'jx', start_date: ['', day], end_date: ['', day] }
/**
 * Descending is the only direction accepted; `ranks` doesn't read `by`.
 */
const ranking = { ...douyin, order: text, by: 'desc' }

export default {
  'GET /zevo/api/v1/jingxuan/order_data_analysis': takes({ data_range: ['', 'near7d', 'near30d'] }, analysisOf),

  'POST /api/kuaishou_order/v1/order_overview/get_trend': takes({ quota_name: text, req_source: 2, time: listOf(int) }, call => ({
    data: courseOf(kuaishouOrders(call), spanOfTimes(call, 1000), call.text('quota_name')).map(({ label, value }) => ({ name: label, value })),
  })),
  'POST /api/kuaishou_order/v1/order_overview/get_quota_profile': takes({ quota_name: text, req_source: 2, time: listOf(int), type: [1, 2] }, call => sharesOf(kuaishouOf(call), kindOf(call), fieldOf(call))),
  'POST /api/kuaishou_order/v1/order_overview/get_goods_ranks': takes({ order_key: text, order_value: 'DESC', req_source: 2, time: listOf(int) }, call => ({
    list: ranks(call, kuaishouOf(call), order => order.goods, ({ id, title, cover, price }) =>
      ({ product_info: { product_id: id, product_title: title, product_img: cover, product_price: yuan(price) } })),
  })),
  'POST /api/kuaishou_order/v2/order_overview/get_account_ranks': takes({ order_key: text, order_value: 'DESC', req_source: 2, time: listOf(int) }, call => ({
    list: ranks(call, kuaishouOf(call), order => order.account, id => ({ account_info: accountRecord(call, id) })),
  })),

  'POST /zevo/api/v4/dataOverview/totail_trend_list': takes({ ...douyin, index: text }, call =>
    courseOf(douyinOrders(call), spanOfDates(call), call.text('index')).map(({ label, value }) => ({ name: label, value }))),
  'POST /zevo/api/v1/dataOverview/order_media_sales_ratio': takes(douyin, call => douyinShares(call, 'source', 'order_sales')),
  'POST /zevo/api/v1/dataOverview/order_media_num_ratio': takes(douyin, call => douyinShares(call, 'source', 'order_cnt')),
  'POST /zevo/api/v1/dataOverview/order_category_sales_ratio': takes(douyin, call => douyinShares(call, 'category', 'order_sales')),
  'POST /zevo/api/v1/dataOverview/order_category_num_ratio': takes(douyin, call => douyinShares(call, 'category', 'order_cnt')),
  'POST /zevo/api/v1/dataOverview/order_goods_list': takes(ranking, call => ({
    data: ranks(call, douyinOf(call), order => order.goods, ({ id, title, cover }) => ({ product_id: id, title, cover })),
  })),
  'POST /zevo/api/v1/dataOverview/order_account_list': takes(ranking, call => ({
    data: ranks(call, douyinOf(call), order => order.account, (id) => {
      // An account that isn't in the world keeps its row and its figures, but is marked as deleted
      // and has no name or picture.
      const account = accountIn(call.world)(id)
      return { account_id: id, avatar_url: account && avatarOf(account.nickname), remark: account?.remark, nick_name: account?.nickname, is_delete: account ? 0 : 1 }
    }),
  })),

  'POST /api/weixin_talent_saas/v1/order/get_overview_trend': takes({ quota_name: text, req_source: 2, time: listOf(int) }, call => ({
    list: courseOf(weixinOrders(call), spanOfTimes(call, 1), call.text('quota_name')).map(({ label, value }) => ({ time: label, value })),
  })),
  'POST /api/weixin_talent_saas/v1/order/get_overview_quota_profile': takes({ quota_name: text, req_source: 2, time: listOf(int), type: [1, 2] }, call => sharesOf(weixinOf(call), kindOf(call), fieldOf(call))),
} satisfies Answers
