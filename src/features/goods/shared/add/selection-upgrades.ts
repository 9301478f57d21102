import { onScopeDispose, shallowRef, watch } from 'vue'
import { LoginTokenStore } from '@/core/login/login-token'
import { onHide, onShow, usePage } from '@/runtime/page'
import { useUserStore } from '@/trade/people/user'
import { fetchSelectionUpgradeOpportunities, hasHigherCommission } from './upgrade-opportunities'

/**
 * Finds the goods of a list that are in the user's showcases already and would earn more when added again.
 * Each product is checked once, and again for another user or company or when the page comes back to the front.
 */
export function useSelectionUpgrades(goodsIds: () => readonly string[]) {
  const page = usePage()
  const user = useUserStore()
  const upgradable = shallowRef<ReadonlySet<string>>(new Set())
  /** Replaced by a new set to ignore late answers. */
  let asked = new Set<string>()
  const forget = () => { asked = new Set() }

  async function ask() {
    const mine = asked
    const ids = goodsIds().filter(id => !mine.has(id))
    if (!page.visible || !ids.length || !LoginTokenStore.getLoginStatus())
      return
    ids.forEach(id => mine.add(id))
    const answer = await fetchSelectionUpgradeOpportunities(ids).catch(() => undefined)
    if (mine !== asked)
      return
    if (!answer)
      return ids.forEach(id => mine.delete(id))
    // Usually nothing has changed, and the rows needn't be drawn again.
    const changed = ids.filter(id => hasHigherCommission(answer.get(id)) !== upgradable.value.has(id))
    if (changed.length)
      upgradable.value = new Set([...upgradable.value, ...changed].filter(id => !changed.includes(id) || hasHigherCommission(answer.get(id))))
  }

  const identity = () => [LoginTokenStore.getHttpAuthorization(), user.company_id, user.id].join()
  watch(identity, () => {
    forget()
    upgradable.value = new Set()
  }, { flush: 'sync' })
  watch(() => [identity(), ...goodsIds()].join(), ask)
  onShow(ask)
  onHide(forget)
  onScopeDispose(forget)

  return { canUpgrade: ({ activity_goods_id }: { activity_goods_id: string }) => upgradable.value.has(activity_goods_id) }
}
