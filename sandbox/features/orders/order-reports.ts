/*
 * Answers the requests for weekly and monthly order reports, computing each one afresh from the
 * call's orders. A request narrows the orders to one platform, cuts out a week or a month and a
 * period to compare it with, and turns totals, growth rates and rankings into response fields. The
 * orders must run from newest to oldest, since the last element is taken as the earliest. Times
 * are milliseconds inside, but seconds in requests and in the daily trend.
 */
import type { Answers, Call } from '../../answers'
import type { Order } from '../../world/orders'
import { takes } from '../../answers'
import { int, text } from '../../takes'
import { accountIn } from '../../world/metrics'
import { ordersOf, rankBy, totalsOf } from '../../world/sales'
import { dateOf, DAY, midnightOf } from '../../world/time'

const WEEK = 7 * DAY
const DOUYIN = 8
/** The report service's own ids of the platforms. Taobao has no id, and so no reports. */
const platforms: Record<number, number> = { 1: 10, 2: DOUYIN, 3: 1 }

const platformOrders = (call: Call) => ordersOf(call).filter(order => order.platform === platforms[call.number('type')])
/**
 * The end is exclusive, so an order paid exactly at a Monday's midnight counts for the week it
 * opens and not also for the one before.
 */
const within = (orders: Order[], start: number, end: number) => orders.filter(({ paidAt }) => paidAt >= start && paidAt < end)

/** "12.5%", "-3.0%"; empty if there is nothing to compare with. */
const growth = (now: number, earlier: number): string => earlier ? `${((now - earlier) / earlier * 100).toFixed(1)}%` : ''
/**
 * Uses the totals of all orders, not just of the valid ones: 45 orders after 40 give 5 / 40 * 100,
 * a growth of "12.5%".
 */
const growthOf = (orders: Order[], earlier: Order[]) => {
  const [{ all }, { all: before }] = [totalsOf(orders), totalsOf(earlier)]
  return { order_cnt_growth_rate: growth(all.count, before.count), commission_growth_rate: growth(all.commission, before.commission) }
}

// --- Weeks, from Monday to Sunday -------------------------------------------------------------

function mondayOf(time: number): number {
  const midnight = midnightOf(time)
  // Noon gives the right UTC weekday even where midnight falls on another UTC date. At UTC+8,
  // midnight is 16:00 UTC of the day before, but noon is 04:00 UTC of the same day.
  const weekday = new Date(midnight + DAY / 2).getUTCDay()
  // getUTCDay counts from Sunday as 0, so adding 6 turns it into days since Monday: Monday gives 7
  // % 7 = 0, Wednesday 9 % 7 = 2 and Sunday 6 % 7 = 6, the end of its week.
  return midnight - (weekday + 6) % 7 * DAY
}

const monthDay = (time: number) => dateOf(time).slice(5).replace('-', '月').concat('日')
/**
 * With the year first and the month zero-padded, these texts sort by time, which hasMonthReport
 * relies on: 2023年12月 < 2024年05月.
 */
const monthText = (time: number) => dateOf(time).slice(0, 7).replace('-', '年').concat('月')

/** Only whole months have a report, so the current month and the first one with orders have none. */
function hasMonthReport(time: number, orders: Order[]): boolean {
  // Without orders, the first month is that of time 0, so any later month before the current one
  // passes.
  const [month, present, first] = [time, Date.now(), orders.at(-1)?.paidAt ?? 0].map(monthText) as [string, string, string]
  return month < present && month > first
}

function weeksOf(call: Call) {
  const orders = platformOrders(call)
  const weeks = []
  // Starts with last week, as the current one isn't over. It stops at the week that holds the
  // oldest order, unless that order was paid at its very start, so no listed week begins before
  // the orders do. Without orders the bound is Infinity and the loop never runs.
  for (let start = mondayOf(Date.now()) - WEEK; start >= (orders.at(-1)?.paidAt ?? Infinity); start -= WEEK) {
    const sold = within(orders, start, start + WEEK)
    const [best] = rankBy(sold, order => order.goods)
    // A week without orders has no best product to name and is left out, but older weeks are still
    // looked at.
    if (!best)
      continue
    const { all } = totalsOf(sold)
    weeks.push({
      week_date: monthText(start),
      week_time: `${monthDay(start)}-${monthDay(start + WEEK - DAY)}`,
      order_cnt: all.count,
      all_commission: all.commission,
      ...growthOf(sold, within(orders, start - WEEK, start)),
      product_name: best.key.title,
      product_order_cnt: best.all.count,
      product_commission: best.all.commission,
      has_month_report: Number(hasMonthReport(start, orders)),
    })
  }
  return weeks
}

