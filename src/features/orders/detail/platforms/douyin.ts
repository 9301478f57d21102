/*
 * Answers the detail cards' requests for Douyin. A question, which is a subject with its filter,
 * becomes a flat payload in asked, is sent, and its answer is reshaped into the types of
 * platform.ts. The head and the cumulative figures leave out the days through ever, while totals,
 * trend, shares and rankings keep them. The head is built by the function that heads holds for the
 * subject. The goods, account and user rankings come from rank, and the one by time reuses the
 * trend request. Nothing is remembered between calls.
 */
import type { Question } from '../subject'
import type { DetailPlatform, DetailRow, Head, RankSource } from './platform'
import type { RankView } from '@/features/orders/home/lists/views'
import type { OrderDetailSubject } from '@/trade/orders/order-detail'
import { compareLevel } from '@/core/figures/numbers'
import { shorten } from '@/core/figures/text'
import { fields, flag, number, patchOf, text } from '@/core/requests/answer'
import { requestV2 } from '@/core/requests/request'
import { formatRatioText } from '@/features/orders/home/lists/douyin'
import { readPage } from '@/features/orders/home/lists/rank-list'
import { officialServiceFeePeriodText } from '@/features/people/shared/upgrade-gain/service-fee'
import { buildQuery } from '@/runtime/query'
import { getOrderCategorySalesRatio, getOrderDetailTotal, getOrderDetailTrend, getOrderMediaSalesRatio, readOrderTotals } from '@/trade/orders/order-detail'
import { readCumulative } from './platform'

const DETAIL = '/zevo/api/v1/order_detail'

/**
 * The filter's fields lie flat beside the subject and are spread last, so a filter field called
 * type or join_field would replace the one set here.
 */
const asked = ({ subject, filter }: Question) => ({ type: 'jx' as const, join_field: subject, ...filter })
/** Whatever the days. */
function ever(question: Question) {
  // The two days are named only to keep them out of the rest, which is what gets sent.
  const { start_date, end_date, ...payload } = asked(question)
  return payload
}
/**
 * Both share requests answer with order_sales, which the charts expect as amount.
 */
const amounts = (answer: { total: string | number, list: { title: string, order_sales: string, ratio: string }[] }) =>
  ({ total: answer.total, list: answer.list.map(({ title, order_sales, ratio }) => ({ title, amount: order_sales, ratio })) })

// --- Who it is --------------------------------------------------------------------------------

const coins = (given: unknown) => patchOf({ estimate_rebate: number })(given).estimate_rebate
/**
 * These keys are looked up in the answer, so renaming one would leave its value unread. Fields can
 * be absent afterwards, hence the defaults in heads.
 */
const product = patchOf({ product_id: text, activity_goods_id: text, title: text, cover: text, shop_name: text, price: text, has_douin_goods_tag: number, is_cooperate: flag })
const account = patchOf({
  account_id: text,
  author_id: text,
  account_restricted: text,
  avatar_url: text,
  remark: text,
  nick_name: text,
  level: number,
  is_delete: number,
  expires_status: number,
  follower_count: text,
  operate_nickname: text,
  official_service_fee_rate: number,
  official_service_fee_period_start_at: number,
  official_service_fee_period_end_at: number,
})
const shop = patchOf({ shop_name: text, shop_logo: text, experience_score: text, experience_level: number, prodct_num: text })
const person = patchOf({ nickname: text, avatar_url: text, account_num: text, is_delete: number })
const group = patchOf({ name: text, father_name: text, is_delete: flag, exist_parent_group: flag })

/**
 * A number in leadsTo opens the customer service instead of an address.
 */
const NOT_SOLD_HERE = 231

/**
 * The full Record makes the compiler demand an entry for each subject, which is why head can call
 * the result without a fallback.
 */
