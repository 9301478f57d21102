/*
 * Turns raw Taobao rows into the texts, numbers and key names that the order screens use. The
 * table of totals drives the summary, the ranking rows and the statistics items, so a change to
 * one entry reaches all three. A ranking row joins its metrics with a subject chosen by dimension,
 * and a statistics item builds on that row. Orders and detail subjects are mapped field by field,
 * without the table.
 */
import type { TaobaoDimension } from './filter'
import { fields } from '@/core/requests/answer'
import { applyBrokerageWording } from '../../shared/brokerage'
import { TAOBAO_SAAS_STATUS_CODES } from './filter'
import {
  formatAvgHesitation,
  formatBasisPointsPercent,
  formatCentsAsYuan,
  formatDurationSeconds,
  formatFixedGrouped,
  formatRate,
  formatUnixSecondsDateTime,
  numberOr0,
} from './formats'

/** Converts Taobao's answers to the names and texts of the order screens. Missing data never causes an error. */

type Row = Record<string, unknown>
/**
 * Callers destructure the result or read its properties at once, so an absent nested object must
 * still come back as something that can be read.
 */
const inner = (row: Row, name: string): Row => fields(row[name])

// --- Totals -----------------------------------------------------------------------------------

type Kind = 'money' | 'count' | 'rate'
/** Taobao's key, our key, the kind and the label. */
const totals: [given: string, key: string, kind: Kind, label: string][] = [
  ['order_sales', 'order_sales', 'money', '全部销售额'],
  ['valid_order_sales', 'valid_order_sales', 'money', '有效销售额'],
  ['commission', 'commission', 'money', '全部佣金'],
  ['valid_commission', 'valid_commission', 'money', '有效佣金'],
  ['order_count', 'order_cnt', 'count', '全部单数'],
  ['valid_order_count', 'valid_order_cnt', 'count', '有效单数'],
  ['refund_count', 'refund_order_cnt', 'count', '失效单数'],
  ['settlement_amount', 'settlement_sales_price', 'money', '结算销售额'],
  ['settlement_count', 'settlement_order_cnt', 'count', '结算单数'],
  ['settlement_commission', 'settlement_commission', 'money', '结算佣金'],
  ['valid_net_commission', 'valid_net_commission', 'money', '有效净佣金'],
  ['refund_ratio_bps', 'refund_ratio', 'rate', '失效率'],
]
/**
 * Expects Taobao's own key: settlement_amount is found as money, while settlement_sales_price, our
 * name for it, is not.
 */
export const isTaobaoMoney = (metric: string): boolean => totals.some(([given, , kind]) => given === metric && kind === 'money')

const formats: Record<Kind, (value: unknown) => string> = {
  money: formatCentsAsYuan,
  // Counts need the explicit 0, because the formatter's default is two decimals.
  count: value => formatFixedGrouped(value, 0),
  rate: formatBasisPointsPercent,
}

export interface OverviewMetric {
  value: string
  label: string
  original_value: number
  ratio: string
  /** 1: up, 2: down, 3: neither. */
  trend: '1' | '2' | '3'
}

/**
 * Goes through the table and not the answer, so each metric is present even for an empty summary.
 * The comparison is taken from inside the summary unless the caller gives one.
 */
export function mapTaobaoSummaryMetrics(summary: Row, compared: Row = inner(summary, 'compared')): Record<string, OverviewMetric> {
  return Object.fromEntries(totals.map(([given, key, kind, label]) => {
    const amount = numberOr0(summary[given])
    // The comparison may be filed under our key or Taobao's. Without one, ratio is '-' and trend
    // is '3'.
    const change = (compared[key] ?? compared[given]) as Row | undefined
    // For 12345678 cents of sales, value is "123,457" and original_value is 123456.78.
    return [key, {
      value: formats[kind](amount),
      label: applyBrokerageWording(label),
      original_value: kind === 'money' ? amount / 100 : amount,
      ratio: change ? formatBasisPointsPercent(change.ratio_bps) : '-',
      trend: change?.trend === 'up' ? '1' : change?.trend === 'down' ? '2' : '3',
    }]
  }))
}

// --- What was sold of each --------------------------------------------------------------------

export interface OrderStatRow extends Row {
  /**
   * A number in percent, not a text: 1250 hundredths give 12.5.
   */
  refund_ratio: number
  avg_hesitation_duration: string
}

const subjects: Record<TaobaoDimension, (row: Row) => Row> = {
  product(row) {
    // Defaults fill in undefined only; product_id then comes from the row itself. A price of 0 or
    // none gives an empty text instead of "0.00".
    const { product_id = row.product_id, title = '', cover = '', shop_name = '', price } = inner(row, 'product_info')
    return { goods_id: product_id, product_id, goods_title: title, title, cover, img: cover, shop_name, price: price ? formatCentsAsYuan(price) : '' }
  },
  shop: row => ({ shop_name: inner(row, 'shop_info').shop_name ?? '' }),
  adzone(row) {
    const info = inner(row, 'adzone_info')
    const id = info.adzone_id ?? row.adzone_id
    // An empty display name is skipped too, which ?? would not do.
    const name = info.display_name || info.adzone_name || ''
    return {
      adzone_id: id,
      account_id: id,
      adzone_name: info.adzone_name,
      account_name: name,
      alimama_username: info.alimama_username,
      user_id: info.owner_id ?? 0,
      operate_nickname: info.owner_name,
      nick_name: name,
      nickname: name,
      is_delete: info.is_deleted ?? 0,
    }
  },
  operator(row) {
    const info = inner(row, 'operator_info')
    const name = info.owner_name || '无运营人'
    const accounts = info.account_count ?? 0
    return {
      user_id: info.owner_id ?? 0,
      nickname: name,
      nick_name: name,
      avatar_url: info.avatar_url,
      account_num: accounts,
      account_count: accounts,
      is_delete: info.is_deleted ?? info.is_delete ?? 0,
    }
  },
  team(row) {
    // The group name gets its fallback through || below and not as a default here, so null and ''
    // also read 无分组.
    const { group_id = 0, group_name, member_count = 0 } = inner(row, 'team_info')
    return { group_id, name: group_name || '无分组', group_name: group_name || '无分组', member_count }
  },
}

