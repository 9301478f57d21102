/*
 * Derives the text for an empty product list from the shared showcase state, in most cases with a
 * button. The first matching check wins: no chosen account, then a risk or filter, then the tab.
 */
import { computed } from 'vue'
import { isUsable } from '../accounts/showcase-accounts'
import { openGoodsTab } from '../parts/goods-tab'
import { useShowcase } from '../showcase'
import { ShowcaseTab } from '../view'

export const NOTHING_FOUND = '暂时没有内容哟～'

/** Why there is no product, and the button for the next step. */
export function useEmptyState(chooseAccounts: () => void) {
  const { accounts, isAuthorising, isNarrowed, scope, view } = useShowcase()
  const add = { action: '去添加高佣爆品', go: () => openGoodsTab() }

  return computed(() => {
    // Must precede the next check, which would otherwise ask users with usable accounts to
    // authorise one.
    if (!scope.value.author_id.length && accounts.all.value.some(isUsable))
      return { text: '请选择抖音号', action: '选择抖音号', go: chooseAccounts }
    if (!scope.value.author_id.length) {
      const go = () => { isAuthorising.value = true }
      return ['', 'willReduce'].includes(view.value.risk)
        ? { text: '暂无账号，无法获取橱窗商品列表', action: '授权账号', go }
        : { text: '暂无授权账号\n授权账号检测可升级商品', action: '立即授权', go }
    }
    // No button here: the list may be empty only because of the risk or filter.
    if (view.value.risk || isNarrowed.value)
      return { text: NOTHING_FOUND }
    return view.value.tab === ShowcaseTab.UPGRADEABLE
      ? { text: '恭喜您！橱窗商品目前\n已经是最高佣金，无需升级', ...add }
      : { text: '当前账号橱窗暂无商品', ...add }
  })
}
