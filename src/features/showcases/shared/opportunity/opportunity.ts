import type { OpportunityKind } from '@/trade/showcases/showcase-opportunity'
import { formatMicrosBadge } from '@/trade/commissions/gains'
import { normalizeCleanFailure } from '@/trade/showcases/clean-suggestions'
import { getDiffCommission, getStoreBaseConfig } from '@/trade/showcases/showcase'
import { getCleanSuggestOverview } from '@/trade/showcases/showcase-cleanup'
import { pickOpportunityKind, wasOpportunitySourceClosedBefore } from '@/trade/showcases/showcase-opportunity'

type User = Parameters<typeof wasOpportunitySourceClosedBefore>[0]

/** The data of the card; the figures of the other scene are 0. */
export interface Opportunity {
  scene: OpportunityKind
  /** Tasks that failed in the last seven days because a showcase was full, and on how many accounts. */
  failedCount: number
  failedAccountCount: number
  /** 1: upgrades failed; 2: additions. */
  failedTaskType: number
  /** The number of idle products that could be removed. */
  suggestProductCount: number
  upgradeProductCount: number
  /** Millionths of a yuan. */
  estimatedAmount: number
  estimatedAmountText: string
  productCover: string
}

const nothing = {
  failedCount: 0,
  failedAccountCount: 0,
  failedTaskType: 0,
  suggestProductCount: 0,
  upgradeProductCount: 0,
  estimatedAmount: 0,
  estimatedAmountText: '',
  productCover: '',
}

/** Finds only scenes whose dialog the user has closed on an earlier visit; the clean-up comes first. */
export async function findOpportunity(user: User): Promise<Opportunity | undefined> {
  if (wasOpportunitySourceClosedBefore(user, 'cleanup')) {
    const { failCount, accountCount, productTotal, failedTaskType } = normalizeCleanFailure(await getCleanSuggestOverview())
    if (pickOpportunityKind({ failedTaskType, failedCount: failCount, suggestProductCount: productTotal }))
      return { ...nothing, scene: 'cleanup', failedCount: failCount, failedAccountCount: accountCount, failedTaskType, suggestProductCount: productTotal }
  }
  if (!wasOpportunitySourceClosedBefore(user, 'upgrade'))
    return undefined
  const [config, gain] = await Promise.all([getStoreBaseConfig(), getDiffCommission({ author_id: [] })])
  const kind = pickOpportunityKind(undefined, {
    autoCommissionOpen: config.auto_commission_open,
    reminderDisplayStatus: config.one_click_upgrade_display_status,
    totalProduct: gain.total_product,
  })
  return kind && {
    ...nothing,
    scene: kind,
    upgradeProductCount: gain.total_product,
    estimatedAmount: gain.commission_diff_display_amount_micros,
    estimatedAmountText: formatMicrosBadge(gain.commission_diff_display_amount_micros),
    productCover: gain.first_product_cover,
  }
}

/** 9999 → "9999", 15000 → "1.50 万", 10000 → "1 万". */
export const failureCountText = (count: number): string =>
  count < 10_000 ? String(count) : `${(count / 10_000).toFixed(2).replace(/\.00$/, '')} 万`