const heads: Record<OrderDetailSubject, (info: Record<string, unknown>) => Head> = {
  // Without is_cooperate the product has no detail page to open, so leadsTo is the number above.
  // The rebate is looked for on the product, then in its nested product, then in product_info; ??
  // lets a rebate of 0 count as found.
  goods({ goods }) {
    const given = fields(goods)
    const { product_id = '', activity_goods_id, title = '', cover, shop_name = '', price, has_douin_goods_tag, is_cooperate } = product(given)
    return {
      kind: 'logo',
      name: shorten(title, 22),
      picture: cover,
      hasMark: has_douin_goods_tag === 1,
      notes: [`店铺：${shop_name}`],
      price,
      copyId: product_id,
      leadsTo: is_cooperate
        ? `/subpackages/packageForRank/selection-detail/main?${buildQuery({ activity_goods_id, share_id: '', channel: '' })}`
        : NOT_SOLD_HERE,
      offer: { productId: product_id, coins: coins(given) ?? coins(given.product) ?? coins(given.product_info) },
    }
  },
  // The remark wins over the nickname, and || also skips an empty one. The fee rate comes in
  // hundredths of a percent, so 1250 is shown as 12.5%. The link needs an account_id and an
  // account that isn't deleted.
  account({ account: given }) {
    const { account_id, author_id, account_restricted, ...row } = account(given)
    // A missing start counts as 0, which means that no fee period is set: the rate then reads 暂无,
    // even if the answer has one.
    const start = row.official_service_fee_period_start_at ?? 0
    return {
      kind: 'person',
      name: row.remark || row.nick_name || '--',
      picture: row.avatar_url,
      level: row.level,
      deleted: row.is_delete === 1,
      notes: [`粉丝：${row.follower_count || '--'}`, `当前运营人：${row.operate_nickname || '--'}`],
      terms: [
        { label: '当前官方服务费率', value: start > 0 ? `${(row.official_service_fee_rate ?? 0) / 100}%` : '暂无' },
        { label: '本期适用', value: officialServiceFeePeriodText(start, row.official_service_fee_period_end_at ?? 0) },
      ],
      leadsTo: account_id && row.is_delete !== 1
        ? `/subpackages/packageForAccountList/douYin/detail?${buildQuery({ id: account_id, account_restricted, author_id })}`
        : undefined,
      linkText: '账号信息',
      warning: row.expires_status === 1 ? '当前账号授权异常，影响订单更新以及选品带货' : undefined,
      authorId: author_id,
    }
  },
  shop({ shop: given }) {
    const { shop_name, shop_logo, experience_score = '', experience_level = 0, prodct_num = '' } = shop(given)
    // Only levels from -1 to 1 have a label; others leave the text blank. A missing level is 0 and
    // reads 中.
    const level = Math.abs(experience_level) <= 1 ? compareLevel(experience_level).label : ''
    return { kind: 'shop', name: shop_name || '--', picture: shop_logo, notes: [`商家体验分：${experience_score} ${level}`, `出单商品总数${prodct_num}`] }
  },
  // An empty count falls back to 0 as a missing one does, because of ||.
  user({ user }) {
    const { nickname, avatar_url, account_num, is_delete } = person(user)
    return { kind: 'person', name: nickname || '--', picture: avatar_url, deleted: is_delete === 1, notes: [`已绑账号数${account_num || 0}`] }
  },
  // The group counts as a top one unless the answer says that it has a parent, so a missing
  // exist_parent_group gives true.
  group({ group: given }) {
    const { name = '', father_name, is_delete, exist_parent_group } = group(given)
    return { kind: 'person', name, deleted: is_delete, notes: [`上级：${father_name || '--'}`], isTopGroup: !exist_parent_group }
  },
}

/** Orders of the group that belong to none of its members. */
export async function getUnassigned(question: Question): Promise<{ sales: string, commission: string }> {
  // This is the totals request narrowed by is_no_group, days included. A metric can be missing or
  // have an empty value, and || turns both into '0'.
  const { order_sales, commission } = await getOrderDetailTotal({ ...asked(question), is_no_group: true })
  return { sales: order_sales?.value || '0', commission: commission?.value || '0' }
}

// --- Rankings ---------------------------------------------------------------------------------

/** The service sends the metrics in a record of their own. */
function metricsOf(order: unknown): Record<string, string> {
  // Keeps just the value of each total: { order_sales: { value: '12.50' } } becomes { order_sales:
  // '12.50' }.
  const values: Record<string, string> = Object.fromEntries(Object.entries(readOrderTotals(order)).map(([key, { value }]) => [key, value]))
  // The two ratios must follow the spread, or the raw values would replace the formatted ones.
  return { ...values, refund_ratio: formatRatioText(values.refund_ratio), refund_sales_ratio: formatRatioText(values.refund_sales_ratio) }
}

