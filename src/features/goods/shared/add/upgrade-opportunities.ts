/*
 * Asks the back end which goods would earn more if added to showcases again, and words the gain
 * for one account. Ids are cleaned and cut into blocks, each block of goods is asked about with
 * each block of authors, and the answers are merged into one record per product.
 */
import type { AuthorOpportunity, SelectionUpgradeOpportunity } from './api'
import { formatMicrosWan } from '@/trade/commissions/gains'
import { getSelectionUpgradeOpportunity } from './api'

const BLOCK = 100

const isId = (id: string) => /^\d+$/.test(id) && Number(id) > 0
function blocksOf(ids: readonly string[]): string[][] {
  const asked = [...new Set(ids.filter(isId))]
  return Array.from({ length: Math.ceil(asked.length / BLOCK) }, (_, block) => asked.slice(block * BLOCK, (block + 1) * BLOCK))
}

/** Answers by the goods' id. Without authors the back end checks all of the user's accounts. */
export async function fetchSelectionUpgradeOpportunities(goodsIds: readonly string[], authorIds: readonly string[] = []) {
  const found = new Map<string, SelectionUpgradeOpportunity>()
  const authorBlocks = blocksOf(authorIds)
  for (const activity_goods_id of blocksOf(goodsIds)) {
    // The single empty block keeps the loop running once when there are no authors; an empty list
    // would send nothing.
    for (const author_id of authorBlocks.length ? authorBlocks : [[]]) {
      for (const one of (await getSelectionUpgradeOpportunity({ activity_goods_id, author_id })).list) {
        const authors = [...found.get(one.activity_goods_id)?.author_list ?? [], ...one.author_list]
        // Later entries replace earlier ones with the same author id. The product's own fields
        // come from the latest answer.
        found.set(one.activity_goods_id, { ...one, author_list: [...new Map(authors.map(author => [author.author_id, author])).values()] })
      }
    }
  }
  return found
}

export const hasHigherCommission = (of?: Pick<AuthorOpportunity, 'known' | 'has_higher_commission'>): boolean =>
  !!of?.known && of.has_higher_commission

const units: Record<number, string> = { 1: '', 10: '/十单', 1000: '/千单' }

/** The gain for an account that already has the product; empty when there is none or it is unknown. */
export function selectionUpgradeHintText(of?: AuthorOpportunity): string {
  if (!of?.known)
    return ''
  if (of.upgrade_type === 'SELECTION_UPGRADE_TYPE_SAME_COMMISSION_REWARD')
    return '已有该品，选中升级后可领金币'
  const unit = units[of.display_quantity]
  const amount = formatMicrosWan(Number(of.commission_diff_display_amount_micros))
  // The unit for one order is an empty string, so only `undefined` may rule a quantity out.
  return of.upgrade_type === 'SELECTION_UPGRADE_TYPE_HIGHER_COMMISSION' && of.display_amount_known && unit !== undefined && amount && amount !== '0'
    ? `已有该品，选中升级后可多赚 ¥${amount}${unit}`
    : ''
}
