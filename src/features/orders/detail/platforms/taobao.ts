/*
 * Answers the detail cards' requests for Taobao, mostly through the functions that the orders tab
 * already uses. asked flattens the question into their query; the totals and the cumulative
 * figures have requests of their own here. Answers are then renamed or converted to the shared
 * types of platform.ts. Rankings take their rows' looks from the orders tab and add the metrics
 * beside them.
 */
import type { Question } from '../subject'
import type { DetailPlatform, Head, RankSource } from './platform'
import type { OnTask } from '@/core/requests/request'
import type { RankTab } from '@/features/orders/home/lists/rank-list'
import type { TaobaoOrderQuery } from '@/features/orders/home/taobao/filter'
import { pictureUrl } from '@/core/addresses'
import { fields, number, patchOf, text } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'
import { taobaoRanks } from '@/features/orders/home/lists/taobao'
import { getTaobaoAdzoneStats, getTaobaoCategoryRatio, getTaobaoDimensionInfo, getTaobaoOperatorStats, getTaobaoProductStats, getTaobaoTrend } from '@/features/orders/home/taobao/api'
import { taobaoDimensionId, taobaoDimensionOf, toTaobaoSaasFilter } from '@/features/orders/home/taobao/filter'
import { formatDurationSeconds } from '@/features/orders/home/taobao/formats'
import { mapTaobaoSummaryMetrics } from '@/features/orders/home/taobao/rows'

/**
 * Only the subject and the filter are passed on, so extras in a question, such as isMonth, are
 * dropped unless a caller adds them itself.
 */
const asked = ({ subject, filter }: Question) => ({ join_field: subject, ...filter })

// --- Who it is --------------------------------------------------------------------------------

const product = patchOf({ title: text, cover: text, price: text })
const adzone = patchOf({ account_name: text, adzone_name: text, operate_nickname: text, is_delete: number })
const shop = patchOf({ shop_name: text })
const person = patchOf({ nickname: text, avatar_url: text, account_num: text, is_delete: number })

/**
 * Each builder gets the record of its own subject, not the whole info. Subjects without a builder
 * are handled in head.
 */
const heads: Partial<Record<string, (record: unknown) => Head>> = {
  // A missing or empty cover skips pictureUrl and stays as it is.
  goods(record) {
    const { title = '', cover, price } = product(record)
    return { kind: 'logo', name: title, picture: cover && pictureUrl(cover), notes: [], price }
  },
  // The adzone's name stands in when the account has none, also when that name is empty.
  account(record) {
    const { account_name, adzone_name = '', operate_nickname, is_delete } = adzone(record)
    return { kind: 'shop', name: account_name || adzone_name, deleted: is_delete === 1, notes: [`当前运营人：${operate_nickname || '--'}`] }
  },
  shop: record => ({ kind: 'shop', name: shop(record).shop_name || '--', notes: [] }),
  user(record) {
    const { nickname, avatar_url, account_num, is_delete } = person(record)
    return { kind: 'person', name: nickname || '无运营人', picture: avatar_url, deleted: is_delete === 1, notes: [`已绑推广位数${account_num || 0}`] }
  },
}

// --- Rankings ---------------------------------------------------------------------------------

type Stats = typeof getTaobaoProductStats

/** The metrics, beside a row as the lists of the orders tab know it. */
const rank = (send: Stats, { row }: RankTab, hasInitials = false): RankSource => async (question, { page, sort }, onTask) => {
  // The send function is passed in because the three rankings differ only in their request and row
  // reader. Pages are numbered, with 20 rows each.
  const { list, has_more } = await send({ ...asked(question), page, paginate: 20, order_key: sort, order_value: 'desc' }, onTask)
  return {
    has_more,
    list: list.map(({ info, ...metrics }) => {
      // Only the view is taken from the orders tab's row; the figures come from the metrics, which
      // are the fields beside info.
      const { view } = row(info)
      // Operators get their shown name as the initial too.
      return { ...metrics, view: hasInitials ? { ...view, initial: view.name } : view }
    }),
  }
}

/**
 * The keys must exist, since rank reads row from each as this module loads.
 */
const { shangpin, tuiguangwei, yuangong } = taobaoRanks.ranks

/**
 * The two sums of money come in hundredths; cumulative divides them.
 */
const sums = patchOf({ order_sales: number, order_count: number, commission: number, avg_hesitation_seconds: number })

/**
 * The summary takes a nested filter instead of flat fields, hence the conversion.
 */
const getTotals = (query: TaobaoOrderQuery, onTask: OnTask) => requestV3({
  url: '/api/taobao_talent_saas/v1/order/summary',
  method: 'POST',
  payload: { filter: toTaobaoSaasFilter(query), with_compared: true },
  read: answer => mapTaobaoSummaryMetrics(fields(answer)),
}, onTask)

export const taobao: DetailPlatform = {
  async head(question) {
    const { info } = await getTaobaoDimensionInfo(asked(question))
    // The info is keyed by subject, so the same key picks the builder and its record. Without a
    // builder the head is nameless.
    return heads[question.subject]?.(info[question.subject]) ?? { kind: 'logo', name: '', notes: [] }
  },
  // Only the id is sent, without days, so the figures cover all time. The address and the id must
  // come from the same dimension, or the id would be looked up among the wrong kind of subject.
  cumulative({ subject, filter }) {
    const dimension = taobaoDimensionOf(subject)
    return requestV3({
      url: `/api/taobao_talent_saas/v1/${dimension}/cumulative_metrics`,
      method: 'POST',
      payload: { id: taobaoDimensionId(filter, dimension) },
      // Renames order_count to order_cnt and turns each figure into a text, as Cumulative
      // requires. An order_sales of 123456 becomes '1234.56', and a missing one becomes '0'.
      read(answer) {
        const { order_sales = 0, order_count = 0, commission = 0, avg_hesitation_seconds = 0 } = sums(answer)
        return {
          order_sales: String(order_sales / 100),
          order_cnt: String(order_count),
          commission: String(commission / 100),
          hesitation_time: formatDurationSeconds(avg_hesitation_seconds),
        }
      },
    })
  },
  totals: (question, onTask) => getTotals(asked(question), onTask),
  // is_valid is 1 or 2, as for Douyin, and only the trend is kept from the answer.
  trend: ({ field, isValid, interval, ...question }, onTask) =>
    getTaobaoTrend({ ...asked(question), is_valid: isValid ? 1 : 2, field, interval_idx: interval }, onTask).then(({ trend }) => trend),
  // Taobao's service supports only categories.
  shares: ({ by, ...question }, onTask) => getTaobaoCategoryRatio(asked(question), onTask)
    .then(({ total, list }) => ({ total, list: list.map(({ title, order_sales, ratio }) => ({ title, amount: order_sales, ratio })) })),
  ranks: {
    goods: rank(getTaobaoProductStats, shangpin!),
    account: rank(getTaobaoAdzoneStats, tuiguangwei!),
    user: rank(getTaobaoOperatorStats, yuangong!, true),
  },
}
