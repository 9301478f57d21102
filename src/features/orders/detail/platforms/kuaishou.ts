/*
 * Answers the detail cards' requests for Kuaishou. subjectOf translates the shared filter into the
 * service's own fields, and each request adds its period in seconds where it has one. The readers
 * of platform.ts turn the answers into the shared types. The head joins two requests, one for the
 * subject and one for an account's authorisation. Rankings reuse the row functions of the orders
 * tab and page by cursor.
 */
import type { Question } from '../subject'
import type { DetailPlatform, Head, RankSource } from './platform'
import type { OrderDetailSubject } from '@/trade/orders/order-detail'
import { shorten } from '@/core/figures/text'
import { inTime } from '@/core/figures/timing'
import { fields, flag, patchOf, record, text } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'
import { kuaishouRanks } from '@/features/orders/home/lists/kuaishou'
import { readPage } from '@/features/orders/home/lists/rank-list'
import { buildQuery } from '@/runtime/query'
import { readOrderTotals } from '@/trade/orders/order-detail'
import { KUAISHOU_DETAIL_TYPE_CODES } from '../subject'
import { boundsOf, boundsUntilNow, inSeconds, readCumulative, readPoints, readShares } from './platform'

const DETAIL = '/api/kuaishou_order/v1/order_detail'

/**
 * The subject is sent as a code, and one without a code gives ''. The other ids go along too, so
 * an empty one reaches the payload unless withoutEmpty removes it.
 */
const subjectOf = ({ subject, filter }: Question) => ({
  account_id: filter.account_id,
  user_id: filter.user_id,
  product_id: filter.goods_id,
  shop_id: filter.shop_id,
  detail_type: KUAISHOU_DETAIL_TYPE_CODES[subject] ?? '',
})
/**
 * Drops only empty texts. false, 0 and [] stay, so fast_month: false, is_valid: 0 and the empty
 * period of the whole history are still sent.
 */
const withoutEmpty = (payload: object) => Object.fromEntries(Object.entries(payload).filter(([, value]) => value !== ''))

// --- Who it is --------------------------------------------------------------------------------

const product = patchOf({ product_id: text, product_title: text, product_img: text, product_price: text, shop_name: text, is_cooperate: flag, activity_id: text, pre_activity_id: text })
const account = patchOf({ account_company_id: text, kuaishou_nickname: text, avatar_url: text, follower_count: text, user_nick_name: text, is_delete: flag })
const shop = patchOf({ shop_name: text, shop_image: text, order_product_num: text })
const person = patchOf({ user_nick_name: text, user_avatar_url: text, own_account_num: text, is_delete: flag })

/**
 * Has the same role as Douyin's constant of this name, but its own number; the tests expect the
 * two to differ.
 */
const NOT_SOLD_HERE = 232

/**
 * Not each subject has an entry; getHead supplies an empty head for the others.
 */
const heads: Partial<Record<OrderDetailSubject, (answer: Record<string, unknown>) => Head>> = {
  // The title is cut at 25 here, against 22 for Douyin. A product that isn't in cooperation leads
  // to the customer service, also when is_cooperate is missing.
  goods({ product_info }) {
    const { product_id = '', product_title = '', product_img, product_price, shop_name = '', is_cooperate, activity_id, pre_activity_id } = product(product_info)
    return {
      kind: 'logo',
      name: shorten(product_title, 25),
      picture: product_img,
      notes: [`店铺：${shop_name}`],
      price: product_price,
      copyId: product_id,
      leadsTo: is_cooperate
        ? `/subpackages/packageForKsZevo/zevo-goods-detail/main?${buildQuery({ activity_id, pre_activity_id, product_id })}`
        : NOT_SOLD_HERE,
    }
  },
  account({ account_info }) {
    const { account_company_id, kuaishou_nickname = '', avatar_url, follower_count = '', user_nick_name, is_delete } = account(account_info)
    // The page is opened by account_company_id, so without one there is no link, rather than an
    // address ending in undefined.
    const isOpen = !is_delete && !!account_company_id
    return {
      kind: 'person',
      name: kuaishou_nickname,
      picture: avatar_url,
      deleted: is_delete,
      notes: [`粉丝：${follower_count}`, `当前运营人：${user_nick_name || '--'}`],
      leadsTo: isOpen ? `/subpackages/packageForAccountList/defthand/detail?id=${account_company_id}` : undefined,
      linkText: '账号详情',
    }
  },
  shop({ shop_info }) {
    const { shop_name, shop_image, order_product_num = '' } = shop(shop_info)
    return { kind: 'shop', name: shop_name || '--', picture: shop_image, notes: [`出单商品总数${order_product_num}`] }
  },
  user({ user_info }) {
    const { user_nick_name, user_avatar_url, own_account_num = '', is_delete } = person(user_info)
    return { kind: 'person', name: user_nick_name || '--', picture: user_avatar_url, deleted: is_delete, notes: [`已绑快手号${own_account_num}`] }
  },
}

