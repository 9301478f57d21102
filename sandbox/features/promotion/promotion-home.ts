/*
 * Builds the promotion home page, the project lists and the rankings. Guests and newer users get
 * the general parts of the page; after more than 30 days a user also gets a snapshot of the income
 * and perhaps a reminder. Those two are worked out on each call from the same incomes, vouchers
 * and refills that the other promotion pages use, so nothing is stored here. The lists all derive
 * from the shared projects.
 */
import type { Answers, Call } from '../../answers'
import { open, takes } from '../../answers'
import { avatarOf } from '../../pictures'
import { id, int, text } from '../../takes'
import { projectCategories, projectNames, projects } from '../../world/projects'
import { DAY, midnightOf } from '../../world/time'
import { incomesOf } from './promotion-income'
import { refillsOf, vouchersOf } from './promotion-records'

const seconds = (ms: number) => Math.floor(ms / 1000)
/** The seven days until yesterday, as the income page lists them. */
function snapshot(call: Call) {
  const midnight = midnightOf(Date.now())
  const incomes = incomesOf(call)
  // Adds up one day's income in hundredths. Each price is rounded before it is added, because a
  // decimal price times 100 may miss the whole number by a fraction. The comparison needs
  // midnights that lie exactly one DAY apart.
  const incomeOf = (daysAgo: number) => incomes
    .filter(({ order_at }) => midnightOf(order_at * 1000) === midnight - daysAgo * DAY)
    .reduce((sum, { payment_price }) => sum + Math.round(payment_price * 100), 0)
  // Counts down from 14 to 8 days ago and from 7 to 1, so both weeks run from the oldest day to
  // the latest and today is in neither.
  const [before, last] = [14, 7].map(first => Array.from({ length: 7 }, (_, index) => incomeOf(first - index))) as [number[], number[]]
  const [previous_income_amount, income_amount] = [before, last].map(days => days.reduce((sum, day) => sum + day, 0)) as [number, number]
  // The end is the last second of yesterday, which is why the refills below are compared with it
  // inclusively.
  const [start, end] = [seconds(midnight - 7 * DAY), seconds(midnight) - 1]
  // The change is in basis points: from 10000 to 12000 it is 2000. After a week without income it
  // is 0, which avoids dividing by zero. A task counts as active when its voucher has apply_status
  // 3 and no refill yet.
  return {
    current_start_at: start,
    current_end_at: end,
    snapshot_at: seconds(Date.now()),
    income_amount,
    previous_income_amount,
    change_rate_basis_points: previous_income_amount ? Math.round((income_amount / previous_income_amount - 1) * 10_000) : 0,
    daily_income: last.map(income_amount => ({ income_amount })),
    approved_refill_count: refillsOf(call).filter(({ status, refill_at }) => status === 2 && refill_at >= start && refill_at <= end).length,
    active_task_count: vouchersOf(call).filter(({ apply_status, refill_count }) => apply_status === 3 && !refill_count).length,
  }
}
/** Vouchers of the last month that no work was reported for. */
function reminder(call: Call) {
  // Differs from the active tasks of the snapshot in the time limit, so the count here can be
  // lower.
  const waiting = vouchersOf(call).filter(({ apply_status, refill_count, review_at }) => apply_status === 3 && !refill_count && review_at >= seconds(Date.now() - 30 * DAY))
  // With nothing waiting this is undefined, and the page shows no reminder. The count covers all
  // waiting vouchers, but the project and keyword are those of the first one in the order of
  // vouchersOf.
  return waiting[0] && { type: 'PROMOTION_REMINDER_PROMO_PENDING_REFILL', count: waiting.length, project_id: String(waiting[0].project.id), p_from: waiting[0].p_from, keyword: waiting[0].apply_code, record_id: String(waiting[0].record_id) }
}
/**
 * Exactly 30 days isn't enough, and a guest never is. The result is a plain boolean that tells
 * TypeScript nothing about the user, so the callers below test for the user once more.
 */
const isExperienced = (user?: Call['user']) => !!user && user.join_days > 30