/**
 * The order of the spreads matters: refund_ratio replaces the text that the table made under the
 * same key, and the subject comes last, so its fields win over metrics of the same name.
 */
export function mapTaobaoStatRow(row: Row, dimension: TaobaoDimension): OrderStatRow {
  return {
    ...Object.fromEntries(totals.map(([given, key, kind]) => [key, formats[kind](row[given])])),
    refund_ratio: Number((numberOr0(row.refund_ratio_bps) / 100).toFixed(2)),
    avg_hesitation_duration: formatAvgHesitation(row.hesitation_seconds),
    ...subjects[dimension](row),
  }
}

/** The metrics of a row in a statistics table, with the row's subject. */
export function mapTaobaoStatItem(row: Row, dimension: TaobaoDimension): Row & { info: OrderStatRow } {
  const info = mapTaobaoStatRow(row, dimension)
  // Lifts the formatted metrics out of `info` by our keys. refund_ratio is set after them because
  // `info` holds it as a number: 12.5 becomes "12.5%".
  return {
    info,
    ...Object.fromEntries(totals.map(([, key]) => [key, info[key] ?? ''])),
    refund_ratio: `${info.refund_ratio}%`,
  }
}

// --- Orders -----------------------------------------------------------------------------------

export type TaobaoOrderRow = Row

/**
 * Keeps the raw order and lays the screens' names over it, so status, click_time and tec_fee
 * replace their raw values. Nested objects are preferred, with the order's flat fields as the
 * fallback. The status "paid" gives code 0, which ?? keeps; an unknown status stays as it came.
 */
export function mapTaobaoOrder(order: Row): TaobaoOrderRow {
  const [product, adzone, owner] = [inner(order, 'product'), inner(order, 'adzone'), inner(order, 'owner')]
  const title = product.title ?? order.product_title
  const cover = product.cover ?? order.product_cover
  const ownerName = owner.owner_name ?? order.owner_name
  return {
    ...order,
    order_id: order.trade_id,
    tradeid: order.trade_id,
    goods_title: title,
    title,
    goods_id: product.product_id ?? order.product_id,
    img: cover,
    cover,
    order_type: product.order_type ?? order.order_type,
    pay_price: formatCentsAsYuan(order.pay_amount),
    income_fee: formatCentsAsYuan(order.commission),
    status: TAOBAO_SAAS_STATUS_CODES[String(order.status)] ?? order.status,
    pay_time: formatUnixSecondsDateTime(order.paid_at),
    selement_time: formatUnixSecondsDateTime(order.settled_at),
    creat_time: formatUnixSecondsDateTime(order.created_at),
    click_time: formatUnixSecondsDateTime(order.click_time),
    adzone_id: adzone.adzone_id ?? order.adzone_id,
    adzone_name: adzone.adzone_name ?? order.adzone_name,
    account_name: adzone.display_name ?? order.display_name,
    shop_name: product.shop_name ?? order.shop_name,
    user_id: owner.owner_id ?? order.owner_id,
    user_nick: ownerName,
    nickname: ownerName,
    ad_is_delete: adzone.is_deleted ? 1 : 0,
    user_is_delete: owner.is_deleted ? 1 : 0,
    hesitation_time: formatDurationSeconds(order.hesitation_seconds),
    commit_rate: numberOr0(order.commission_rate_bps) ? formatRate(order.commission_rate_bps) : '',
    tec_fee: formatCentsAsYuan(order.tec_fee),
  }
}

// --- One subject ------------------------------------------------------------------------------

/** The subject of a detail page, by the name of its kind. */
export function mapTaobaoInfo(answer: Row, dimension: string): Record<string, Row> {
  // The result has one key, the older name of the subject, such as goods for product. A kind
  // without a case gives an empty object.
  switch (dimension) {
    case 'product': {
      const info = inner(answer, 'product_info')
      return { goods: { ...info, product_id: info.product_id ?? info.id, price: info.price ? formatCentsAsYuan(info.price) : '' } }
    }
    case 'shop': return { shop: { ...inner(answer, 'shop_info') } }
    case 'adzone': {
      const info = inner(answer, 'adzone_info')
      // The spread comes first so that the names set after it win over raw ones.
      return { account: { ...info, account_name: info.display_name || info.adzone_name, operate_nickname: info.owner_name ?? '', is_delete: info.is_deleted ?? 0 } }
    }
    case 'operator': {
      const info = inner(answer, 'operator_info')
      // is_delete is read only when is_deleted is null or undefined, so an is_deleted of 0 is
      // respected.
      return { user: { ...info, user_id: info.owner_id, nickname: info.owner_name || '无运营人', account_num: info.account_count ?? 0, is_delete: info.is_deleted ?? info.is_delete ?? 0 } }
    }
    default: return {}
  }
}
