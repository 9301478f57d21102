/*
 * Turns the thresholds found in a goods record into sentences for display, in the order of the
 * table.
 */
import { fields } from '@/core/requests/answer'

const requirements: { field: string, text: (least: string) => string }[] = [
  { field: 'sales_threshold', text: least => `30日出单≥${least}` },
  { field: 'fans_threshold', text: least => `账号粉丝数量≥${least}` },
  { field: 'author_level_threshold', text: least => `达人等级LV${least}及以上` },
  { field: 'gmv30d_threshold', text: least => `橱窗30日销售额≥￥${least}` },
]

/** The merchant's conditions for a sample, as far as the record has them. */
export function requirementsOf(goods: object): string[] {
  const given = fields(goods)
  // Number('') and Number(null) are 0, so without the first two checks an empty threshold would
  // appear as a condition of ≥0.
  return requirements
    .filter(({ field }) => given[field] != null && given[field] !== '' && Number.isFinite(Number(given[field])))
    .map(({ field, text }) => text(String(Number(given[field]))))
}
