import type { IncomeTimeRange } from './beijing'
import type { Read } from '@/core/requests/answer'
import { listOf, neededText, number, record, text } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'

/** What the projects of the person have earned and settled. Amounts are texts of cents. */
const PATH = '/api/income_settlement/v1/income'

/** Of this category are all of them. */
export const ALL = '0'

const category = record({ project_category_id: text, project_category_name: text })
const day = record({ date: neededText, income: text })
export type IncomeDailyItem = Read<typeof day>

const project = record({
  /** What it earned with; some have a page of their own. */
  source: text,
  source_project_id: text,
  date: neededText,
  project_icon: text,
  project_name: text,
  income: text,
})
export type IncomeProjectItem = Read<typeof project>

const share = record({ project_name: text, ratio_per_mille: number, income: text })
/** All time is no time at all. */
const question = (project_category_id: string, time: IncomeTimeRange) => ({ project_category_id, ...time.length && { time } })

export const getIncomeCategoryList = () =>
  requestV3({ url: `${PATH}/category_list`, read: record({ list: listOf(category) }) })

export const getIncomeProjectSummary = (categoryId: string, time: IncomeTimeRange) =>
  requestV3({ url: `${PATH}/project_summary`, method: 'POST', payload: question(categoryId, time), read: record({ income: text }) })

export const getIncomeProjectRatio = (categoryId: string, time: IncomeTimeRange) =>
  requestV3({ url: `${PATH}/project_ratio`, method: 'POST', payload: question(categoryId, time), read: record({ list: listOf(share), total_income: text }) })

/** Unix seconds; 0 while nothing has come in. */
export const getIncomeProjectFirstIncomeTime = (project_category_id: string) =>
  requestV3({ url: `${PATH}/project_first_income_time`, payload: { project_category_id }, read: record({ first_income_at: neededText }) })
    .then(({ first_income_at }) => Number(first_income_at) || 0)

export const getIncomeProjectDailyList = (categoryId: string, time: IncomeTimeRange) =>
  requestV3({ url: `${PATH}/project_daily_list`, method: 'POST', payload: question(categoryId, time), read: record({ list: listOf(day) }) })

export const getIncomeProjectDailyDetail = (categoryId: string, time: IncomeTimeRange) =>
  requestV3({ url: `${PATH}/project_daily_detail`, method: 'POST', payload: question(categoryId, time), read: record({ list: listOf(project) }) })
