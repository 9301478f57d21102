import type { SelectionUpgradeOpportunity } from './api'
import { onScopeDispose, shallowRef, watch } from 'vue'
import { LoginTokenStore } from '@/core/login-token'
import { useUserStore } from '@/core/stores/user'
import { onHide, onShow, usePage } from '@/runtime/page'
import { fetchSelectionUpgradeOpportunities, hasHigherCommission } from './upgrade-opportunities'

/**
 * Which goods of a list are in the user's showcases already and would earn more when added again.
 * Asked anew whenever the list, the user or the company changes, and when the page comes back to the front.
 */
export function useSelectionUpgrades(goodsIds: () => readonly string[]) {
  const page = usePage()
  const user = useUserStore()
  const found = shallowRef(new Map<string, SelectionUpgradeOpportunity>())
  let question = 0

  async function refresh() {
    const mine = ++question
    const ids = goodsIds()
    if (!page.visible || !ids.length || !LoginTokenStore.getLoginStatus())
      return
    const answer = await fetchSelectionUpgradeOpportunities(ids).catch(() => undefined)
    if (answer && mine === question)
      found.value = answer
  }

  const identity = () => [LoginTokenStore.getHttpAuthorization(), user.company_id, user.id].join()
  watch(identity, () => { found.value = new Map() }, { flush: 'sync' })
  watch(() => [identity(), ...goodsIds()].join(), refresh)
  onShow(refresh)
  onHide(() => question++)
  onScopeDispose(() => question++)

  return { canUpgrade: ({ activity_goods_id }: { activity_goods_id: string }) => hasHigherCommission(found.value.get(activity_goods_id)) }
}
