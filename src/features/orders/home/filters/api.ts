/*
 * Fetches what the order filters offer: statuses, media types, sort keys, staff, groups and
 * accounts. Each request passes a reader that determines the shape its callers receive, so using a
 * further field of an answer means adding it to the reader first. Nothing is kept between calls,
 * and the paged lists leave it to the caller to count pages.
 */
import { fields, key, listOf, number, optional, patchOf, record, text } from '@/core/requests/answer'
import { requestV2, requestV3 } from '@/core/requests/request'
import { orderChoices } from '@/trade/orders/orders'

export const getDouyinOrderStatus = () =>
  requestV2({ url: '/zevo/api/common/get_order_status', payload: { type: 'jx' }, read: orderChoices })

/**
 * The choices stay wrapped in `list` here, whereas getDouyinOrderStatus returns them directly.
 */
export const getKuaishouOrderStatus = () =>
  requestV3({ url: '/api/kuaishou_order/v1/common/get_order_status', read: record({ list: orderChoices }) })

export const getMediaTypes = () =>
  requestV2({ url: '/zevo/api/common/get_media_types', read: record({ jx: orderChoices }) })

/** Sort keys with their names. */
export const getRankSortList = (type?: 'jx') =>
  requestV2({ url: '/zevo/api/v1/data_overview/rank_sort_list', payload: { type }, read: answer => Object.entries(fields(answer)).map(([value, name]) => ({ text: text(name), value })) })

const taobaoPerson = patchOf({ user_id: number, nickname: text, username: text, avatar: text })
export const listTaobaoStaff = () =>
  requestV3({ url: '/api/user/v2/user/list_user_filter', payload: { type: 2 }, read: record({ list: listOf(taobaoPerson) }) })

export interface GroupNode { id: number, name: string, children: GroupNode[] }
/**
 * The reader refers to itself for the children, so it is built inside a function at each call;
 * building it once at module level would use the constant before it is initialised.
 */
const groupNode = (given: unknown): GroupNode => record({ id: number, name: text, children: listOf(groupNode) })(given)
export const getGroupTree = () =>
  requestV3({ url: '/api/user/v2/group/list_tree_group_simple', read: record({ list: listOf(groupNode) }) })

interface AccountQuery { page: number, word_q: string }
/**
 * Spread before the query in both account lists, so a key of the same name in the query would win.
 * Both lists read no total.
 */
const accountPage = { page_method: 2, page_size: 10, word_type: '' }

const kuaishouAccount = patchOf({ id: key, nickname: text, kuaishou_nickname: text, avatar_url: text, follower_count: text })
export const listKuaishouAccountsSimple = (query: AccountQuery) =>
  requestV3({ url: '/api/kuaishou_account/v1/account/simple_list', payload: { ...accountPage, ...query }, read: record({ list: listOf(kuaishouAccount) }) })

const weixinAccount = patchOf({ account_id: key, nickname: text, remark: text, avatar: text, auth_status: number })
export const listWeixinAccounts = (query: AccountQuery) =>
  requestV3({ url: '/api/weixin_talent_saas/v1/account/list', method: 'POST', payload: { ...accountPage, ...query }, read: record({ list: listOf(weixinAccount) }) })

const adzone = record({ adzone_id: number, adzone_name: text, account_name: text })
/**
 * Two page counters work at once: `page` moves through accounts and `adzone_page` through the
 * positions within one. The position total is optional, so accounts without it can still be read.
 */
const alimamaAccount = record({ id: number, alimama_username: text, adzone_total: optional(number), adzone_list: listOf(adzone) })
/** Taobao accounts by pages; the first of an answer comes with a page of its promotion positions. */
export const getAdzoneOptions = (query: { alimama_id: number, page: number, adzone_page: number }) => requestV3({
  url: '/api/taobao_talent_saas/v1/adzone/alimama_adzone_options',
  payload: { ...query, page_size: 30, adzone_page_size: 30 },
  read: record({ list: listOf(alimamaAccount), total: number }),
})
