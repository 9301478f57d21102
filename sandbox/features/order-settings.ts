/*
 * Keeps each user's display settings for the orders tab, reading and updating them per world, and
 * lists the filter options.
 */
import type { Answers } from '../answers'
import { perWorld } from '../world/world'

interface Settings { customer: Record<string, { fields: string[] }>, common: { is_show_filter: string, data_show_style: string } }
/**
 * Shared by users who haven't saved anything, so it must not be changed in place; the update
 * builds new objects instead.
 */
const defaults: Settings = {
  customer: { ks: { fields: [] }, dy: { fields: [] }, tb: { fields: [] }, wx: { fields: [] } },
  common: { is_show_filter: '2', data_show_style: 'card' },
}
/**
 * Keyed by user id, with a separate map for each world.
 */
const settings = perWorld(() => new Map<number, Settings>())

const choices = (options: Record<string, string>) => Object.entries(options).map(([value, label]) => ({ label, value }))

/** How the user likes the orders tab, and what its lists can be filtered by. */
export default {
  'GET /zevo/api/order_config/list': ({ world, user }) => settings(world).get(user.id) ?? defaults,
  'POST /zevo/api/order_config/update': ({ world, user, text, list }) => {
    const { customer, common } = settings(world).get(user.id) ?? defaults
    // Empty fields keep their earlier value, so a request can change one setting alone. Saving
    // fields for dy leaves those of ks, tb and wx as they were.
    settings(world).set(user.id, {
      customer: text('channel') ? { ...customer, [text('channel')]: { fields: list('show_fields') } } : customer,
      common: {
        is_show_filter: text('is_show_filter') || common.is_show_filter,
        data_show_style: text('data_show_style') || common.data_show_style,
      },
    })
    return {}
  },
  'GET /api/weixin_talent_saas/v1/common/get-filter-options': () => ({
    order_status: choices({ paid: '已付款', received: '已收货', settled: '已结算', refunded: '已退款' }),
    commission_order_status: choices({ pending: '待结算', settled: '已结算', invalid: '已失效' }),
    channel: choices({ 短视频: '短视频', 直播: '直播', 橱窗: '橱窗' }),
  }),
} satisfies Answers
