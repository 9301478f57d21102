/*
 * Describes the income posters a user can choose and builds the address of the web page that draws
 * one. A template's key, ranges and category rule feed `posterAddress`, which turns the range into
 * seconds and puts everything into the query.
 */
import type { IncomeTimeRange } from './beijing'
import { beijingDate } from '@/core/figures/beijing'
import { buildQuery } from '@/runtime/query'
import { buildEnv, posterViewBaseUrl, wechatAppId } from '@/settings'
import { ALL } from './api'
import { addBeijingDays, beijingDayRange, incomeDatePresets, incomeRangeByPreset } from './beijing'

export interface PosterTemplate {
  key: string
  label: string
  /** The values of its ranges; the default isn't always the first. */
  ranges: string[]
  usual: string
  /** True when it shows one category, false when it always shows all. */
  hasCategory: boolean
}

const months = ['thisMonth', 'lastMonth']
const anyRange = ['last7', 'last15', 'last30', ...months]

export const revenuePosterTemplates: PosterTemplate[] = [
  { key: 'detail', label: '收益明细', ranges: anyRange, usual: 'last15', hasCategory: true },
  { key: 'calendar', label: '收益日历', ranges: months, usual: 'thisMonth', hasCategory: true },
  { key: 'analysis', label: '来源分析', ranges: anyRange, usual: 'thisMonth', hasCategory: false },
]

/**
 * `last15` exists only for posters and is no preset, so it is handled here and in `posterRange`.
 * Any other value must be a preset, or reading the label throws.
 */
export const rangeLabel = (range: string): string =>
  range === 'last15' ? '近15天' : incomeDatePresets.find(({ value }) => value === range)!.label

export function posterRange(range: string, today = beijingDate()): IncomeTimeRange {
  // Today and the 14 days before it make 15: on 2025-03-20, the range starts on 2025-03-06. Unlike
  // the ranges that exclude today, posters include it.
  return range === 'last15' ? beijingDayRange(addBeijingDays(today, -14), today) : incomeRangeByPreset({ type: range, custom: [] }, false, today)
}

interface PosterWish {
  template: PosterTemplate
  range: string
  categoryId: string
  user: { id: number, company_id: number }
}

/** The address of the web page that shows the poster. */
export function posterAddress({ template, range, categoryId, user }: PosterWish): string {
  const [start_at, end_at] = posterRange(range)
  return `${posterViewBaseUrl}/incomePoster?${buildQuery({
    type: template.key,
    project_category_id: template.hasCategory ? categoryId : ALL,
    company_id: user.company_id,
    user_id: user.id,
    start_at,
    end_at,
    app_id: wechatAppId,
    env_version: buildEnv === 'prod' ? 'release' : 'trial',
  })}`
}
