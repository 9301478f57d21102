import type { MonthReportSummary } from './api'
import { formatAmountText, formatCount } from '@/core/figures/numbers'
import { shorten } from '@/core/figures/text'
import { reportPlatformNames } from './platforms'

const LONGEST_NAME = 11

/** The summary of a month for the page, and for the poster's page in its address. */
export const monthShareInfo = (info: MonthReportSummary, platformId: number) => ({
  platformName: reportPlatformNames[platformId] ?? '',
  month_date: info.month_date,
  all_order_sales_text: formatAmountText(info.all_order_sales / 100),
  valid_order_cnt: formatCount(info.valid_order_cnt),
  valid_commission_text: formatAmountText(info.valid_commission / 100),
  svalid_commission_rate_text: info.svalid_commission_rate.replace('%', ''),
  account_name: shorten(info.account_name, LONGEST_NAME),
})
