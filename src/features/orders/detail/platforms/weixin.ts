/*
 * Loads the cards of the order detail page from the WeChat Channels order service. A question,
 * made of a subject and a filter, becomes a request payload through `subjectOf` or `infoOf`, and
 * the answer goes through a reader that gives it the shape shared by the platforms. The head takes
 * one step more: `heads` picks a builder by subject. The rankings reuse the row readers of the
 * home page's lists, so both pages read rows the same way. No state is kept between calls.
 */
import type { Question } from '../subject'
import type { DetailPlatform, Head, RankSource } from './platform'
import type { OrderDetailSubject } from '@/trade/orders/order-detail'
import { toHttpsUrl } from '@/core/addresses'
import { shorten } from '@/core/figures/text'
import { fields, flag, number, patchOf, text } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'
import { readPage } from '@/features/orders/home/lists/rank-list'
import { weixinRanks } from '@/features/orders/home/lists/weixin'
import { readOrderTotals } from '@/trade/orders/order-detail'
import { WEIXIN_DETAIL_TYPE_CODES } from '../subject'
import { boundsOf, boundsUntilNow, readCumulative, readPoints, readShares } from './platform'

const ORDER = '/api/weixin_talent_saas/v1/order'

/**
 * An unset id must become an empty list: '' gives [], '7' gives ['7']. Otherwise the list would
 * hold one empty id.
 */
const ids = (id: string) => id ? [id] : []
/**
 * Base of the totals, trend and shares payloads, to which each caller adds its own time. Accounts
 * and users go as lists, goods and shop as single values. A group has no code in the table, so its
 * `detail_type` is an empty string.
 */
const subjectOf = ({ subject, filter }: Question) => ({
  account_ids: ids(filter.account_id),
  user_ids: ids(filter.user_id),
  spu_id: filter.goods_id,
  shop_id: filter.shop_id,
  time_type: 'order_create_time',
  detail_type: WEIXIN_DETAIL_TYPE_CODES[subject] ?? '',
})

// --- Who it is --------------------------------------------------------------------------------

const product = patchOf({ spu_id: text, title: text, thumb_img: text, shop_name: text })
const account = patchOf({ account_id: text, account_company_id: text, head_img: text, remark: text, nick_name: text, user_nick_name: text, auth_status: number, is_delete: flag })
const person = patchOf({ user_nick_name: text, user_avatar_url: text, bind_account_num: text, is_delete: flag })
const shop = patchOf({ shop_name: text, shop_image: text, order_product_num: text })

/**
 * There is no builder for groups, hence `Partial`; `head` falls back to an empty logo head for
 * them.
 */
const heads: Partial<Record<OrderDetailSubject, (answer: Record<string, unknown>) => Head>> = {
  goods({ product_info }) {
    const { spu_id, title, thumb_img, shop_name = '' } = product(product_info)
    return { kind: 'logo', name: shorten(title || '--', 25), picture: thumb_img, notes: [`店铺：${shop_name}`], copyId: spu_id }
  },
  account({ account_info }) {
    const { account_id, account_company_id, head_img, remark, nick_name, user_nick_name, auth_status, is_delete } = account(account_info)
    // The remark wins over the nickname. A deleted account gets no link even if its company id is
    // known. The warning requires an `account_id`, because with an empty answer `auth_status`
    // would also differ from 1 and warn about an account that isn't there.
    return {
      kind: 'person',
      name: remark || nick_name || '--',
      picture: head_img,
      deleted: is_delete,
      notes: [`运营人：${user_nick_name || '--'}`],
      leadsTo: account_company_id && !is_delete ? `/subpackages/packageForAccountList/weixin-detail/main?id=${account_company_id}` : undefined,
      linkText: '账号信息',
      warning: account_id && auth_status !== 1 ? '当前账号授权异常，影响订单更新以及选品带货。' : undefined,
    }
  },
  user({ user_info }) {
    const { user_nick_name, user_avatar_url, bind_account_num, is_delete } = person(user_info)
    return { kind: 'person', name: user_nick_name || '--', picture: user_avatar_url, deleted: is_delete, notes: [`已绑视频号达人:${bind_account_num || 0}`] }
  },
  shop({ shop_info }) {
    const { shop_name, shop_image, order_product_num = '' } = shop(shop_info)
    return { kind: 'shop', name: shop_name || '--', picture: toHttpsUrl(shop_image), notes: [`出单商品总数${order_product_num}`] }
  },
}

