/*
 * Asks for income totals, income records and project types. Totals and records take the same
 * scope, whose empty parts are left out, and both lists are paged by a cursor that starts empty.
 */
import type { Read } from '@/core/requests/answer'
import { listOf, number, record, text } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'

/** The income of the projects. Amounts are yuan. */
const PROMOTE = '/api/monetize_traffic/v1/promote/'

/**
 * An empty text means no restriction.
 */
interface IncomeScope { project_type_id: string, vqr_pid: string }
/**
 * { project_type_id: '', vqr_pid: '501' } becomes { vqr_pid: '501' }.
 */
const withoutEmpty = (scope: object) => Object.fromEntries(Object.entries(scope).filter(([, value]) => value))

export const getIncomeStatistics = (scope: IncomeScope) => requestV3({
  url: `${PROMOTE}get_income_statistics_for_app`,
  method: 'POST',
  payload: withoutEmpty(scope),
  read: record({ all_income: number, today_income: number, week_income: number, month_income: number }),
})

/**
 * `id` may be empty, so it can't be relied on to tell records apart.
 */
const income = record({
  id: text,
  project: record({ name: text, icon: text, p_from: number, promotion_type: number }),
  apply_code: text,
  payment_price: number,
  /** Seconds or milliseconds, like the next one. */
  order_at: text,
  payment_at: text,
  search_total: number,
  task_total: listOf(record({ task_name: text, credit_total: text })),
})
export type PromotionIncomeRecord = Read<typeof income>

/** `time`: the first moments of the first and the last day, in ms. */
export const listIncome = ({ cursor, time, ...scope }: IncomeScope & { cursor: string, time?: readonly [number, number] }) => requestV3({
  url: `${PROMOTE}get_income_list_for_app`,
  method: 'POST',
  payload: { page_method: 1, cursor, page_size: 20, ...withoutEmpty(scope), time },
  read: record({ list: listOf(income), next_cursor: text }),
})

const projectType = record({ tag_id: text, tag_name: text, status: number })
export type ProjectType = Read<typeof projectType>

/** All of them, also those that have ended. */
export async function listAllProjectTypes(): Promise<ProjectType[]> {
  const all: ProjectType[] = []
  // Holds every cursor sent so far, the empty one of the first page included.
  const asked = new Set<string>()
  // The last page's empty cursor was already asked, which ends the loop; so does a cursor that
  // comes back, which would otherwise go round forever.
  for (let cursor = ''; !asked.has(cursor);) {
    asked.add(cursor)
    const { list, next_cursor } = await requestV3({
      url: `${PROMOTE}get_project_tag_list`,
      method: 'POST',
      payload: { page_method: 1, cursor, page_size: 100, belong_subject: 2 },
      read: record({ list: listOf(projectType), next_cursor: text }),
    })
    all.push(...list)
    // A cursor of nothing but spaces counts as empty and ends the list too.
    cursor = next_cursor.trim()
  }
  return all
}
