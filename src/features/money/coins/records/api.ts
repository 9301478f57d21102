import type { Read } from '@/core/requests/answer'
import { listOf, number, record, text } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'

const area = '/api/user_point/v1'
const paging = { page_method: 2, page_size: 15 }

const coinRow = record({
  /** 1 earned, 2 spent, 0 not credited yet. */
  type: number,
  point: number,
  scene_title: text,
  description: text,
  /** Unix seconds. */
  situation_time: number,
})
export type CoinRow = Read<typeof coinRow>

export const listCoinRecords = (query: { page: number, type: number }) =>
  requestV3({ url: `${area}/user_point/record`, payload: { ...paging, ...query }, read: record({ list: listOf(coinRow) }) })

/** Coins that are earned but not credited yet. `days` are midnights in ms. */
export const listPendingCoins = (page: number, days: number[]) => requestV3({
  url: `${area}/user_estimate_point/list`,
  method: 'POST',
  payload: { ...paging, page, query_time_type: 'created_at', query_time_value: days },
  read: record({ list: listOf(coinRow) }),
})

/** How far back records go: `value` days (`key` 1), months (2) or years (3). */
export const getDisplayRule = () => requestV3({ url: `${area}/config/display_rule`, read: record({ key: number, value: number }) })
