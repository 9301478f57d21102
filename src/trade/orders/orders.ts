/*
 * Fetches and changes what the order pages need: people to filter by, the table settings, links
 * that earn a commission, the options for WeChat orders and the state of the firecracker. The
 * functions keep no state, so a caller that needs an answer twice has to store it. Where a `read`
 * is given, it turns the raw answer into typed fields.
 */
import { flag, key, listOf, number, patchOf, record, text } from '@/core/requests/answer'
import { askV2, requestV2, requestV3 } from '@/core/requests/request'

/**
 * Any of these fields may be undefined, so check them before use.
 */
const person = patchOf({ id: number, nickname: text, avatar_url: text })

export const getIndexFilterList = () => requestV2({
  url: '/zevo/api/common/index_filter_list',
  read: record({ all_user_list: listOf(person), user_left_list: listOf(person) }),
})

const operator = patchOf({ user_id: number, nickname: text, username: text })

/** The staff who operate accounts. */
export async function listOperators(): Promise<{ id: number, nickname: string }[]> {
  // The reader leaves gaps in an operator as undefined; the next step fills them.
  const { list } = await requestV3({ url: '/api/user/v2/user/list_user_filter', payload: { type: 2 }, read: record({ list: listOf(operator) }) })
  // `||` also skips an empty nickname: { user_id: 7, nickname: '', username: 'li' } becomes { id:
  // 7, nickname: 'li' }. Operators without a `user_id` all get id 0, so 0 identifies nobody.
  return list.map(({ user_id = 0, nickname, username }) => ({ id: user_id, nickname: nickname || username || '' }))
}

const fields = record({ fields: listOf(text) })
/**
 * A channel may be missing from `customer`, so check it before reading its `fields`.
 */
const orderConfig = record({
  /** The table's columns for each channel. */
  customer: patchOf({ ks: fields, dy: fields, tb: fields, wx: fields }),
  common: patchOf({ is_show_filter: text, data_show_style: text }),
})

export const getOrderConfig = () => askV2({ url: '/zevo/api/order_config/list', read: orderConfig })

/**
 * The switch is sent as the string '1' or '2', not as a number or boolean. `show_fields` is one
 * string for one channel, although getOrderConfig reads a channel's fields as a list.
 */
type OrderConfigChange = { is_show_filter: '1' | '2' } | { data_show_style: 'card' | 'list' } | { channel: string, show_fields: string }
export const updateOrderConfig = (payload: OrderConfigChange) =>
  requestV2({ url: '/zevo/api/order_config/update', method: 'POST', payload })

/** Returns the whole answer; `data.promotion_url` is the link that earns a commission. */
export const convertProductUrl = (payload: { url: string, terminal: number, position: string, product_id: string, user_id: string }) => requestV2({
  url: '/zevo/v1/talent/convert_product_url',
  method: 'POST',
  payload,
  ignoreDefaultErrorToast: true,
  read: record({ promotion_url: text }),
})

/**
 * Shared by the three lists of getWeixinFilterOptions, so a change here affects them all.
 */
export const orderChoices = listOf(record({ label: text, value: key }))

/** The options of the filters for WeChat orders. */
export const getWeixinFilterOptions = () => requestV3({
  url: '/api/weixin_talent_saas/v1/common/get-filter-options',
  read: record({ order_status: orderChoices, commission_order_status: orderChoices, channel: orderChoices }),
})

/** `has_help`: friends have helped the user to light the firecracker. */
export const getFireworkHelp = () =>
  requestV3({ url: '/api/user/v1/activity/get_firework_help', ignoreDefaultErrorToast: true, read: record({ has_help: flag }) })
