import type { Read } from '@/core/requests/answer'
import { UNKNOWN } from '@/core/figures/numbers'
import { plainDecimal } from '@/core/figures/text'
import { fields, patchOf, text } from '@/core/requests/answer'
import { requestV2, requestV3 } from '@/core/requests/request'

export interface Field {
  /** The name in the request. */
  name: string
  label: string
  unit: '元' | '%'
}

const price: Field = { name: 'price', label: '商品价格', unit: '元' }
const returns: Field = { name: 'return_rate', label: '退货率', unit: '%' }
const service: Field = { name: 'platform_commission', label: '平台服务费率', unit: '%' }
const goods = [price, { name: 'commission_rate', label: '佣金率', unit: '%' } as const, returns, service]

/** Amounts start at one cent; rates go from 1 to 100. */
export const limits = { 元: { min: 0.01, max: Infinity, decimals: 2 }, '%': { min: 1, max: 100, decimals: 1 } }

export interface Calculation {
  title: string
  subtitle: string
  path: string
  /** The back end's number for counting its use. */
  toolType: number
  form: readonly Field[]
  resultTitle: string
  /** A field of the answer, its label and its unit. */
  results: readonly (readonly [name: string, label: string, unit?: string])[]
}

/** The back end calculates; the app only sends the input. */
export const calculations: readonly Calculation[] = [
  {
    title: 'ROI计算',
    subtitle: '投入产出比计算',
    path: 'roi_calculator',
    toolType: 4,
    form: goods,
    resultTitle: 'ROI计算结果',
    results: [['gross_commission', '毛利佣金', '元'], ['net_profit_commission', '纯利佣金', '元'], ['estimated_roi', '预估ROI'], ['break_even_roi', '保本ROI']],
  },
  {
    title: '快速测算',
    subtitle: '投流转化几单回本',
    path: 'quick_calculation',
    toolType: 5,
    form: [...goods, { name: 'placement_amount', label: '投放金额', unit: '元' }],
    resultTitle: '快速测算结果',
    results: [['net_profit_commission', '纯利佣金', '元'], ['break_even_roi', '保本ROI'], ['break_even_order', '保本订单', '单'], ['order_amount', '订单金额', '元']],
  },
  {
    title: '利润计算',
    subtitle: '利润金额计算',
    path: 'profit_calculation',
    toolType: 6,
    form: [
      { name: 'ad_spend', label: '广告消耗', unit: '元' },
      { name: 'deal_value', label: '成交金额', unit: '元' },
      returns,
      service,
      { name: 'influencer_commission_rate', label: '达人佣金率', unit: '%' },
    ],
    resultTitle: '利润计算结果',
    results: [['profit_amount', '利润金额', '元'], ['release_roi', '投放ROI'], ['profit_rate', '利润率', '%'], ['break_even_roi', '保本ROI']],
  },
]

const multiples = ['0.8', '0.9', '1.0', '1.1', '1.2', '1.3', '1.4', '1.5']
const bids = patchOf(Object.fromEntries(multiples.map(multiple => [`${multiple}Times`, text])))

export interface Result {
  rows: { label: string, value: string }[]
  /** The bids for a sale, by the share of the profit that is spent. */
  bids: { label: string, value: string }[]
  /** Orders that pay back the budget. */
  orders?: string
}

/** The back end leaves out zeros. */
const figure = (value = '', unit = '') => value === UNKNOWN ? value : (value || '0') + unit

export async function calculate({ path, results }: Calculation, payload: Record<string, string>): Promise<Result> {
  const answer = await requestV3({ url: `/api/creative_assistant/v1/tools/${path}`, method: 'POST', payload, read: fields })
  const offers: Read<typeof bids> | undefined = answer.tender_price ? bids(answer.tender_price) : undefined
  return {
    rows: results.map(([name, label, unit]) => ({ label, value: figure(text(answer[name]), unit) })),
    bids: offers ? multiples.map(multiple => ({ label: `${multiple}倍出价`, value: figure(offers[`${multiple}Times`], '元') })) : [],
    orders: answer.break_even_order === undefined ? undefined : text(answer.break_even_order),
  }
}

/** `event` 1: a calculation was opened, 2: it ran. `result` 1: success, 2: failure. */
export const reportUse = (payload: { event: 1 | 2, tool_type: number, result: 1 | 2, err_reason?: string }) =>
  void requestV2({ url: '/zevo/api/tools/buried_point_event_for_tool', method: 'POST', payload, ignoreDefaultErrorToast: true }).catch(() => {})

// --- User input -------------------------------------------------------------------------------

/** Keeps digits, the last typed point, and only as many decimals as the field allows. */
export function cleanDecimal(typed: string, decimals: number): string {
  const [whole = '', rest] = plainDecimal(typed).replace(/[^\d.]/g, '').replace(/\.(?=.*\.)/g, '').split('.')
  return rest === undefined ? whole : `${whole}.${rest.slice(0, decimals)}`
}

/** Used when the field loses the focus: applies its limits and removes a point at the end. */
export function settleDecimal(typed: string, { min, max, decimals }: { min: number, max: number, decimals: number }): string {
  const value = Number.parseFloat(typed)
  if (Number.isNaN(value))
    return ''
  return value > max || value < min ? Math.min(Math.max(value, min), max).toFixed(decimals) : typed.replace(/\.$/, '')
}
