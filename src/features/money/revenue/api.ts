import type { IncomeTimeRange } from './beijing'
import type { Read } from '@/core/requests/answer'
import { listOf, neededText, number, record, text } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'

/** The settled income of the user's projects. Amounts are texts in cents. */
const PATH = '/api/income_settlement/v1/income'

/** The category that stands for all categories. */
export const ALL = '0'

const category = record({ project_category_id: text, project_category_name: text })
const day = record({ date: neededText, income: text })
export type IncomeDailyItem = Read<typeof day>

const project = record({
  /** The kind of project; some kinds have a page of their own. */
  source: text,
  source_project_id: text,
  date: neededText,
  project_icon: text,
  project_name: text,
  income: text,
})
export type IncomeProjectItem = Read<typeof project>

const share = record({ project_name: text, ratio_per_mille: number, income: text })
/** For all time, the request holds no dates. */
const question = (project_category_id: string, time: IncomeTimeRange) => ({ project_category_id, ...time.length && { time } })

export const getIncomeCategoryList = () =>
  requestV3({ url: `${PATH}/category_list`, read: record({ list: listOf(category) }) })

export const getIncomeProjectSummary = (categoryId: string, time: IncomeTimeRange) =>
  requestV3({ url: `${PATH}/project_summary`, method: 'POST', payload: question(categoryId, time), read: record({ income: text }) })

export const getIncomeProjectRatio = (categoryId: string, time: IncomeTimeRange) =>
  requestV3({ url: `${PATH}/project_ratio`, method: 'POST', payload: question(categoryId, time), read: record({ list: listOf(share), total_income: text }) })

/** Unix seconds; 0 while there is no income. */
export const getIncomeProjectFirstIncomeTime = (project_category_id: string) =>
  requestV3({ url: `${PATH}/project_first_income_time`, payload: { project_category_id }, read: record({ first_income_at: neededText }) })
    .then(({ first_income_at }) => Number(first_income_at) || 0)
    // The back end sends seconds or milliseconds.
    .then(time => time > 9_999_999_999 ? time / 1000 : time)

export const getIncomeProjectDailyList = (categoryId: string, time: IncomeTimeRange) =>
  requestV3({ url: `${PATH}/project_daily_list`, method: 'POST', payload: question(categoryId, time), read: record({ list: listOf(day) }) })

export const getIncomeProjectDailyDetail = (categoryId: string, time: IncomeTimeRange) =>
  requestV3({ url: `${PATH}/project_daily_detail`, method: 'POST', payload: question(categoryId, time), read: record({ list: listOf(project) }) })
