/*
 * Translates the shared cooperation filters into Kuaishou requests and the answers into totals,
 * order rows and a reason for an empty list. Both requests are built by kuaishouQuery from the
 * same filters, so totals and orders cover the same range. An order's values are looked up under
 * several alternative names, where undefined, null and '' count as absent but 0 does not. Amounts
 * arrive in hundredths and become texts here. The exported platform object ties the steps
 * together, and nothing is remembered between calls.
 */
import type { KuaishouQuery } from './api'
import type { CooperationFilters, CooperationOrder, CooperationPlatform } from './cooperation'
import type { OrderView } from '@/features/orders/home/lists/views'
import dayjs from 'dayjs'
import { formatDateRangeLabel, formatUnixSeconds } from '@/core/figures/dates'
import { fields, flag } from '@/core/requests/answer'
import { PlatformId } from '@/trade/platforms/platforms'
import { fetchKuaishouOrders, fetchKuaishouOverview, listKuaishouSimpleAccounts } from './api'
import { withCurrency } from './metrics'

/** "本月" ends today, all other ranges end yesterday. */
const datesOf = (label: string) => formatDateRangeLabel(label, label === '本月')

/**
 * On 9 March, 近7天 becomes 2 March 00:00:00 to 8 March 23:59:59 in milliseconds. The texts carry no
 * offset, so dayjs reads them in the device's time zone. A range without a start gives an empty
 * list.
 */
export function kuaishouQuery({ date, time_type, order_status, accounts }: CooperationFilters): KuaishouQuery {
  const { startTime, endTime } = datesOf(date)
  return {
    // Whole seconds: the service compares with times that have no milliseconds.
    dates: startTime ? [dayjs(`${startTime} 00:00:00`).valueOf(), dayjs(`${endTime} 23:59:59`).valueOf()] : [],
    date_type: time_type === 'settle_time' ? 'settlement_time' : time_type,
    order_status,
    account_ids: accounts.map(({ id }) => id),
  }
}

// --- Values -------------------------------------------------------------------------------------

const COMPUTING = '快手计算中'

type Given = Record<string, unknown>
/**
 * 0 and false count as filled, so a rate of 0 isn't passed over for the next name.
 */
const isFilled = (value: unknown) => value !== undefined && value !== null && value !== ''
/** The first of these fields that isn't empty. */
const first = (given: Given, ...names: string[]) => names.map(name => given[name]).find(isFilled)
/**
 * Tries the places in order and, within each, the names in order. An empty title in the product
 * therefore falls through to the order's own title; '' results when nothing is filled.
 */
const firstText = (...places: [Given, ...string[]][]) => String(places.map(([given, ...names]) => first(given, ...names)).find(isFilled) ?? '')
const recordIn = (given: Given, ...names: string[]): Given => fields(first(given, ...names))

/** Numbers and texts of whole numbers are hundredths; other texts are already formatted. */
const hundredths = (value: unknown) => typeof value === 'number' || /^-?\d+$/.test(String(value)) ? (Number(value) / 100).toFixed(2) : undefined

/**
 * 12345 and "12345" give "123.45", "12.5" stays as it is, and an absent value gives "0".
 */
const amountText = (value: unknown) => isFilled(value) ? hundredths(value) ?? String(value) : '0'

/** A rate of -1 isn't known yet. */
function rateText(value: unknown, missing: string): string {
  if (!isFilled(value))
    return missing
  // -1 has to be caught before the percentage is used, or it would read "-0.01%". 1234 gives
  // "12.34%", 0 gives a plain "0%", and "5%" passes through unchanged.
  const percent = hundredths(value)
  return Number(value) === -1 ? '--' : Number(value) === 0 ? '0%' : percent ? `${percent}%` : String(value)
}

// --- Totals -------------------------------------------------------------------------------------

