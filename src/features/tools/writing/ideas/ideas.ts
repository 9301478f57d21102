import type { Inspiration } from './api'
import dayjs from 'dayjs'
import { formatCount } from '@/core/figures/numbers'
import { shorten } from '@/core/figures/text'

export const IDEAS = 'subpackages/packageForToolbox/idea-creator/index'
export const IDEA_DETAIL = 'subpackages/packageForToolbox/idea-creator-detail/main'

export type IdeaSort = 'LIKE_COUNT' | 'ORDER_NUM'
export const ideaSorts: readonly { id: IdeaSort, label: string }[] = [
  { id: 'LIKE_COUNT', label: '点赞榜' },
  { id: 'ORDER_NUM', label: '销量榜' },
]

const DAY = 86_400

export interface PublishWindow {
  label: string
  /** The back end's numbers of the rankings. */
  sortTypes: Record<IdeaSort, number>
  sales: keyof Inspiration & `product_order_num_${string}`
  /** Whole days before today; 0: the 24 hours until now. */
  days: number
}
export const publishWindows: readonly PublishWindow[] = [
  { label: '近24小时', sortTypes: { LIKE_COUNT: 1, ORDER_NUM: 4 }, sales: 'product_order_num_1d', days: 0 },
  { label: '近7日', sortTypes: { LIKE_COUNT: 2, ORDER_NUM: 5 }, sales: 'product_order_num_7d', days: 7 },
  { label: '近30日', sortTypes: { LIKE_COUNT: 3, ORDER_NUM: 6 }, sales: 'product_order_num_30d', days: 30 },
]

/** Unix seconds. */
export function publishTimes({ days }: PublishWindow, now = dayjs()): { start_publish_time: number, end_publish_time: number } {
  return days
    ? { start_publish_time: now.subtract(days, 'day').startOf('day').unix(), end_publish_time: now.subtract(1, 'day').endOf('day').unix() }
    : { start_publish_time: now.unix() - DAY, end_publish_time: now.unix() }
}

/** From ten thousand on, the count is rounded up to the next thousand. */
export const countText = (count: number): string =>
  count >= 10_000 ? `${Math.ceil((count + 1) / 1000)}000+` : String(formatCount(count))

const cut = (text: string, length: number) => `${text.slice(0, length)}...`

/** Long titles are cut so that they fill one or two lines. */
export const shortTitle = (title: string): string =>
  title.length > 43 ? cut(title, 43) : title.length > 20 && title.length < 24 ? cut(title, 21) : title

export const shortName = (name: string): string => shorten(name, 6)