/**
 * The home call takes the user out of the call and puts it back in once it is known to exist, as
 * snapshot and reminder need a Call with a user. The project ranking sorts a copy, since sort
 * works in place and would otherwise reorder projects for everyone who imports it.
 */
export default {
  'GET /api/monetize_traffic/v1/promote/get_promotion_home': open(({ user, ...call }) => ({
    user_type: isExperienced(user) ? 2 : 1,
    snapshot: user && isExperienced(user) ? snapshot({ ...call, user }) : undefined,
    action_reminder: user && isExperienced(user) ? reminder({ ...call, user }) : undefined,
    latest_orders: projects.slice(0, 6).map((project, index) => ({ order_id: index + 1, masked_user_name: index ? `${'橙南小山禾'[index % 5]}**` : '', project_name: project.name, income_amount: String(1200 + index * 777), project_id: project.project_id, project_available: project.project_available })),
    recommend_projects: projects.slice(0, 5),
    project_categories: projectCategories,
    unavailable_modules: [],
    display_avatar_pool: projectNames.map(avatarOf),
  })),
  'POST /api/monetize_traffic/v1/promote/get_promotion_home_project_list': takes({ project_type_id: id, page: int, page_size: int }, open(({ number }) => {
    const all = projects.filter(({ category }) => category === number('project_type_id'))
    // Pages count from 1 here: page 2 with 10 a page starts at index 10.
    const start = (number('page') - 1) * number('page_size')
    return { list: all.slice(start, start + number('page_size')), total: all.length }
  })),
  'POST /api/monetize_traffic/v1/promote/claim_first_income_popup': () => ({ should_show: false }),
  'POST /api/monetize_traffic/v1/promote/expose_first_income_popup': takes({ claim_token: text }, () => null),
  'POST /api/monetize_traffic/v1/discovery_ranking/get_project_ranking': takes({ limit: int }, open(({ number }) => ({
    list: [...projects].sort((a, b) => b.application_count - a.application_count).slice(0, number('limit')).map((project, index) => ({ ...project, rank: index + 1 })),
  }))),
  'POST /api/monetize_traffic/v1/discovery_ranking/get_expert_ranking': takes({ limit: int }, open(({ number }) => ({
    list: projectNames.concat(projectNames).slice(0, number('limit')).map((name, index) => ({ id: index + 1, rank: index + 1, avatar: avatarOf(name), display_nickname: index === 3 ? '' : `${name[0]}**`, income: String(880_000 - index * 51_234) })),
  }))),
  'POST /api/monetize_traffic/v1/promote/get_project_tag_list': takes({ page_method: 1, cursor: text, page_size: int, 'tag_type?': 1, belong_subject: 2, 'status?': 1 }, open(() =>
    ({ list: projectCategories.map(({ project_type_id, project_type_name }) => ({ tag_id: String(project_type_id), tag_name: project_type_name, status: 1 })), next_cursor: '' }))),
  'POST /api/monetize_traffic/v1/promote/get_project_list': takes({ page_method: [1, 2], 'page?': int, page_size: int, 'cursor?': text, get_vqr: 1, vqr_status: 1, 'tab_type?': 1, 'is_hot?': 1, 'tag_project_type?': id, 'vqr_pid?': int }, open((call) => {
    const { number } = call
    // A filter that reads as 0 is off. Projects that aren't available are always left out, and hot
    // ones need more than 7000 applications.
    const found = projects
      .filter(({ project_id, project_available }) => project_available && (!number('vqr_pid') || project_id === number('vqr_pid')))
      .filter(({ category }) => !number('tag_project_type') || category === number('tag_project_type'))
      .filter(({ application_count }) => !number('is_hot') || application_count > 7000)
      .map(project => ({
        ...project,
        id: project.project_id,
        price: 880,
        task_list: [{ task_name: '拉新', price: 8.8, js_fs: 1 }, { task_name: '付费', price: 30, js_fs: 2 }],
      }))
    return call.page(found)
  })),
} satisfies Answers