const totals: [name: string, key: string, write: (value: unknown) => string][] = [
  ['全部销售额', 'order_sales', amountText],
  ['全部单数', 'order_cnt', String],
  ['全部佣金', 'commission', amountText],
  ['有效销售额', 'valid_order_sales', amountText],
  ['有效单数', 'valid_order_cnt', String],
  ['有效佣金', 'valid_commission', amountText],
  ['结算销售额', 'settlement_order_sales', amountText],
  ['结算单数', 'settlement_order_cnt', String],
  ['结算佣金', 'settlement_commission', amountText],
  ['失效销售额', 'refund_order_sales', amountText],
  ['失效单数', 'refund_order_cnt', String],
  ['失效佣金', 'refund_commission', amountText],
  ['订单失效率', 'refund_ratio', value => rateText(value, '0%')],
  ['销售额失效率', 'sales_loss_ratio', value => /%|--/.test(String(value)) ? String(value) : `${String(value)}%`],
]

/** Some answers lack the share of lost sales. */
function salesLoss(given: Record<string, string | number>): string | number {
  const sales = Number(given.order_sales ?? 0)
  // A share of 0 is treated like a missing one and computed again: 250 lost of 1000 gives "25.00".
  // Without sales the result is 0, which avoids a division by zero. A text such as "3%" isn't a
  // number, hence not 0, and is kept.
  return [given.sales_loss_ratio, given.refund_order_sales_rate].find(value => isFilled(value) && Number(value) !== 0)
    ?? (sales ? (Number(given.refund_order_sales ?? 0) / sales * 100).toFixed(2) : 0)
}

export function kuaishouTotals(given: Record<string, string | number>) {
  const values = { ...given, sales_loss_ratio: salesLoss(given) }
  // Missing figures are written as 0, so an amount reads "0.00" and a count "0".
  return totals.map(([name, key, write]) => ({ name, value: write(values[key as keyof typeof values] ?? 0) }))
}

// --- Orders -------------------------------------------------------------------------------------

const INVALID = 80
/**
 * Serves both as the choices of the status filter and as the text for orders that bring only a
 * code. Integer keys are enumerated in ascending order, which fixes the order of the choices.
 */
const statuses: Record<number, string> = { 30: '已支付', 40: '已发货', 50: '已收货', 60: '已结算', [INVALID]: '已失效' }
/**
 * The first part found in the status text decides, so 失效 wins over the parts after it; a text with
 * none of them is shown in blue.
 */
const tones: [part: string, tone: OrderView['status']['tone']][] = [['失效', 'grey'], ['结算', 'green'], ['收货', 'purple'], ['发货', 'purple']]
const channels: Record<number, string> = {
  1: '短视频',
  2: '直播间',
  3: '个人店铺页',
  4: '直播回放',
  5: 'LIVE页面进入RECO',
  6: '搜索-商详页',
  7: '讲解回放',
}

/**
 * Product and account details may be nested under either of two names or lie on the order itself,
 * so the nested record is asked first and the order second. Absent names get placeholder texts.
 */
