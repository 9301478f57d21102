import type { SelectionGoods } from '@/trade/goods/selection'
import { flag, listOf, number, record, text } from '@/core/requests/answer'
import { askV2 } from '@/core/requests/request'
import { selectionGoods } from '@/trade/goods/selection'

const SERVICE = '/zevo/api/tools/v1/high_commission'

const publicPlan = record({
  /** Percent, and cents for one sale. */
  cos_ratio: number,
  cos_fee: number,
  kol_num_7d: text,
  publish_status: number,
})

/** Goods with their public commission in addition to the operator's plan. */
export type ComparedGoods = SelectionGoods & ReturnType<typeof publicPlan>
/** Only these can be promoted through the operator. */
export const isCarried = ({ publish_status }: ComparedGoods): boolean => publish_status === 1

const comparedGoods = (value: unknown): ComparedGoods => ({ ...selectionGoods(value), ...publicPlan(value) })

/** `q`: a text with ids and links; the back end splits it. */
export const getHighCommission = (q: string) => askV2({
  url: `${SERVICE}/list_v2`,
  method: 'POST',
  payload: { page: 1, paginate: 10, page_method: 1, order_key: 'commission_rate', order_value: 'desc', q },
  read: record({ list: listOf(comparedGoods) }),
})

export const getHighCommissionRecommendList = (page: number) => askV2({
  url: `${SERVICE}/recommend_list_v2`,
  payload: { page, paginate: 10, order_num_format_short: 1 },
  read: record({ list: listOf(selectionGoods), has_more: flag }),
})