/** A failed check isn't shown as a warning. */
const isExpired = (account_id: string) => inTime(requestV3({
  url: '/api/kuaishou_account/v1/account/check_account_auth_status',
  payload: { account_id },
  ignoreDefaultErrorToast: true,
  read: record({ is_exception: flag }),
})).then(answer => answer?.is_exception)

/**
 * The warning doesn't come from the head's own answer but from a separate check, so it is added at
 * the end, whichever builder made the head.
 */
async function getHead(question: Question): Promise<Head> {
  // Both requests start together, so the check adds no wait of its own after the first. For
  // subjects other than an account the second item is plain false and no check is sent. If
  // get_info fails, the whole head fails.
  const [answer, isBroken] = await Promise.all([
    requestV3({ url: `${DETAIL}/get_info`, payload: subjectOf(question), read: fields }),
    question.subject === 'account' && isExpired(question.filter.account_id),
  ])
  // A subject without a builder, such as a group, gets a nameless head instead of an error.
  const head = heads[question.subject]?.(answer) ?? { kind: 'logo', name: '', notes: [] }
  return { ...head, warning: isBroken ? '当前账号授权异常，影响订单更新以及选品带货' : undefined }
}

// --- Rankings ---------------------------------------------------------------------------------

const ids = (id: string) => id ? [Number(id)] : []

/**
 * Makes the source for one ranking from its name in the address and the function that reads its
 * rows. The next page is found by the cursor from the list, not by the page number.
 */
const rank = (name: string, { row }: { row: (value: unknown) => Record<string, unknown> }): RankSource => async ({ filter }, { cursor, sort }, onTask) => {
  // Accounts and users are sent as lists of numbers: '42' becomes [42], and an empty id becomes
  // [], not [0]. The period is cut to whole seconds, so an end of 1700000000999 is sent as
  // 1700000000. Empty texts stay in this payload.
  const payload = {
    time_type: 'pay_time',
    time: inSeconds(boundsOf(filter)),
    order_key: sort,
    order_value: 'desc',
    page_method: 1,
    cursor,
    page_size: 20,
    account_ids: ids(filter.account_id),
    product_id: filter.goods_id,
    user_ids: ids(filter.user_id),
    shop_id: filter.shop_id,
  }
  return readPage(await requestV3({ url: `/api/kuaishou_order/v1/order/get_${name}_rank_list`, method: 'POST', payload }, onTask), row, true)
}

/**
 * The keys must exist in the orders tab's ranks. The ! below only quiets the compiler: rank takes
 * row out of its argument at once, so a missing key throws as this module loads.
 */
const { shangpin, zhanghao, yuangong } = kuaishouRanks.ranks

/**
 * There is no ranking by time here, which DetailPlatform permits because its ranks are partial.
 */
export const kuaishou: DetailPlatform = {
  head: getHead,
  // Sends no period at all, which makes these the figures of all time.
  cumulative: question => requestV3({ url: `${DETAIL}/get_info_stat`, payload: subjectOf(question), read: readCumulative }),
  // boundsUntilNow ends a single day at the present moment if it is today; longer periods keep the
  // end of their last day. The whole history has no bounds, so time is [].
  totals: ({ isMonth, ...question }, onTask) => requestV3({
    url: `${DETAIL}/get_overview`,
    method: 'POST',
    payload: withoutEmpty({ ...subjectOf(question), time_type: 'pay_time', time: inSeconds(boundsUntilNow(question.filter)), fast_month: isMonth }),
    read: readOrderTotals,
  }, onTask),
  // The period runs to the end of the last day, even today, unlike that of the totals. The
  // interval is sent as time_scale.
  trend: ({ field, isValid, interval, ...question }, onTask) => requestV3({
    url: `${DETAIL}/get_trend`,
    method: 'POST',
    payload: withoutEmpty({ ...subjectOf(question), time_type: 'pay_time', time: inSeconds(boundsOf(question.filter)), fields: field, time_scale: interval, is_valid: isValid ? 1 : 0 }),
    read: readPoints,
  }, onTask),
  // The kind of share is sent as a text, '1' for media and '2' for categories.
  shares: ({ by, ...question }, onTask) => requestV3({
    url: `${DETAIL}/get_quota_profile`,
    method: 'POST',
    payload: withoutEmpty({ ...subjectOf(question), time_type: 'pay_time', time: inSeconds(boundsOf(question.filter)), type: by === 'media' ? '1' : '2' }),
    read: readShares,
  }, onTask),
  ranks: { goods: rank('goods', shangpin!), account: rank('account', zhanghao!), user: rank('user', yuangong!) },
}