/**
 * Makes the source for one ranking: the name goes into the address, so 'goods' asks
 * get_goods_ranks, and view turns a raw row into what the list shows of its subject. Paging is by
 * page number, 20 rows at a time, and the cursor is ignored.
 */
const rank = (name: string, view: (row: Record<string, unknown>) => RankView): RankSource => async (question, { page, sort }, onTask) => {
  // The shop's name and adzone_id are taken out so that they aren't sent with a ranking.
  const { shop_name, adzone_id, ...payload } = asked(question)
  const answer = await requestV2({
    url: `${DETAIL}/get_${name}_ranks`,
    payload: { ...payload, page, paginate: 20, order_key: sort, order_value: 'desc' },
    read: fields,
  }, onTask)
  // The page is either the answer itself or lies in its data, told apart by the presence of list.
  // The view comes after the metrics, so a metric of that name can't replace it.
  return readPage(answer.list ? answer : answer.data, (row): DetailRow => ({ ...metricsOf(fields(row).order), view: view(fields(row)) }))
}

const rowProduct = patchOf({ product_id: text, title: text, cover: text })
/**
 * Serves accounts and users alike, so for either one some of the fields stay absent.
 */
const rowPerson = patchOf({ account_id: text, user_id: text, avatar_url: text, nick_name: text, nickname: text, is_delete: number })

/**
 * Rows by hour or day are the detail of the trend, asked with the chosen interval but without a
 * field. They come in one answer, so has_more is false and no further page is requested; page and
 * sort have no effect.
 */
const times: RankSource = async (question, { interval }, onTask) => {
  const { shop_name, adzone_id, ...payload } = asked(question)
  const { detail } = await getOrderDetailTrend({ ...payload, interval_idx: interval }, onTask)
  return {
    list: detail.map(row => ({ ...row, refund_ratio: formatRatioText(text(row.refund_ratio)), refund_sales_ratio: formatRatioText(text(row.refund_sales_ratio)) })),
    has_more: false,
  }
}

export const douyin: DetailPlatform = {
  async head(question) {
    const { info } = await requestV2({ url: `${DETAIL}/info`, payload: ever(question), read: fields })
    // The subject picks both the builder here and, within it, the record of info that it reads.
    return heads[question.subject](fields(info))
  },
  // The figures lie one level down, in performance, and cover all time because ever drops the
  // days.
  cumulative: question => requestV2({ url: `${DETAIL}/total_performance`, payload: ever(question), read: answer => readCumulative(fields(answer).performance) }),
  totals: ({ isMonth, ...question }, onTask) => getOrderDetailTotal({ ...asked(question), fast_month: isMonth }, onTask),
  // Here is_valid is 1 or 2, while Kuaishou's request takes 1 or 0.
  trend: ({ field, isValid, interval, ...question }, onTask) =>
    getOrderDetailTrend({ ...asked(question), is_valid: isValid ? 1 : 2, field, interval_idx: interval }, onTask).then(({ trend }) => trend),
  // Whatever isn't 'media' is asked as a category. Both requests take the same payload and answer
  // in the same shape, so amounts fits both.
  shares: ({ by, ...question }, onTask) =>
    (by === 'media' ? getOrderMediaSalesRatio : getOrderCategorySalesRatio)(asked(question), onTask).then(amounts),
  ranks: {
    time: times,
    goods: rank('goods', (row) => {
      const { product_id, title, cover } = rowProduct(row)
      return { name: title || '--', picture: cover, notes: [], figures: [], link: { type: 'goods', id: product_id } }
    }),
    account: rank('account', (row) => {
      const { account_id, nick_name, nickname, avatar_url, is_delete } = rowPerson(row)
      // The name prefers nick_name and the initial prefers nickname, each with the other as its
      // fallback. Unlike a product's link, this one allows for a row that belongs to nobody.
      return { name: nick_name || nickname || '--', picture: avatar_url, initial: nickname || nick_name, deleted: is_delete === 1, notes: [], figures: [], link: { type: 'account', id: account_id, mayBeNobody: true } }
    }),
    user: rank('user', (row) => {
      const { user_id, nickname, avatar_url, is_delete } = rowPerson(row)
      return { name: nickname || '--', picture: avatar_url, initial: nickname, deleted: is_delete === 1, notes: [], figures: [], link: { type: 'user', id: user_id, mayBeNobody: true } }
    }),
  },
}
