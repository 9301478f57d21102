import type { DouyinMonthReportInfo, MonthReportSummary } from './api'
import { shallowRef } from 'vue'
import { beijingDate, beijingDayStart } from '@/core/figures/beijing'
import { PlatformId } from '@/trade/platforms/platforms'
import { getDouyinMonthReport, getMonthReport } from './api'
import { reportTypeByPlatform } from './platforms'

export interface MonthReportParameters {
  platformId: number
  /** Unix seconds of any moment in the month. */
  datetime: number
  companyId: number
  userId: number
}

/** `version` 1 is the short report that every platform has, 2 Douyin's own. */
export type MonthReport = { version: 1, info: MonthReportSummary } | { version: 2, info: DouyinMonthReportInfo }
type Status = 'idle' | 'loading' | 'ready' | 'empty' | 'forbidden' | 'error'

/** The reports' months begin in Beijing, wherever the phone is. */
export const monthStartText = (datetime: number): string =>
  String(beijingDayStart(`${beijingDate(datetime * 1000).slice(0, 7)}-01`))

async function shortReport({ platformId, datetime }: MonthReportParameters): Promise<MonthReport | undefined> {
  const type = reportTypeByPlatform[platformId]
  if (!type)
    throw new Error(`no reports of platform ${platformId}`)
  const info = await getMonthReport(datetime, type)
  return info.month_date ? { version: 1, info } : undefined
}

/** The refusal is in the HTTP status or in the answer itself. */
const isForbidden = (failure: unknown) =>
  (failure as { statusCode?: number } | undefined)?.statusCode === 403 || (failure instanceof Error && failure.message.startsWith('403:'))

/** Loads the report for the current parameters. An answer is ignored when they have changed meanwhile. */
export function useMonthReportLoader(getParameters: () => MonthReportParameters) {
  const status = shallowRef<Status>('idle')
  const result = shallowRef<MonthReport>()
  let generation = 0

  function reset(): void {
    generation++
    result.value = undefined
    status.value = 'idle'
  }

  async function load(): Promise<void> {
    reset()
    const mine = generation
    const asked = getParameters()
    const isDouyin = asked.platformId === PlatformId.DOUYIN
    if (!asked.datetime || !asked.platformId || (isDouyin && !(asked.companyId && asked.userId)))
      return
    const isCurrent = () => mine === generation && JSON.stringify(asked) === JSON.stringify(getParameters())

    status.value = 'loading'
    try {
      const own = isDouyin ? await getDouyinMonthReport(monthStartText(asked.datetime)) : 'short'
      if (!isCurrent())
        return
      const report = own === 'short' ? await shortReport(asked) : own === 'none' ? undefined : { version: 2, info: own } as const
      if (!isCurrent())
        return
      result.value = report
      status.value = report ? 'ready' : 'empty'
    }
    catch (failure) {
      if (isCurrent())
        status.value = isForbidden(failure) ? 'forbidden' : 'error'
    }
  }

  return { status, result, load, reset }
}
