import type { DetailFilter, Question } from '../subject'
import type { Reader } from '@/core/requests/answer'
import type { OnTask } from '@/core/requests/request'
import type { RankView } from '@/features/orders/home/lists/views'
import type { PageAnswer } from '@/ui/lists/paged-list'
import { dayBounds } from '@/core/figures/dates'
import { fields, key, listOf, record, text } from '@/core/requests/answer'

/** The requests that each platform provides, so that the cards work for all platforms. */
export interface DetailPlatform {
  head: (question: Question) => Promise<Head>
  /** The figures of all time, by the fields of `summary.ts`; durations are texts. */
  cumulative: (question: Question) => Promise<Cumulative>
  totals: (question: Question & { isMonth: boolean }, onTask: OnTask) => Promise<Totals>
  trend: (question: Question & TrendChoice, onTask: OnTask) => Promise<Point[]>
  shares: (question: Question & { by: ShareKind }, onTask: OnTask) => Promise<Shares>
  ranks: Partial<Record<RankKind, RankSource>>
}

// --- Who it is --------------------------------------------------------------------------------

export interface Head {
  name: string
  picture?: string
  kind: 'logo' | 'person' | 'shop'
  deleted?: boolean
  /** Only for Douyin accounts. */
  level?: number
  hasMark?: boolean
  price?: string
  notes: string[]
  terms?: { label: string, value: string }[]
  copyId?: string
  /** The address that a tap opens, or else the customer service. */
  leadsTo?: string | number
  linkText?: string
  /** The account must be authorised again. */
  warning?: string
  /** Douyin's id of the account. */
  authorId?: string
  /** The group isn't inside another one. */
  isTopGroup?: boolean
  /** A product that may earn more, and the coins that come with it. */
  offer?: { productId: string, coins?: number }
}

// --- Totals -----------------------------------------------------------------------------------

export interface Total { value: string, /** The service's name for it. */ label?: string, ratio: string, trend: string }
export type Totals = Record<string, Total>

export type Cumulative = Partial<Record<string, string>>
export const readCumulative: Reader<Cumulative> = given => Object.fromEntries(Object.entries(fields(given))
  .filter(([, value]) => typeof value !== 'object')
  .map(([key, value]) => [key, text(value)]))

// --- Charts -----------------------------------------------------------------------------------

export interface TrendChoice { field: string, isValid: boolean, interval: number }
export interface Point { time: string, value: string | number }
export const readPoints: Reader<Point[]> = given => listOf(record({ time: text, value: text }))(fields(given).list)

export type ShareKind = 'media' | 'category'
export interface Shares { total: string | number, list: { title: string, amount: string | number, ratio: string }[] }
export const readShares: Reader<Shares> = (given) => {
  const { total = 0, list } = fields(given)
  return { total: key(total), list: listOf(record({ title: text, amount: text, ratio: text }))(list) }
}

// --- Rankings ---------------------------------------------------------------------------------

export type RankKind = 'time' | 'goods' | 'account' | 'user'
/** Its metrics by their fields, and its subject; rows about an hour or a day have none. */
export interface DetailRow extends Record<string, unknown> { view?: RankView }

export interface RankAt { page: number, cursor: string, sort: string, interval: number }
export type RankSource = (question: Question, at: RankAt, onTask: OnTask) => Promise<PageAnswer<DetailRow>>

// --- Days -------------------------------------------------------------------------------------

/** The first and the last millisecond; nothing for the whole history. */
export const boundsOf = ({ start_date, end_date }: DetailFilter): number[] =>
  start_date && end_date ? dayBounds({ startDate: start_date, endDate: end_date }) : []

/** For today the last millisecond is now. */
export function boundsUntilNow(filter: DetailFilter): number[] {
  const [start, end] = boundsOf(filter)
  if (start === undefined || end === undefined)
    return []
  return [start, filter.start_date === filter.end_date ? Math.min(end, Date.now()) : end]
}
export const inSeconds = (times: number[]): number[] => times.map(time => Math.floor(time / 1000))
