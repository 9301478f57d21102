/*
 * Loads, counts and clears the products a user has viewed on three platforms, and groups them by
 * day for display. Each platform's entry carries its own path, request function and page address,
 * so `post` and the functions built on it need no cases per platform. The list is read in portions
 * by cursor, and the rows gathered so far go to `daysOf`. The platform viewed last is kept by the
 * back end, not on the phone.
 */
import type { Read, Reader } from '@/core/requests/answer'
import type { RequestOptions } from '@/core/requests/request'
import { formatUnixSeconds } from '@/core/figures/dates'
import { key, listOf, number, record, text } from '@/core/requests/answer'
import { askV2, requestV2, requestV3 } from '@/core/requests/request'
import { buildQuery } from '@/runtime/query'
import { PlatformId } from '@/trade/platforms/platforms'
import douyin from '@/ui/icons/douyin.svg'
import kuaishou from '@/ui/icons/kuaishou.svg'
import weixin from '@/ui/icons/weixin.svg'

const viewHistoryItem = record({
  /** Unix seconds. */
  last_view_at: number,
  status: number,
  product_id: key,
  cover: text,
  title: text,
  /** Cents. */
  price: number,
  commission_amount: number,
  /** Hundredths of a percent. */
  commission_rate: number,
  // Ids for the product's page; each platform uses other ones.
  activity_goods_id: text,
  activity_id: text,
  pre_activity_id: text,
  plan_id: text,
  sub_item_id: text,
})
/** A product of the browsing history. */
export type ViewHistoryItem = Read<typeof viewHistoryItem>

export const GONE = 2

// --- The platforms ----------------------------------------------------------------------------

const PATH = 'v1/activity_promotion'
const channel = (name: string) => `/api/${name}_product_channel/v1/promotion`

interface Platform {
  id: PlatformId
  name: string
  icon: string
  /** The start of the requests' path. */
  path: string
  /**
   * Resolves to what the reader returns, without an envelope; `countViewHistory` relies on this
   * when it takes `total` directly.
   */
  ask: <T>(options: RequestOptions<T>) => Promise<T>
  detail: (item: ViewHistoryItem) => string
}

export const platforms: Platform[] = [
  {
    id: PlatformId.DOUYIN,
    name: '抖音',
    icon: douyin,
    path: `/zevo/${PATH}`,
    ask: askV2,
    detail: ({ activity_goods_id }) => `/subpackages/packageForRank/selection-detail/main?${buildQuery({ activity_goods_id })}`,
  },
  {
    id: PlatformId.KUAISHOU,
    name: '快手',
    icon: kuaishou,
    path: channel('kuaishou'),
    ask: requestV3,
    detail: ({ activity_id, product_id, pre_activity_id }) => `/subpackages/packageForKsZevo/zevo-goods-detail/main?${buildQuery({ activity_id, product_id, pre_activity_id })}`,
  },
  {
    id: PlatformId.WEIXIN,
    name: '视频号',
    icon: weixin,
    path: channel('weixin'),
    ask: requestV3,
    detail: ({ product_id, plan_id, sub_item_id }) => `/subpackages/packageForWxZevo/zevo-goods-detail/main?${buildQuery({ product_id, plan_id, sub_item_id })}`,
  },
]
/**
 * An id without an entry gets the first platform, so the order of the list matters: Douyin is the
 * fallback.
 */
export const platformOf = (id: number): Platform => platforms.find(platform => platform.id === id) ?? platforms[0]!

/**
 * The default error toast is off, so the caller has to deal with a failure.
 */
const post = <T>({ ask, path }: Platform, name: string, payload: object, read?: Reader<T>) =>
  ask<T>({ url: `${path}/${name}`, method: 'POST', payload, ignoreDefaultErrorToast: true, read })

export const listViewHistory = (platform: Platform, cursor: string) =>
  post(platform, 'view_history_list', { cursor }, record({ list: listOf(viewHistoryItem), next_cursor: text }))
export const countViewHistory = async (platform: Platform) =>
  (await post(platform, 'view_history_total', {}, record({ total: number }))).total
/**
 * Removes either everything, together with a cursor, or the listed products; the type keeps the
 * two forms apart.
 */
export const removeViewHistory = (platform: Platform, which: { all: true, cursor: string } | { product_id: ViewHistoryItem['product_id'][] }) =>
  post(platform, 'remove_view_history', which)

/** The back end's name for the platform viewed last on this page. */
const MEMORY = 'product_view_history'
/**
 * The same name is the answer's field here and the `type` when saving, so both must change
 * together. Without a stored value the result is 0.
 */
export const getHistoryPlatform = async () =>
  (await requestV2({ url: '/zevo/api/v1/get_default_platform', read: record({ [MEMORY]: number }) }))[MEMORY] ?? 0
export const saveHistoryPlatform = (platform: PlatformId) =>
  requestV2({ url: '/zevo/api/v1/set_default_platform', method: 'POST', payload: { platform, type: MEMORY } })

// --- Days -------------------------------------------------------------------------------------

export interface ViewHistoryDay {
  /** YYYY-MM-DD */
  date: string
  weeks: string
  list: ViewHistoryItem[]
}

/**
 * Starts with Sunday because `getDay()` returns 0 for it.
 */
const weekdays = ['周日', '周一', '周二', '周三', '周四', '周五', '周六']

/** Groups the rows by day. Unchanged days keep their record of `before`, so that they aren't drawn again. */
export function daysOf(rows: readonly ViewHistoryItem[], before: readonly ViewHistoryDay[] = []): ViewHistoryDay[] {
  const days = new Map<string, ViewHistoryDay>()
  for (const row of rows) {
    const date = formatUnixSeconds(row.last_view_at, 'YYYY-MM-DD')
    // The first row of a date creates its day. A Map keeps the order of insertion, so days follow
    // the order of the rows. `Date` expects milliseconds, hence the factor 1000.
    const day = days.get(date) ?? { date, weeks: weekdays[new Date(row.last_view_at * 1000).getDay()]!, list: [] }
    day.list.push(row)
    days.set(date, day)
  }
  // An old day is reused if its date, its number of rows and its first row, compared by identity,
  // are the same. If a day had 3 rows and the next portion adds 2, 5 differs from 3 and the day
  // gets a new record, while the other days keep theirs. Rows loaded afresh are new objects and
  // therefore always give new days.
  return [...days.values()].map(day => before.find(old => old.date === day.date && old.list.length === day.list.length && old.list[0] === day.list[0]) ?? day)
}
