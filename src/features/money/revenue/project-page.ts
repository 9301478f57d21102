import type { IncomeProjectItem } from './api'
import { buildQuery } from '@/runtime/query'
import { beijingDayRange } from './beijing'

/** The names of the presets on the projects' own pages. */
const rangeTypes: Record<string, string> = { today: 'today', last7: '7d', last30: '30d', thisMonth: 'current_month', lastMonth: 'last_month', all: 'all' }

const pages: Record<string, (project: IncomeProjectItem, day: string) => string> = {
  lumetra: ({ source_project_id, project_name }, day) =>
    `/subpackages/packageForPromotion/income/main?${day}&${buildQuery({ source_project_id, project_name })}`,
  slice: (_, day) => `/subpackages/packageForLiveSlice/talent-market/main?tab=2&${day}`,
}

export const hasProjectPage = ({ source }: IncomeProjectItem): boolean => source in pages

/** The page with the details of a project's income on that day. */
export function projectPage(project: IncomeProjectItem, preset: string): string | undefined {
  const [start_at, end_at] = beijingDayRange(project.date)
  return pages[project.source]?.(project, buildQuery({ start_at, end_at, range_type: rangeTypes[preset] }))
}
