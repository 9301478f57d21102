import dayjs from 'dayjs'
import { PlatformId } from '@/trade/platforms/platforms'

/** The id for the sales on all platforms together. */
export const ALL = 0

/** `rankType` is the back end's number for the board on this platform. */
interface BoardPlatform { id: number, label: string, rankType: number }
export interface Board {
  /** The board's number in links and on other pages. */
  value: number
  title: string
  narrowedBy?: 'category' | 'province'
  platforms: readonly BoardPlatform[]
}

const on = (id: number, label: string, rankType: number): BoardPlatform => ({ id, label, rankType })

/** Rankings by sales: of all companies, in a category, in a region. */
export const boards: readonly Board[] = [
  {
    value: 13,
    title: '销售榜',
    platforms: [on(PlatformId.DOUYIN, '抖音', 13), on(PlatformId.KUAISHOU, '快手', 14), on(PlatformId.TAOBAO, '淘宝', 12), on(PlatformId.WEIXIN, '视频号', 20), on(ALL, '全网', 11)],
  },
  { value: 12, title: '类目榜', narrowedBy: 'category', platforms: [on(PlatformId.DOUYIN, '抖音', 15)] },
  {
    value: 11,
    title: '地域榜',
    narrowedBy: 'province',
    platforms: [on(PlatformId.DOUYIN, '抖音', 18), on(PlatformId.KUAISHOU, '快手', 19), on(PlatformId.WEIXIN, '视频号', 21), on(ALL, '全网', 17)],
  },
]

/** "2026-05-31" is a day's board, "2026-05" a month's. */
export const isMonth = (date: string): boolean => date.length === 7
/** The newest daily board is yesterday's. */
export const dayBefore = (today: string): string => dayjs(today).subtract(1, 'day').format('YYYY-MM-DD')

/** The dates that the user can choose: the last fifteen days, or three months. */
export function boundsOf(date: string, today: string) {
  const now = dayjs(today)
  const [first, last] = isMonth(date)
    ? [now.startOf('month').subtract(2, 'month'), now]
    : [now.subtract(15, 'day'), now.subtract(1, 'day')]
  return { minDate: first.valueOf(), maxDate: last.valueOf() }
}
