/*
 * Fetches the weight report of an account and prepares it for display. The raw record is read into
 * typed fields and also kept whole beside them. From the typed fields, poolOf picks the texts for
 * the account's level, and metricsOf compares five figures with fixed limits. Figures may be
 * absent or NaN, and both functions then give the sign for unknown instead of failing.
 */
import type { Read } from '@/core/requests/answer'
import { UNKNOWN } from '@/core/figures/numbers'
import { fields, number, patchOf, text } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'
import { integer } from '@/phone/http'

const answer = patchOf({
  weight_score: number,
  weight_level: text,
  douyin_unique_id: text,
  nick_name: text,
  avatar_url: text,
  follower_count: number,
  status: number,
  /** Yuan. */
  account_value: text,
  post_count_30d: number,
  like_count_30d: number,
  /** Percent. */
  finish_rate: number,
  interact_rate: number,
  follow_rate: number,
  share_rate: number,
  /** Seconds. */
  stay_duration: number,
})
export interface WeightReport extends Read<typeof answer> {
  author_id: string
  /** The raw record, for the page that draws a poster of it. */
  whole?: object
}

/**
 * `author_id` stands after the read fields, so the id that was asked for is the one that counts.
 */
export const readWeightReport = (author_id: string, whole: object): WeightReport => ({ ...answer(whole), author_id, whole })

export async function fetchWeightReport(author_id: string): Promise<WeightReport> {
  // Takes the record as it came, because readWeightReport needs it whole; the typed fields are
  // read from it afterwards.
  const whole = await requestV3({
    url: '/api/creative_assistant/v1/tools/weight_author_detail',
    method: 'POST',
    payload: { author_id: integer(author_id) },
    ignoreDefaultErrorToast: true,
    read: fields,
  })
  // The raw record gets the id as a number only where that is exact: 123 becomes a number, while
  // 7301234567890123457 stays text, as rounding would make it another account's id.
  return readWeightReport(author_id, { ...whole, author_id: Number.isSafeInteger(Number(author_id)) ? Number(author_id) : author_id })
}

/** The levels of initial views for a work, from few to many. */
const pools = {
  C: { name: '低权池', range: '单视频初始流量 < 300', advice: '先发布垂直领域内容，提升账号垂直度，再优化完播率，前 3 秒突出核心亮点' },
  B: { name: '基础池', range: '单视频初始流量 300-1000', advice: '重点提升完播率，缩短视频至 15 秒内→同时优化停留时长，开头用悬念吸引用户' },
  A: { name: '推荐池', range: '单视频初始流量 1000-5000', advice: '优化转粉率，打造账号辨识度，同时提升互动率，引导评论区留言' },
  S: { name: '热门池', range: '单视频初始流量≥5000，易上热门', advice: '保持当前内容质量，重点提升分享率，输出实用干货，引导粉丝转发' },
}
/**
 * Follows the order in which the pools are written, C, B, A, S, so reordering them changes this
 * list as well.
 */
export const poolLevels = Object.keys(pools)

export function poolOf({ weight_level = '' }: WeightReport) {
  // The back end's letter may be small: "a" gives the title A级推荐池. An absent level becomes an
  // empty text, which finds no pool and is shown as unknown.
  const level = weight_level.toUpperCase()
  // The cast adds undefined because the back end may send a level that isn't listed. "D", for one,
  // would keep its letter while title, range and advice are unknown.
  const pool = pools[level as keyof typeof pools] as typeof pools.S | undefined
  return { level: level || UNKNOWN, title: pool ? `${level}级${pool.name}` : UNKNOWN, range: pool?.range ?? UNKNOWN, advice: pool?.advice ?? UNKNOWN }
}

/**
 * Limits are in the unit of their row and count as reached when equalled, so an interaction rate
 * of 3 is already excellent. Keep `pass` below `excellent`, or a figure could be excellent without
 * passing.
 */
const measures = [
  { name: '完播率', field: 'finish_rate', unit: '%', pass: 30, excellent: 45, advice: '删减冗余内容，结尾不拖沓，提升完整观看率。' },
  { name: '互动率', field: 'interact_rate', unit: '%', pass: 0.5, excellent: 3, advice: '视频中留互动问题，引导评论区留言互动。' },
  { name: '转粉率', field: 'follow_rate', unit: '%', pass: 0.2, excellent: 1, advice: '统一视频封面，打造账号辨识度，吸引关注。' },
  { name: '停留时长', field: 'stay_duration', unit: '秒', pass: 8, excellent: 15, advice: '开头用悬念或痛点吸引，避免前 3 秒流失用户。' },
  { name: '分享率', field: 'share_rate', unit: '%', pass: 0.5, excellent: 1, advice: '视频结尾引导转发，强化内容的实用价值。' },
] as const

/** The figures for the works of a month, compared with the trade. */
export const metricsOf = (report: WeightReport) => measures.map(({ name, field, unit, pass, excellent, advice }) => {
  // An absent figure is compared as -1, below every limit, and NaN fails any comparison. A real 0
  // is different: it is shown as 0% or 0秒, though it doesn't pass either.
  const value = report[field]
  return {
    name,
    value: value === undefined || Number.isNaN(value) ? UNKNOWN : `${value}${unit}`,
    pass: `${pass}${unit}`,
    excellent: `${excellent}${unit}`,
    isPassed: (value ?? -1) >= pass,
    isExcellent: (value ?? -1) >= excellent,
    advice,
  }
})
