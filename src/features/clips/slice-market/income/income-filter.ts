/*
 * Describes how orders can be filtered by choices and periods, and turns such a filter into
 * request parameters. Periods come from chips, from days or from a link, and are held in unix
 * seconds until they are written as days again. The keys of the two title objects drive both the
 * filter type and queryOf, so a key added there also becomes a parameter. Apart from the filter,
 * one function picks a text for special orders.
 */
import type { SliceOrder } from '@/features/money/shared/slice-orders/api'
import dayjs from 'dayjs'
import { dayBounds, getDateRange } from '@/core/figures/dates'
import { enterStates, orderStates } from '@/features/money/shared/slice-orders/order-texts'
import { getDateRangeOptions } from '@/trade/orders/date-ranges'
import { PlatformId } from '@/trade/platforms/platforms'

/** From the first to the last second, in unix seconds. */
export type Period = readonly [start: number, end: number]
export interface Option { label: string, value: string }

export const periodTitles = { pay_success_time: '付款时间', settle_time: '结算时间', enter_account_at: '入账时间' }
export type PeriodName = keyof typeof periodTitles
export const periodNames = Object.keys(periodTitles) as PeriodName[]

export const choiceTitles = { koc_author_id: '抖音号', flow_point: '订单状态', enter_status: '入账状态', author_uid: '员工' }
export type ChoiceName = keyof typeof choiceTitles
export const choiceNames = Object.keys(choiceTitles) as ChoiceName[]

/** Filters the orders; an empty choice means all. */
export type SliceIncomeFilter = Record<ChoiceName, string> & Partial<Record<PeriodName, Period>>
export const emptyFilter = (): SliceIncomeFilter => ({ koc_author_id: '', flow_point: '', enter_status: '', author_uid: '' })

export const ALL: Option = { label: '全部', value: '' }
/**
 * Every value in the order needs an entry in the texts, since the lookup is asserted and not
 * checked. Values become strings, so status 3 is offered as '3', after the entry for all.
 */
const optionsOf = (texts: Record<string | number, string>, order: (string | number)[]): Option[] =>
  [ALL, ...order.map(value => ({ label: texts[value]!, value: String(value) }))]
export const flowPoints = optionsOf(orderStates, ['pay_succ', 'confirm', 'settle', 'refund'])
export const enterStatuses = optionsOf(enterStates, [3, 4, 1, 2])

/** The filter as the back end's parameters. */
export function queryOf(filter: SliceIncomeFilter): Record<string, string | number | undefined> {
  // An empty choice becomes undefined instead of '', so JSON leaves the parameter out.
  const choices = choiceNames.map(name => [name, filter[name] || undefined])
  // A settle_time of [1, 2] becomes settle_time_start: 1 and settle_time_end: 2; a missing period
  // gives undefined for both.
  const periods = periodNames.flatMap(name => [[`${name}_start`, filter[name]?.[0]], [`${name}_end`, filter[name]?.[1]]])
  return Object.fromEntries([...choices, ...periods]) as Record<string, string | number | undefined>
}

// --- Periods ----------------------------------------------------------------------------------

export const timeRanges = getDateRangeOptions(PlatformId.DOUYIN)

export const periodOfDays = (startDate: string, endDate: string): Period => {
  const [start, end] = dayBounds({ startDate, endDate })
  // Rounding down matters at the end of a day: 23:59:59.999 stays at second 59, where rounding to
  // the nearest would reach the next day.
  return [Math.floor(start / 1000), Math.floor(end / 1000)]
}
/** The period of a chip; undefined for the whole history. */
export function periodOfRange(rangeType: string): Period | undefined {
  const { startDate, endDate } = getDateRange(rangeType)
  return startDate ? periodOfDays(startDate, endDate) : undefined
}
/** The period from a link; undefined when it makes no sense. */
export function periodOfLink(start = 0, end = 0): Period | undefined {
  // A missing start defaults to 0 and is refused, as is NaN; equal bounds are accepted.
  return start > 0 && end >= start ? [start, end] : undefined
}
/**
 * dayjs takes milliseconds and formats in the local time zone, so the same period can give other
 * days elsewhere.
 */
export const daysOfPeriod = (period: Period): [string, string] => period.map(second => dayjs(second * 1000).format('YYYY-MM-DD')) as [string, string]
/** A single day is written only once. */
export const daysText = (period: Period): string => [...new Set(daysOfPeriod(period))].join(' 至 ')

// ----------------------------------------------------------------------------------------------

const SETTLED_AFTER_REFUND = 1
const NOT_ENTERED = 2
const REFUNDED_AFTER_SETTLEMENT = 5

/** The text for orders whose state alone would mislead. */
export function specialState({ special_mark, enter_status, can_not_enter_reason }: Pick<SliceOrder, 'special_mark' | 'enter_status' | 'can_not_enter_reason'>): string | undefined {
  // The mark is checked first, so it wins even when the status and the reason below match as well.
  if (special_mark.includes(SETTLED_AFTER_REFUND))
    return '退款后结算'
  return enter_status === NOT_ENTERED && can_not_enter_reason === REFUNDED_AFTER_SETTLEMENT ? '结算后退款' : undefined
}