// --- Rankings ---------------------------------------------------------------------------------

const rank = (name: string, { row }: { row: (value: unknown) => Record<string, unknown> }): RankSource => async ({ filter }, { cursor, sort }, onTask) => {
  // `cursor` and `sort` come from the list that is being scrolled, and the order is descending for
  // every sort key. The filter is repeated here rather than taken from `subjectOf`, as a ranking
  // sends no `detail_type`.
  const payload = {
    page_method: 1,
    cursor,
    page_size: 20,
    time_type: 'order_create_time',
    time: boundsOf(filter),
    account_ids: ids(filter.account_id),
    user_ids: ids(filter.user_id),
    spu_id: filter.goods_id,
    shop_id: filter.shop_id,
    order_key: sort,
    order_value: 'desc',
  }
  // The name completes the path: 'product' asks `get_product_list`, 'account' asks
  // `get_account_list`.
  return readPage(await requestV3({ url: `${ORDER}/get_${name}_list`, method: 'POST', payload }, onTask), row, true)
}

/**
 * These rankings belong to the home page, and a change to their `row` changes the detail page too.
 * At the end of `weixin` they are paired with goods, account and user in this order.
 */
const { shangpin, zhanghao, yuangong } = weixinRanks.ranks

/**
 * Unlike `subjectOf`, this sends account and user as plain strings and has no time, so the head
 * and the cumulative figures don't depend on the chosen days.
 */
const infoOf = ({ subject, filter: { goods_id, account_id, user_id, shop_id } }: Question) =>
  ({ detail_type: WEIXIN_DETAIL_TYPE_CODES[subject] ?? '', spu_id: goods_id, account_id, user_id, shop_id })

export const weixin: DetailPlatform = {
  async head(question) {
    const answer = await requestV3({ url: `${ORDER}/get_info`, payload: infoOf(question), read: fields })
    // The fallback also covers a subject without a builder, so the page gets a head in any case.
    return heads[question.subject]?.(answer) ?? { kind: 'logo', name: '', notes: [] }
  },
  cumulative: question => requestV3({ url: `${ORDER}/get_info_stat`, payload: infoOf(question), read: readCumulative }),
  // `isMonth` is split off so that the rest is a plain question for `subjectOf`. The time comes
  // from `boundsUntilNow` here, while trend, shares and rankings use `boundsOf`.
  totals: ({ isMonth, ...question }, onTask) => requestV3({
    url: `${ORDER}/get_detail_overview`,
    method: 'POST',
    payload: { ...subjectOf(question), time: boundsUntilNow(question.filter), fast_month: isMonth },
    read: readOrderTotals,
  }, onTask),
  // The boolean is sent as 1 or 0, and the interval travels under the name `time_scale`.
  trend: ({ field, isValid, interval, ...question }, onTask) => requestV3({
    url: `${ORDER}/get_trend`,
    method: 'POST',
    payload: { ...subjectOf(question), time: boundsOf(question.filter), is_valid: isValid ? 1 : 0, field, time_scale: interval },
    read: readPoints,
  }, onTask),
  // 'media' is sent as type 1; whatever else `by` holds is sent as 2, so a third kind of share
  // would need its own case here.
  shares: ({ by, ...question }, onTask) => requestV3({
    url: `${ORDER}/get_quota_profile`,
    method: 'POST',
    payload: { ...subjectOf(question), time: boundsOf(question.filter), type: by === 'media' ? 1 : 2 },
    read: readShares,
  }, onTask),
  ranks: { goods: rank('product', shangpin!), account: rank('account', zhanghao!), user: rank('user', yuangong!) },
}
