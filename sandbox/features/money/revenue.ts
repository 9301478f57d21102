/*
 * Breaks the wallet's income down by project, day and period, without storing anything. Incomes
 * carry no project of their own: earned finds it from the platform name at the start of the
 * remark, so each remark has to begin with one of the four. After that asked filters by category
 * and time, grouped collects rows by project or date, and total adds them up. Sums leave as
 * strings.
 */
import type { Answers, Call } from '../../answers'
import { takes } from '../../answers'
import { listOf, text } from '../../takes'
import { projects as promoted } from '../../world/projects'
import { dateOf, DAY } from '../../world/time'
import { incomesOf } from '../../world/wallet'

/**
 * The cast tells TypeScript that there is at least one project; its id and name are used for the
 * second platform below.
 */
const [novel] = promoted as [typeof promoted[number]]

/** The wallet's income by project; each platform counts as one project. */
const projects = [
  { platform: '抖音', category: '1', name: '直播切片', source: 'slice', id: 1, project: '橙子厨房直播间切片带货' },
  { platform: '快手', category: '2', name: '小说推文', source: 'lumetra', id: novel.project_id, project: novel.name },
  { platform: '视频号', category: '3', name: 'APP拉新', source: 'pull', id: 3, project: '速读极速版拉新' },
  { platform: '淘宝', category: '4', name: '网盘推广', source: 'disk', id: 4, project: '云盘资料包推广' },
]

/**
 * No incomes give "0", not an empty text.
 */
const total = (incomes: { amount: number }[]) => String(incomes.reduce((sum, { amount }) => sum + amount, 0))
/** The incomes, each with its project. */
export const earned = (call: Call) => incomesOf(call).map(({ remark, amount, at }) => ({ amount, at, ...projects.find(({ platform }) => remark.startsWith(platform))! }))

/**
 * Category "0" stands for all categories. Without a time the range runs from 0 to Infinity.
 */
function asked(call: Call) {
  const [start = 0, end = Infinity] = call.list('time').map(Number)
  const category = call.text('project_category_id')
  // Times arrive in seconds and incomes are in milliseconds. Adding 1 to end keeps the whole last
  // second: an end of 100 still includes 100999 ms.
  return earned(call).filter(income => (category === '0' || income.category === category) && income.at >= start * 1000 && income.at < (end + 1) * 1000)
}

/**
 * A Map keeps the order in which keys first appear, so the groups follow the order of the rows.
 * The daily list depends on that when it reverses them.
 */
function grouped<Row>(rows: Row[], keyOf: (row: Row) => string) {
  const groups = new Map<string, Row[]>()
  for (const row of rows)
    groups.set(keyOf(row), [...groups.get(keyOf(row)) ?? [], row])
  return [...groups]
}

/**
 * The first income time is simply that of the first matching row, or 0 without one, so incomes
 * must come oldest first. In the daily detail the sort is stable, which keeps the order by time
 * within each category.
 */
export default {
  'GET /api/income_settlement/v1/income/overview': (call) => {
    const incomes = incomesOf(call)
    const today = dateOf(Date.now())
    // Matches by the beginning of the date, so the same function serves a day, with the full date,
    // and a month, with its first 7 characters.
    const since = (start: string) => total(incomes.filter(({ at }) => dateOf(at).startsWith(start)))
    return { cumulative_income: total(incomes), today_settle_income: since(today), yesterday_income: since(dateOf(Date.now() - DAY)), month_income: since(today.slice(0, 7)) }
  },
  'GET /api/income_settlement/v1/income/category_list': () => ({ list: projects.map(({ category, name }) => ({ project_category_id: category, project_category_name: name })) }),
  'POST /api/income_settlement/v1/income/project_summary': takes({ project_category_id: text, 'time?': listOf(text) }, call => ({ income: total(asked(call)) })),
  'GET /api/income_settlement/v1/income/project_first_income_time': takes({ project_category_id: text }, call => ({ first_income_at: Math.floor((asked(call)[0]?.at ?? 0) / 1000) })),
  'POST /api/income_settlement/v1/income/project_ratio': takes({ project_category_id: text, 'time?': listOf(text) }, (call) => {
    const incomes = asked(call)
    const all = Number(total(incomes))
    // Each ratio is rounded by itself, so they need not add up to 1000: three equal projects get
    // 333 each. Without incomes there are no groups, and so no division by zero.
    return {
      total_income: String(all),
      list: grouped(incomes, ({ project }) => project)
        .map(([project_name, rows]) => ({ project_name, income: total(rows), ratio_per_mille: Math.round(Number(total(rows)) / all * 1000) }))
        .sort((a, b) => b.ratio_per_mille - a.ratio_per_mille),
    }
  }),
  'POST /api/income_settlement/v1/income/project_daily_list': takes({ project_category_id: text, time: listOf(text) }, call => ({
    list: grouped(asked(call), ({ at }) => dateOf(at)).map(([date, rows]) => ({ date, income: total(rows) })).reverse(),
  })),
  'POST /api/income_settlement/v1/income/project_daily_detail': takes({ project_category_id: text, time: listOf(text) }, call => ({
    list: asked(call).sort((a, b) => a.category.localeCompare(b.category)).map(({ source, category, id, project, at, amount }) => ({
      source,
      source_project_id: String(id),
      date: dateOf(at),
      project_icon: category === '4' ? '' : `/images/project/${category}.png`,
      project_name: project,
      income: String(amount),
    })),
  })),
} satisfies Answers