function weekOf(call: Call) {
  const orders = platformOrders(call)
  // The given start isn't moved to a Monday, so the week is the seven days from that moment on.
  const start = call.number('week_date') * 1000
  const [sold, earlier] = [within(orders, start, start + WEEK), within(orders, start - WEEK, start)]
  const [goods, goodsBefore] = [sold, earlier].map(orders => rankBy(orders, order => order.goods)) as [ReturnType<typeof rankBy<Order['goods']>>, object[]]
  const { all } = totalsOf(sold)
  return {
    week_date: `${monthDay(start)}-${monthDay(start + WEEK - DAY)}`,
    all_order_sales: all.amount,
    sales_growth_rate: growth(all.amount, totalsOf(earlier).all.amount),
    all_commission: all.commission,
    all_order_cnt: all.count,
    ...growthOf(sold, earlier),
    order_product_cnt: goods.length,
    product_cnt_growth_rate: growth(goods.length, goodsBefore.length),
    product_info: goods.slice(0, 3).map(({ key, all }) => ({
      product_name: key.title,
      product_img: key.cover,
      product_sales: all.amount,
      product_order_cnt: all.count,
      product_commission: all.commission,
    })),
  }
}

// --- Months -----------------------------------------------------------------------------------

/** The orders of the month that holds a time, and those of the month before as far as it is whole. */
function monthOf(orders: Order[], seconds: number) {
  const month = monthText(seconds * 1000)
  const sold = orders.filter(({ paidAt }) => monthText(paidAt) === month)
  const last = (sold.at(-1)?.paidAt ?? 0) - DAY
  return {
    month,
    sold: hasMonthReport(seconds * 1000, orders) ? sold : [],
    earlier: hasMonthReport(last, orders) ? orders.filter(({ paidAt }) => monthText(paidAt) === monthText(last)) : [],
  }
}

const bestAccount = (call: Call, orders: Order[]): string => accountIn(call.world)(rankBy(orders, order => order.account)[0]?.key ?? 0)?.nickname ?? ''

function shortMonth(call: Call) {
  const { month, sold, earlier } = monthOf(platformOrders(call), call.number('month_date'))
  if (!sold.length)
    return {}
  const { all, valid } = totalsOf(sold)
  return {
    month_date: month,
    all_order_sales: all.amount,
    valid_order_cnt: valid.count,
    valid_commission: valid.commission,
    svalid_commission_rate: growth(valid.commission, totalsOf(earlier).valid.commission) || '0%',
    account_name: bestAccount(call, sold),
  }
}

const genres = { live: '直播', video: '短视频', shop_list: '橱窗', others: '' }

function douyinMonth(call: Call) {
  const { sold, earlier } = monthOf(ordersOf(call).filter(order => order.platform === DOUYIN), call.number('month_date'))
  if (!sold.length)
    return { state: 'MONTH_REPORT_STATE_EMPTY', report_version: 0 }
  const { all, valid } = totalsOf(sold)
  // What the fees leave of the valid commission, worked out alike for the month, for the earlier
  // period and for each product's orders.
  const net = (orders: Order[]) => {
    const { valid } = totalsOf(orders)
    return valid.commission - valid.fee
  }
  // The daily trend and the product list both group with rankBy and then set their own order. Days
  // run from oldest to newest, with no entry for a day without orders; products go by valid sales,
  // and the first five are kept.
  return {
    state: 'MONTH_REPORT_STATE_READY',
    report_version: 2,
    info: {
      month_date: call.text('month_date'),
      summary: {
        all_order_cnt: all.count,
        all_order_sales: String(all.amount),
        valid_order_cnt: valid.count,
        valid_order_sales: String(valid.amount),
        valid_commission_deduct: String(net(sold)),
        commission_growth_rate: growth(net(sold), net(earlier)),
        order_product_cnt: new Set(sold.map(order => order.goods)).size,
        account_name: bestAccount(call, sold),
      },
      daily_trend: rankBy(sold, order => midnightOf(order.paidAt))
        .sort((a, b) => a.key - b.key)
        .map(({ key, valid }) => ({ date: key / 1000, valid_order_cnt: valid.count })),
      media_list: Object.entries(genres).map(([media_type, source]) => {
        const { amount } = totalsOf(sold.filter(order => order.source === source)).valid
        return { media_type, ratio: `${(amount / valid.amount * 100).toFixed(1)}%`, valid_order_sales: String(amount) }
      }),
      product_list: rankBy(sold, order => order.goods).sort((a, b) => b.valid.amount - a.valid.amount).slice(0, 5).map(({ key, orders, valid }) => ({
        product_id: key.id,
        product_img: key.cover,
        product_name: key.title,
        valid_order_sales: String(valid.amount),
        valid_order_cnt: valid.count,
        valid_commission_deduct: String(net(orders)),
      })),
    },
  }
}

export default {
  'POST /api/user/v1/report/week_report_list': takes({ 'type?': int }, call => ({ list: weeksOf(call) })),
  'POST /api/user/v1/report/week_report_detail': takes({ week_date: int, 'type?': int }, call => ({ info: weekOf(call) })),
  'POST /api/user/v1/report/month_report_detail': takes({ month_date: int, 'type?': int }, shortMonth),
  'POST /api/douyin_account/v1/order/month_report_detail': takes({ month_date: text }, douyinMonth),
} satisfies Answers
