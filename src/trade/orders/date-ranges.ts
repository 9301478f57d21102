import { dateRangeNames } from '@/core/figures/dates'
import { PlatformId } from '../platforms/platforms'

/** The date ranges that a platform's orders can be filtered by. */
export function getDateRangeOptions(platformId?: number): { label: string, value: string }[] {
  const hasAll = platformId === PlatformId.DOUYIN || platformId === PlatformId.TAOBAO
  return [...dateRangeNames, ...hasAll ? [{ label: '全部', value: 'all' }] : []]
}
