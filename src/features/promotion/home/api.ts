import type { Read, Reader } from '@/core/requests/answer'
import { flag, key, listOf, number, optional, orNone, record, text } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'
import { withGuestToken } from '../guest'

const PROMOTE = '/api/monetize_traffic/v1/promote/'

const project = record({
  project_id: key,
  name: text,
  icon: text,
  short_desc: text,
  /** Text of the back end: an amount, a share, or a rule. */
  price_text: text,
  /** 1 is paid by a share of commissions. */
  project_kind: number,
  /** The back end leaves it out for available projects. */
  project_available: value => value === undefined || flag(value),
  application_count: number,
  /** Cents. */
  max_price: number,
  max_individual_income: text,
})
export type PromotionHomeProject = Read<typeof project>
/** Without projects that are paid by commissions: these have their own pages. */
const projects: Reader<PromotionHomeProject[]> = value => listOf(project)(value).filter(({ project_kind }) => project_kind !== 1)

const snapshot = record({
  /** Unix seconds: the seven days of the figures, and the time they were taken. */
  current_start_at: text,
  current_end_at: text,
  snapshot_at: number,
  /** Cents. */
  income_amount: number,
  previous_income_amount: number,
  /** Hundredths of a percent. */
  change_rate_basis_points: number,
  /** From the oldest day on. */
  daily_income: listOf(record({ income_amount: number })),
  approved_refill_count: number,
  active_task_count: number,
})
export type PromotionHomeSnapshot = Read<typeof snapshot>

/** The back end sends a number or a name. */
const reminderType: Reader<0 | 1 | 2> = (value) => {
  const name = text(value)
  return name === '1' || name.endsWith('REFILL_REJECTED') ? 1 : name === '2' || name.endsWith('PROMO_PENDING_REFILL') ? 2 : 0
}
const reminder = record({ type: reminderType, count: number, project_id: orNone(text), p_from: text, keyword: text, record_id: orNone(text) })
/** `type` 1: reports were refused; 2: works wait to be reported. */
export type PromotionHomeActionReminder = Read<typeof reminder>

const category = record({ project_type_id: key, project_type_name: text, gameplay_image: text })
export type PromotionHomeCategory = Read<typeof category>

const receipt = record({ masked_user_name: text, project_name: text, income_amount: text, project_id: key, project_available: flag })

/** Modules that the back end can't serve now. */
const moduleNames: Record<string, 'recommendations' | 'categories'> = {
  5: 'recommendations',
  PROMOTION_HOME_MODULE_RECOMMEND_PROJECTS: 'recommendations',
  6: 'categories',
  PROMOTION_HOME_MODULE_PROJECT_CATEGORIES: 'categories',
}

/** The rows of one section. When they can't be read, only this section is missing, not the whole page. */
const section = <Row>(rows: Reader<Row[]>): Reader<Row[]> => (value) => {
  try {
    return rows(value)
  }
  catch (failure) {
    console.debug('a section of the promotion home can\'t be read', failure)
    return []
  }
}

const home = record({
  user_type: value => value === 'PROMOTION_HOME_USER_TYPE_EXPERIENCED' || value === 2 || value === '2' ? 'experienced' as const : 'new' as const,
  snapshot: optional(snapshot),
  action_reminder: optional(reminder),
  latest_orders: section(listOf(receipt)),
  recommend_projects: section(projects),
  project_categories: section(listOf(category)),
  unavailable_modules: value => listOf(text)(value).map(name => moduleNames[name]),
  display_avatar_pool: listOf(text),
})
export type PromotionHome = Read<typeof home>

export const getPromotionHome = () =>
  requestV3({ url: `${PROMOTE}get_promotion_home`, payload: withGuestToken({}), ignoreDefaultErrorToast: true, read: home })

const PAGE_SIZE = 20
/** All projects of a category. */
export async function listCategoryProjects(project_type_id: string | number): Promise<PromotionHomeProject[]> {
  const found: PromotionHomeProject[] = []
  for (let page = 1, seen = 0; ; page++) {
    const { list, total, count } = await requestV3({
      url: `${PROMOTE}get_promotion_home_project_list`,
      method: 'POST',
      payload: withGuestToken({ project_type_id, page, page_size: PAGE_SIZE }),
      ignoreDefaultErrorToast: true,
      read: answer => ({ ...record({ list: projects, total: number })(answer), count: record({ list: listOf(value => value) })(answer).list.length }),
    })
    found.push(...list)
    seen += count
    if (!count || (total > 0 && seen >= total))
      return found
  }
}

// --- The first income -------------------------------------------------------------------------

const claim = record({ should_show: flag, claim_token: text, income_amount: number, /** unix seconds */ claim_expired_at: number })
export const claimFirstIncomePopup = () =>
  requestV3({ url: `${PROMOTE}claim_first_income_popup`, method: 'POST', ignoreDefaultErrorToast: true, read: claim })
export const exposeFirstIncomePopup = (claim_token: string) =>
  requestV3({ url: `${PROMOTE}expose_first_income_popup`, method: 'POST', payload: { claim_token }, ignoreDefaultErrorToast: true })

// --- Rankings ---------------------------------------------------------------------------------

const RANKING = '/api/monetize_traffic/v1/discovery_ranking/'
const ranked = <T>(name: string, row: Reader<T>) => (limit: number) => requestV3({
  url: `${RANKING}${name}`,
  method: 'POST',
  payload: withGuestToken({ limit }),
  ignoreDefaultErrorToast: true,
  read: record({ list: listOf(row) }),
}).then(({ list }) => list)

export const getProjectRanking = ranked('get_project_ranking', record({ project_id: key, rank: number, icon: text, name: text, application_count: number, max_individual_income: text }))
export const getExpertRanking = ranked('get_expert_ranking', record({ id: key, rank: number, avatar: text, display_nickname: text, income: text }))
