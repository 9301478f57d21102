import type { Read } from '@/core/requests/answer'
import type { OnTask } from '@/core/requests/request'
import { fields, flag, listOf, MalformedAnswer, neededText, number, record, text } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'

// --- Weeks ------------------------------------------------------------------------------------

const weekSummary = record({
  /** The month that the week belongs to: "2026年03月". */
  week_date: text,
  /** Begins with the week's first day: "03月02日". */
  week_time: text,
  order_cnt: number,
  order_cnt_growth_rate: text,
  /** In cents, like all money in this file. */
  all_commission: number,
  commission_growth_rate: text,
  product_name: text,
  product_order_cnt: number,
  product_commission: number,
  has_month_report: flag,
})
export type WeekReportSummary = Read<typeof weekSummary>

const weekDetail = record({
  week_date: text,
  all_order_sales: number,
  sales_growth_rate: text,
  all_commission: number,
  commission_growth_rate: text,
  all_order_cnt: number,
  order_cnt_growth_rate: text,
  order_product_cnt: number,
  product_cnt_growth_rate: text,
  product_info: listOf(record({
    product_name: text,
    product_img: text,
    product_sales: number,
    product_order_cnt: number,
    product_commission: number,
  })),
})
/** All weeks, the newest first. */
export const listWeekReports = (type: number | undefined, onTask?: OnTask) => requestV3({
  url: '/api/user/v1/report/week_report_list',
  method: 'POST',
  payload: { type },
  read: record({ list: listOf(weekSummary) }),
}, onTask)

/** `week_date`: the week's first moment, in unix seconds. */
export const getWeekReport = (week_date: number, type: number | undefined, onTask?: OnTask) => requestV3({
  url: '/api/user/v1/report/week_report_detail',
  method: 'POST',
  payload: { week_date, type },
  read: record({ info: weekDetail }),
}, onTask)

// --- Months -----------------------------------------------------------------------------------

const monthSummary = record({
  month_date: text,
  all_order_sales: number,
  valid_order_cnt: number,
  valid_commission: number,
  svalid_commission_rate: text,
  account_name: text,
})
export type MonthReportSummary = Read<typeof monthSummary>

/** The short report that every platform has; without a `month_date` there is none. */
export const getMonthReport = (month_date: number, type: number) => requestV3({
  url: '/api/user/v1/report/month_report_detail',
  method: 'POST',
  payload: { month_date, type },
  read: monthSummary,
})

/** This report sends cents as texts of digits. */
const douyinMonthReport = record({
  /** Unix seconds of the month's first moment in Beijing. */
  month_date: neededText,
  summary: record({
    all_order_cnt: number,
    all_order_sales: text,
    valid_order_cnt: number,
    valid_order_sales: text,
    valid_commission_deduct: text,
    commission_growth_rate: text,
    order_product_cnt: number,
    account_name: text,
  }),
  daily_trend: listOf(record({ date: number, valid_order_cnt: number })),
  media_list: listOf(record({ media_type: text, ratio: text, valid_order_sales: text })),
  product_list: listOf(record({
    product_id: text,
    product_img: text,
    product_name: text,
    valid_order_sales: text,
    valid_order_cnt: text,
    valid_commission_deduct: text,
  })),
})
export type DouyinMonthReportInfo = Read<typeof douyinMonthReport>

const GENRES = 4
const douyinAnswer = record({ state: text, report_version: number, info: value => value })

/** Douyin's own report; "short" if only the short report of all platforms exists; "none" if there is neither. */
export async function getDouyinMonthReport(month_date: string): Promise<DouyinMonthReportInfo | 'short' | 'none'> {
  const { state, report_version, info } = await requestV3({
    url: '/api/douyin_account/v1/order/month_report_detail',
    method: 'POST',
    payload: { month_date },
    ignoreDefaultErrorToast: true,
    read: douyinAnswer,
  })
  if (!info && state === 'MONTH_REPORT_STATE_EMPTY' && report_version === 0)
    return 'none'
  if (!info && state === 'MONTH_REPORT_STATE_READY' && report_version === 1)
    return 'short'
  if (state !== 'MONTH_REPORT_STATE_READY' || report_version !== 2)
    throw new MalformedAnswer(`no report: ${state}, version ${report_version}`)
  const report = douyinMonthReport(info)
  // A missing summary would be read as zeros, although the month has orders.
  if (!fields(info).summary || report.month_date !== month_date || !report.daily_trend.length || report.media_list.length !== GENRES)
    throw new MalformedAnswer('a report of another month, or with parts missing')
  return report
}
