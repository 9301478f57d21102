/*
 * Looks up whether adding the page's product again would pay more for some accounts, and words the
 * result as a short hint. The composable fetches the opportunity and hands it out as a computed
 * value; `upgradeHintText` turns that value into text, with an empty string for no hint.
 */
import type { GoodsDetail } from './api'
import { computed } from 'vue'
import { LoginTokenStore } from '@/core/login/login-token'
import { fetchSelectionUpgradeOpportunities, hasHigherCommission } from '@/features/goods/shared/add/upgrade-opportunities'
import { onShow } from '@/runtime/page'
import { formatMicrosWan } from '@/trade/commissions/gains'
import { useUserStore } from '@/trade/people/user'
import { useLatestAnswer } from '@/ui/loading/latest-answer'

type Opportunity = Awaited<ReturnType<typeof fetchSelectionUpgradeOpportunities>> extends Map<string, infer One> ? One : never

export function upgradeHintText(of?: Opportunity): string {
  if (!of?.known)
    return ''
  if (!hasHigherCommission(of))
    return of.has_same_commission_reward ? '部分账号升级后领金币' : ''
  const amount = of.display_amount_known ? formatMicrosWan(Number(of.commission_diff_display_amount_micros)) : ''
  // A difference that is unknown, or so small that it is formatted as "0", gives no hint.
  return amount && amount !== '0' ? `部分账号升级后多赚 ¥${amount}` : ''
}

/** Tells whether some of the user's accounts have the product already and would earn more by adding it again. */
export function useUpgradeHint(goods: () => GoodsDetail | undefined) {
  const user = useUserStore()
  const { answer, busy, failure, reload } = useLatestAnswer(() => {
    // Without a product, for an ended activity or for a guest nothing is requested and the answer
    // is undefined.
    const { activity_goods_id: id = '', is_activity_status: hasEnded } = goods() ?? {}
    if (id && !hasEnded && LoginTokenStore.getLoginStatus())
      return fetchSelectionUpgradeOpportunities([id]).then(found => found.get(id))
  }, { on: [() => [LoginTokenStore.getHttpAuthorization(), user.company_id, user.id, goods()?.activity_goods_id].join()] })
  onShow(reload)
  // An older answer is held back while a new one loads or after a failure, so it can't be shown
  // for the wrong product or user.
  return computed(() => busy.value || failure.value ? undefined : answer.value)
}
