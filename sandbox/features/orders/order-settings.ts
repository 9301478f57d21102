/*
 * Answers the requests for a user's orders tab settings and for the filter options. Settings live
 * in one map per world, keyed by user id, and a user who has changed nothing is served the shared
 * defaults. An update stores a newly built object, so the defaults stay as they are for everyone
 * else.
 */
import type { Answers } from '../../answers'
import { takes } from '../../answers'
import { text } from '../../takes'
import { perWorld } from '../../world/world'

interface Settings { customer: Record<string, { fields: string[] }>, common: { is_show_filter: string, data_show_style: string } }
const defaults: Settings = {
  customer: Object.fromEntries(['ks', 'dy', 'tb', 'wx'].map(channel => [channel, { fields: ['order_sales', 'order_cnt', 'commission', 'valid_order_sales', 'refund_ratio'] }])),
  common: { is_show_filter: '2', data_show_style: 'card' },
}
const settings = perWorld(() => new Map<number, Settings>())

const choices = (options: Record<string, string>) => Object.entries(options).map(([value, label]) => ({ label, value }))

/** The user's settings of the orders tab, and the options of its filters. */
export default {
  'GET /zevo/api/order_config/list': ({ world, user }) => settings(world).get(user.id) ?? defaults,
  'POST /zevo/api/order_config/update': takes({ 'is_show_filter?': ['1', '2'], 'data_show_style?': ['card', 'list'], 'channel?': ['ks', 'dy', 'tb', 'wx'], 'show_fields?': text }, ({ world, user, text, list }) => {
    const { customer, common } = settings(world).get(user.id) ?? defaults
    // A channel's fields change only when that channel is sent, and an empty filter or style keeps
    // its former value. For a user still on the defaults, sending just the style 'list' leaves
    // is_show_filter at '2'.
    settings(world).set(user.id, {
      customer: text('channel') ? { ...customer, [text('channel')]: { fields: list('show_fields') } } : customer,
      common: {
        is_show_filter: text('is_show_filter') || common.is_show_filter,
        data_show_style: text('data_show_style') || common.data_show_style,
      },
    })
    return {}
  }),
  'GET /api/weixin_talent_saas/v1/common/get-filter-options': () => ({
    order_status: choices({ 2: '待收货', 5: '已完成', 9: '已退款' }),
    commission_order_status: choices({ 1: '待结算', 2: '已结算', 3: '已失效' }),
    channel: choices({ 1: '短视频', 2: '直播', 3: '橱窗' }),
  }),
} satisfies Answers
