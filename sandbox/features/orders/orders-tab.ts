/*
 * Answers the smaller requests around the orders tab, mostly with fixed texts and choices; the
 * group tree and the account list are drawn from world data. The follow check needs no stored
 * state, because the scene id is itself the time the code was loaded, in milliseconds. A scene id
 * of 1000 gives bind_status 0 at 7000 and 1 from 7001 on.
 */
import type { Answers } from '../../answers'
import { takes } from '../../answers'
import { anything, int, text } from '../../takes'
import { groups } from '../../world/company'

const named = (choices: Record<string, string>) => Object.entries(choices).map(([value, label]) => ({ value, label }))

interface Node { id: number, name: string, children: Node[] }
/**
 * Finds the groups directly under a parent and calls itself for the children of each, so a group
 * with nothing below it gets an empty list. A group is reached only through its parent; one placed
 * under another company's group is therefore left out.
 */
const below = (parent: number, company: number): Node[] =>
  groups.filter(group => group.parent === parent && group.company === company).map(({ id, name }) => ({ id, name, children: below(id, company) }))

/** The requests of the orders tab except those for its lists. */
export default {
  'GET /zevo/api/common/get_notice_info': takes({ type: 2, role: 2 }, () => ({ content: '双旦大促进行中，精选好物佣金加码，记得更新橱窗。' })),
  'GET /zevo/api/common/get_order_status': takes({ type: 'jx' }, () => named({ paid: '已付款', received: '已收货', settled: '已结算', refunded: '已退款' })),
  'GET /zevo/api/common/get_media_types': () => ({ jx: named({ 短视频: '短视频', 直播: '直播', 橱窗: '橱窗' }) }),
  'GET /zevo/api/v1/data_overview/rank_sort_list': takes({ 'type?': 'jx' }, () => ({ a_sales: '全部销售额倒序', a_cnt: '全部订单数倒序', a_comm: '全部佣金倒序', valid_commission_deduct: '有效净佣金倒序' })),
  'GET /api/user/v2/group/list_tree_group_simple': ({ user }) => ({ list: below(0, user.company_id) }),
  'GET /api/douyin_product/v1/traffic/red_packet': () => ({ is_show: 0 }),
  'GET /api/store/v1/store/list_company_clean_accounts': takes({ cursor: text, page_size: int }, ({ world }) =>
    ({ list: world.accounts.filter(account => account.platform === 8).slice(5, 7).map(({ id, uid }) => ({ site_info_id: id, author_id: uid })) })),
  'POST /zevo/api/v1/data-tracking-log/create': takes({ event_type: int, operation_time: text, extra: anything, device_info: 'applet' }, () => null),
  'POST /api/weixin_talent_saas/v1/common/add_tracking_log': takes({ event_type: int }, () => null),
  // The user counts as a follower six seconds after the code was loaded.
  'GET /zevo/api/wechat/getBingWeChatQrCode': () => ({ url: '/images/qr/follow.png', scene_id: String(Date.now()) }),
  'GET /zevo/api/wechat/checkBing': takes({ sceneStr: text }, ({ number }) => ({ bind_status: Date.now() - number('sceneStr') > 6000 ? 1 : 0 })),
} satisfies Answers
