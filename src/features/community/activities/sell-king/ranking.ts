/*
 * Turns the answer for one ranking into texts that are ready to show. `rankEntries` picks the
 * quota by the ranking's type, and that quota decides which figure of a row counts and how it is
 * written. The same figure, still in its raw unit, decides whether `awardsOf` is asked for the
 * rewards. The user's own rows take the same path and then get their periods added.
 */
import type { SellKingRanking, SellKingRankRow } from './api'
import { formatThousands } from '@/core/figures/numbers'

/** The type of rankings that count the increase in sales. */
export const INCREASE = 11
/**
 * Rounds for display only: 499999 cents show as 5,000 yuan although they are below a threshold of
 * 500000.
 */
const wholeYuan = (cents = 0) => formatThousands(Math.round(cents / 100))
/**
 * Keeps the cents, so 123456 becomes 1,234.56.
 */
const yuan = (cents: number) => formatThousands(cents / 100)

interface Quota { title: string, finished: (row: SellKingRankRow) => number, shown: (value: number) => string }
/**
 * A type that isn't listed gives an empty title, the value "0" and no rewards.
 */
const quotas: Partial<Record<number, Quota>> = {
  1: { title: '支付GMV', finished: row => row.pay_gmv_finished ?? 0, shown: wholeYuan },
  2: { title: '订单数', finished: row => row.order_num_finished ?? 0, shown: formatThousands },
  [INCREASE]: { title: '增量GMV', finished: row => row.inc_pay_gmv_finished ?? 0, shown: wholeYuan },
}

/** The rewards that an account may expect, one per line. */
export function awardsOf({ estimate_cash_money, estimate_launch_money, matter_award = '', matter_money = 0, point_award = 0 }: SellKingRankRow): string[] {
  // Goods without a value show just their name; a value without a name shows nothing.
  const goods = matter_award.trim()
  return [
    estimate_cash_money ? `现金 ¥${yuan(estimate_cash_money)}` : '',
    estimate_launch_money ? `投流 ¥${yuan(estimate_launch_money)}` : '',
    goods && matter_money > 0 ? `${goods} ¥${yuan(matter_money)}` : goods,
    point_award > 0 ? `金币 ${point_award}` : '',
  ].filter(Boolean)
}

const results: Partial<Record<number, string>> = { 1: '奖励审核中', 2: '奖励已发放', 3: '奖励发放失败', 4: '活动已结束' }
/**
 * States 2 and 4 have no note, so `resultNote` stays empty for them.
 */
const resultNotes: Partial<Record<number, (desc: string) => string>> = {
  1: () => '活动奖励正在进行人工审核，审核结束将立即发放',
  3: desc => desc.trim() || '奖励发放失败',
}

export interface RankEntry {
  place: string
  avatar: string
  name: string
  value: string
  awards: string[]
  /** Shown instead of `value` for the user's own accounts, in rankings that count increases. */
  periods: { label: string, value: string }[]
  result: string
  resultNote: string
}

export function rankEntries({ info, rank, my_progress }: SellKingRanking) {
  const type = info.quota_type ?? 0
  const quota = quotas[type]
  // In cents for increases. Otherwise 1, so that a single cent or order is enough and only zero is
  // left out.
  const least = type === INCREASE ? info.quota_basic?.threshold ?? 0 : 1
  const entryOf = (row: SellKingRankRow): RankEntry => {
    const finished = quota?.finished(row) ?? 0
    const { status = 0, desc = '' } = row.award_result ?? {}
    return {
      place: row.rank ?? '',
      avatar: row.author?.avatar ?? '',
      name: row.author?.nickname ?? '',
      value: quota?.shown(finished) ?? '0',
      awards: finished >= least ? awardsOf(row) : [],
      periods: [],
      result: results[status] ?? '',
      resultNote: resultNotes[status]?.(desc) ?? '',
    }
  }
  return {
    title: quota?.title ?? '',
    top: rank.map(entryOf),
    own: my_progress.map(row => ({
      ...entryOf(row),
      periods: type === INCREASE
        ? [['对比周期GMV', row.compare_pay_gmv], ['活动GMV', row.pay_gmv], ['增量GMV', row.inc_pay_gmv_finished]].map(([label, cents]) => ({ label: String(label), value: wholeYuan(Number(cents ?? 0)) }))
        : [],
    })),
  }
}