export function kuaishouOrder(given: Given): CooperationOrder {
  const product = recordIn(given, 'product', 'product_info')
  const account = recordIn(given, 'author', 'account_info')
  const operator = recordIn(given, 'user_info')

  // One sign is enough: a rate of exactly -1 or an income below 0. With share_rate -1 and an
  // income of 0, settlement amount and commission both show the computing text, while the paid
  // amount is still shown.
  const isComputing = Number(first(given, 'share_rate', 'talent_commission_rate') ?? 0) === -1
    || Number(first(given, 'estimated_income', 'talent_estimated_income') ?? 0) < 0
  const amount = (...names: string[]) => withCurrency(amountText(first(given, ...names)))
  const computed = (...names: string[]) => isComputing ? COMPUTING : amount(...names)

  // The answer's own text takes precedence over the code. If neither is known, the text stays
  // empty here and is shown as "--".
  const status = firstText([given, 'order_status_msg', 'order_status_text', 'status_msg']) || (statuses[Number(given.order_status)] ?? '')
  const isVoid = status.includes('失效') || Number(given.order_status) === 2
  const paidAt = firstText([given, 'pay_time'])
  // Only texts that aren't numbers are shown as they came. An empty payment time counts as a
  // number, because Number('') is 0; if formatting leaves nothing, the payment fact is dropped
  // below.
  const time = Number.isNaN(Number(paidAt)) ? paidAt : formatUnixSeconds(paidAt, 'MM-DD HH:mm:ss')

  return {
    id: firstText([given, 'order_id', 'oid']),
    isVoid,
    isExpired: [account, operator, given].some(({ is_delete }) => flag(is_delete)),
    coins: Number(first(given, 'estimate_rebate') ?? first(product, 'estimate_rebate')) || 0,
    order: {
      goods: {
        name: firstText([product, 'title', 'product_title'], [given, 'product_title', 'title']) || '无商品名称',
        picture: firstText([product, 'cover', 'product_img', 'product_cover'], [given, 'product_img', 'product_cover', 'cover']),
        link: { type: 'goods', id: undefined },
      },
      facts: [...time ? [`${time}付款`] : [], `${channels[Number(given.order_channel)] ?? '其他'}出单`],
      status: { text: status || '--', tone: tones.find(([part]) => status.includes(part))?.[1] ?? 'blue' },
      orderId: '',
      figures: [
        { label: '付款金额', value: amount('pay_amount', 'payment_amount', 'order_sales') },
        { label: '预估结算金额', value: computed('talent_settlement_amount', 'settlement_amount', 'base_amount') },
        { label: '佣金比', value: rateText(first(given, 'talent_commission_rate', 'commission_rate', 'share_rate'), '--') },
        { label: '佣金', value: computed('talent_estimated_income', 'estimated_income', 'commission') },
      ].map(figure => ({ ...figure, muted: isVoid || figure.value === COMPUTING })),
      account: {
        name: firstText([account, 'nickname', 'kuaishou_nickname'], [given, 'kuaishou_nickname', 'nickname']) || '--',
        picture: firstText([account, 'avatar', 'avatar_url'], [given, 'avatar_url', 'avatar']),
        link: { type: 'account', id: undefined },
      },
    },
  }
}

// ------------------------------------------------------------------------------------------------

const MANY = 100
/** Whether any account is linked; also true when the request fails. */
async function hasAccount(page = 1): Promise<boolean> {
  try {
    const { list } = await listKuaishouSimpleAccounts({ page, page_size: MANY, word_q: '' })
    // Asks for the next page only if this one is full and has no linked account; a page with fewer
    // than 100 entries is the last one.
    return list.some(account => account.kuaishou_uid || account.kuaishou_uids) || (list.length >= MANY && hasAccount(page + 1))
  }
  catch {
    // A failed check must not tell the user that no account is linked, so the list falls back to
    // "no_orders".
    return true
  }
}

export const kuaishou: CooperationPlatform = {
  id: PlatformId.KUAISHOU,
  dates: ['今天', '昨天', '近7天', '近30天', '本月', '上月', '近60天', '近90天', '全部'],
  statuses: [{ id: 0, name: '全部' }, ...Object.entries(statuses).map(([id, name]) => ({ id: Number(id), name }))],
  totals: totals.map(([name]) => name),

  loadTotals: async filters => kuaishouTotals(await fetchKuaishouOverview(kuaishouQuery(filters))),

  async loadOrders(filters, { page }) {
    const { list, total } = await fetchKuaishouOrders(kuaishouQuery(filters), page)
    // Counts 20 orders to a page: of 45 orders, page 2 has more to come (40 < 45) and page 3
    // doesn't. Accounts are requested only when the first page is empty, since the conditions
    // before hasAccount short-circuit.
    return {
      list: list.map(kuaishouOrder),
      has_more: page * 20 < total,
      emptyReason: page > 1 || list.length || await hasAccount() ? 'no_orders' : 'no_account',
    }
  },
}
