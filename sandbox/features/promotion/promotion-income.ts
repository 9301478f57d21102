/*
 * Serves the income from promotion projects and the figures about invited companies. incomesOf
 * joins generated income under way with the settled income from earned, and both the statistics
 * and the list filter its result, as does the home page. Prices are decimals here, while order_at
 * and payment_at are in seconds. The figures about members are fixed or follow from an index,
 * apart from their dates.
 */
import type { Answers, Call } from '../../answers'
import { takes } from '../../answers'
import { avatarOf } from '../../pictures'
import { int, listOf, text } from '../../takes'
import { projects } from '../../world/projects'
import { randomOf } from '../../world/random'
import { dateOf, DAY, midnightOf } from '../../world/time'
import { earned } from '../money/revenue'

const seconds = (ms: number) => Math.floor(ms / 1000)

/**
 * Someone without a company has no income under way, but may still have settled income.
 */
const underWay = ({ user: { id, company_id } }: Call) => company_id
  ? Array.from({ length: 90 }, (_, index) => {
      const random = randomOf(`income ${id} ${index}`)
      // Steps of 7 through 12 reach each of the first twelve projects before one repeats: 0, 7, 2,
      // 9 and so on. There must be at least twelve.
      const project = projects[index * 7 % 12]!
      // Orders lie 0.7 days apart, counted back from the last midnight: number 0 is the only one
      // of today, and number 10 is seven days old. That fills both weeks that the home page
      // compares.
      const ordered = midnightOf(Date.now()) - index * 0.7 * DAY
      // Every third income comes from a code and has p_from 2; the others have a keyword and 3.
      // The newest eight have a payment_at of 0, and every thirteenth lacks its apply_code.
      const isCode = index % 3 === 1
      return {
        id: 31_000 + index,
        project: { ...project, p_from: isCode ? 2 : 3, promotion_type: index % 10 === 4 ? 3 : 2 },
        apply_code: index % 13 === 12 ? '' : isCode ? `TG${100_200 + index}` : `长风渡春${index}`,
        payment_price: random.between(10, 90_000) / 100,
        order_at: seconds(ordered),
        payment_at: index < 8 ? 0 : seconds(ordered + 7 * DAY),
        search_total: index % 4 ? random.between(0, 900) : 0,
        task_total: index % 5 ? [] : [{ task_name: '拉新', credit_total: random.between(1, 40) }, { task_name: '付费', credit_total: random.between(0, 9) }],
      }
    })
  : []

/** Income that has reached the wallet is listed here with the same amount and day. */
const settled = (call: Call) => earned(call).filter(({ source }) => source === 'lumetra').map(({ id, amount, at }, index) => ({
  id: 41_000 + index,
  project: { ...projects.find(({ project_id }) => project_id === id)!, p_from: 3, promotion_type: 2 },
  apply_code: `长风渡春${index}`,
  payment_price: amount / 100,
  order_at: seconds(at),
  payment_at: seconds(at),
  search_total: 0,
  task_total: [{ task_name: '拉新', credit_total: 1 + index % 9 }],
}))

/** The income of the projects, the newest first. */
export const incomesOf = (call: Call) => [...underWay(call), ...settled(call)].sort((a, b) => b.order_at - a.order_at)

/**
 * An empty wish matches everything; otherwise the text is compared as a number.
 */
const isOf = (wanted: string, value: number) => !wanted || Number(wanted) === value

/** The companies that the user invited: three of them today, one of which is valid. */
const members = Array.from({ length: 27 }, (_, index) => {
  const name = ['小满的店', '山茶工作室', '北岸传媒有限责任公司第二分公司', '禾木优选', '南枝文化'][index % 5]!
  // The first three bind at load time, and only the second of them has status 2. That matches the
  // fixed 3 and 1 in center/data, so change them together. From the fourth on, each is two days
  // older than the one before, except the fifth, which has no time.
  return { company_id: 6200 + index, company_name: name, company_avatar: avatarOf(name), member_status: index % 3 && index !== 2 ? 2 : 1, bind_time: index === 4 ? 0 : seconds(Date.now() - Math.max(index - 2, 0) * 2 * DAY) }
})

export default {
  'POST /api/monetize_traffic/v1/promote/get_income_statistics_for_app': takes({ 'project_type_id?': text, 'vqr_pid?': text }, (call) => {
    const { text } = call
    const all = incomesOf(call).filter(({ project }) => isOf(text('project_type_id'), project.category) && isOf(text('vqr_pid'), project.project_id))
    // Counts whole days back from the last midnight, so 0 means today alone.
    const since = (days: number) => all.filter(({ order_at }) => order_at >= seconds(midnightOf(Date.now()) - days * DAY)).reduce((sum, { payment_price }) => sum + payment_price, 0)
    // The week starts on Monday: Wednesday gives (3 + 6) % 7 = 2 days back, Sunday 6. The weekday
    // is read at noon because midnight may still be the day before in UTC. For the month, the 17th
    // gives 16 days back.
    return { all_income: since(999), today_income: since(0), week_income: since((new Date(midnightOf(Date.now()) + DAY / 2).getUTCDay() + 6) % 7), month_income: since(Number(dateOf(Date.now()).slice(8)) - 1) }
  }),
  'POST /api/monetize_traffic/v1/promote/get_income_list_for_app': takes({ page_method: 1, cursor: text, page_size: int, 'project_type_id?': text, 'vqr_pid?': text, 'time?': listOf(int) }, (call) => {
    const [start, end] = call.list('time').map(Number)
    // The times are in milliseconds, and the last day is included in full by adding a DAY to its
    // start. Without a start there is no limit.
    return call.page(incomesOf(call).filter(({ project, order_at }) =>
      isOf(call.text('project_type_id'), project.category) && isOf(call.text('vqr_pid'), project.project_id)
      && (!start || (order_at * 1000 >= start && order_at * 1000 < end! + DAY))))
  }),

  'GET /api/promoter_center/v1/center/data': ({ user }) => ({ invite_code: `VQ${user.id}`, today_new_register: 3, today_new_valid: 1, month_estimated_income: 128_650 }),
  'POST /api/promoter_center/v1/center/member_list': takes({ member_status: 0, page: int, page_size: int }, call => call.page(members)),
  'GET /api/promoter_center/v1/center/income_overview': () => ({ total_settled_income: 1_286_500, total_pending_income: 48_200, today_estimated_income: 3000, week_estimated_income: 21_000, month_estimated_income: 128_650 }),
  'POST /api/promoter_center/v1/center/income_detail': takes({ 'time?': listOf(text), cursor: text, page_size: int }, (call) => {
    // Here the times are compared in seconds, both ends included; a missing one leaves its side
    // open.
    const [start = 0, end = Infinity] = call.list('time').map(Number)
    // Valid members go 1, 2, 3, 0 from today backwards, at 3000 each. The days with 0 are dropped,
    // so every fourth date is absent from the list.
    return call.page(Array.from({ length: 70 }, (_, index) => ({ date: seconds(midnightOf(Date.now())) - index * 86_400, valid_member_count: (index + 1) % 4, estimated_income: (index + 1) % 4 * 3000 }))
      .filter(({ date, valid_member_count }) => valid_member_count && date >= start && date <= end))
  }),
} satisfies Answers
