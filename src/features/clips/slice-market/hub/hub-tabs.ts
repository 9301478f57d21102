/*
 * Works out which hub tabs a user sees and which one is active. The visible tabs depend on the
 * login status, the compose access and the company flag, and the wanted key is then looked up
 * among them. Compose access starts as false, so that tab stays away until refreshComposeAccess
 * has succeeded.
 */
import { computed, shallowRef } from 'vue'
import { LoginTokenStore } from '@/core/login/login-token'
import { useUserStore } from '@/trade/people/user'
import { hasComposeAccess } from '../api'

const all = [
  { key: 'market', label: '达人广场' },
  { key: 'workbench', label: '工作台' },
  { key: 'aiCompose', label: 'AI成片' },
  { key: 'revenue', label: '订单收益' },
] as const
export type HubTabKey = typeof all[number]['key']

/** The hub's tabs that this user may see. */
export function useHubTabs() {
  const user = useUserStore()
  const canCompose = shallowRef(false)
  /** Undefined until the page has decided on the first tab. */
  const wanted = shallowRef<HubTabKey>()

  const tabs = computed(() => {
    const loggedIn = LoginTokenStore.getLoginStatus()
    const isOffered: Partial<Record<HubTabKey, boolean>> = {
      aiCompose: loggedIn && canCompose.value,
      revenue: loggedIn && user.is_company_user === 1,
    }
    // Only conditional tabs have an entry in isOffered; a key without one counts as offered.
    return all.filter(({ key }) => isOffered[key] ?? true)
  })
  // findIndex gives -1 while nothing is wanted or the wanted tab is hidden; the maximum turns that
  // into 0, the first tab.
  const current = computed(() => Math.max(tabs.value.findIndex(({ key }) => key === wanted.value), 0))

  return {
    tabs,
    current,
    active: computed(() => wanted.value && tabs.value[current.value]!.key),
    select(key: HubTabKey) {
      wanted.value = key
    },
    async refreshComposeAccess() {
      // Logged out, no request is made; a failed request counts as no access.
      canCompose.value = LoginTokenStore.getLoginStatus() && await hasComposeAccess().then(({ enabled }) => enabled, () => false)
    },
  }
}
