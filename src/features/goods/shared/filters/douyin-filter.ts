/*
 * Describes the choices of a goods filter and turns the user's picks into the flat record of
 * strings that a request carries. `filterFields` walks the same `ranges` and `thresholds` that
 * describe the choices, so a new range also adds a `_min` and a `_max` field to the request, and a
 * new threshold adds one. A filter starts from `emptyFilter` and is filled in under the keys of
 * those tables.
 */
import { truncate2Decimals } from '@/core/figures/numbers'
import { typedBound } from '@/core/figures/text'
import { inOrder } from './filters'

const money = { lowest: '最低价（元）', highest: '最高价（元）', inputmode: 'decimal' } as const
/** Amounts are in yuan, rates in percent. */
export const ranges = [
  { key: 'price', title: '价格', ...money },
  { key: 'commission_amount', title: '佣金', ...money },
  { key: 'commission_rate', title: '佣金率', lowest: '最低值（%）', highest: '最高值（%）', inputmode: 'numeric' },
] as const

type Options = [title: string, value: string][]
/** One option of each group can be chosen. "<1w" sends 9999, ">1w" sends 10001. */
export const thresholds: { key: string, title: string, options: Options }[] = [
  { key: 'shop_product_score_range', title: '商品体验分', options: [['5.0', '97-100'], ['4.9+', '93-96'], ['4.8+', '89-92'], ['4.7+', '85-88'], ['4.6+', '81-84']] },
  { key: 'fans_threshold', title: '寄样粉丝门槛', options: [['<1w', '9999'], ['<5w', '49999'], ['<10w', '99999'], ['<20w', '199999'], ['<50w', '499999']] },
  { key: 'sales_threshold', title: '寄样销量门槛', options: [['<1000', '999'], ['<3000', '2999'], ['<5000', '4999'], ['<1w', '9999'], ['<2w', '19999'], ['<5w', '49999']] },
  { key: 'sales_7d_count', title: '7日销量', options: [['>1000', '1001'], ['>5000', '5001'], ['>1w', '10001'], ['>5w', '50001']] },
  { key: 'kol_num_7d', title: '7日关联达人', options: [['>100', '101'], ['>500', '501'], ['>1000', '1001'], ['>5000', '5001']] },
  { key: 'view_num_7d', title: '7日浏览量', options: [['>1000', '1001'], ['>1w', '10001'], ['>10w', '100001'], ['>20w', '200001']] },
  { key: 'issue_rate_7d', title: '出单率', options: [['≥20%', '20'], ['≥40%', '40'], ['≥60%', '60'], ['≥80%', '80']] },
  { key: 'comment_good_percent', title: '商品好评率', options: [['≥80%', '80'], ['≥85%', '85'], ['≥90%', '90'], ['≥95%', '95']] },
  { key: 'shop_experience_score', title: '商家体验分', options: [['≥80分', '80'], ['≥85分', '85'], ['≥90分', '90'], ['≥95分', '95']] },
]

/** Several of these can be chosen. */
export const guarantees: Options = [['极速退款', '1'], ['坏单包赔', '6'], ['运费险', '7'], ['晚发即赔', '11583'], ['假一赔十', '20595'], ['7天无理由退货', '12']]

interface GoodsFilter {
  /** Values by the names of their fields, e.g. "price_min". */
  typed: Record<string, string>
  /**
   * At most one value for each key in `thresholds`, e.g. { sales_7d_count: '1001' }.
   */
  chosen: Record<string, string>
  /**
   * Values from the list of guarantees; ['1', '7'] is sent as "1,7".
   */
  guarantees: string[]
}
/**
 * Builds new objects on each call, so filling in one filter can't change another.
 */
export const emptyFilter = (): GoodsFilter => ({ typed: {}, chosen: {}, guarantees: [] })

/**
 * Text that yields no number, or a negative one, becomes "-1", the mark for no limit.
 */
const boundOf = (typed = '') => {
  const bound = typedBound(typed)
  return bound && Number(bound) >= 0 ? String(truncate2Decimals(bound)) : '-1'
}

/** The back end wants all fields; empty ones are sent as -1. */
export function filterFields({ typed, chosen, guarantees }: GoodsFilter): Record<string, string> {
  const bounds = ranges.flatMap(({ key }) => {
    // 50 and 20 are sent as 20 and 50. With 50 as the only, lower limit the pair is 50 and -1,
    // which stays as it is because `inOrder` doesn't swap when the upper one is negative.
    const [least, most] = inOrder([boundOf(typed[`${key}_min`]), boundOf(typed[`${key}_max`])])
    return [[`${key}_min`, least], [`${key}_max`, most]]
  })
  // `||` rather than `??` lets an option that was reset to an empty text count as not chosen too.
  return {
    ...Object.fromEntries(bounds),
    ...Object.fromEntries(thresholds.map(({ key }) => [key, chosen[key] || '-1'])),
    platform_guarantee: guarantees.join(','),
  }
}
