/*
 * Fetches what the page for merchants shows: the operator's totals and a list of talents. The
 * totals arrive as ready texts, but `follower_count` is a number that the caller has to format.
 */
import { listOf, number, patchOf, record, text } from '@/core/requests/answer'
import { askV2 } from '@/core/requests/request'

/** The operator's figures as formatted texts. */
export const getAppTotal = () => askV2({
  url: '/zevo/v1/common/get_app_total',
  read: patchOf({ gmv: text, user_count: text, pv_total: text, group_count: text, fans_count: text, pv_applet: text, pv_pc: text, friends_count: text }),
})

export const listSettledTalents = () => askV2({
  url: '/zevo/v1/talent/settle_talents',
  payload: { order: 'douyin_30d_count', range: 100, num: 12 },
  read: record({ list: listOf(record({ avatar_url: text, nick_name: text, follower_count: number })) }),
})
