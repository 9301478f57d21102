import { computed, shallowRef, watch } from 'vue'
import { appEvents } from '@/core/events'
import { LoginTokenStore } from '@/core/login/login-token'
import { forgetWithUser } from '@/core/login/user-bound'
import { useIntegrationCenterStore } from '@/trade/coins/integration-center'
import { networkReturns } from '@/ui/loading/network-return'

const isTold = shallowRef(false)
/** True once a page has asked for the coins; that page may still be open. */
let isAsked = false
/** True when the last request failed; older coins may still be shown. */
let isLost = false
forgetWithUser(() => { isTold.value = false })
appEvents.on('userBack', () => void (isAsked && refreshCoins()))
watch(networkReturns, () => isLost && refreshCoins())

/** After a failure the old coins stay. */
export async function refreshCoins(): Promise<void> {
  isAsked = true
  isLost = false
  try {
    await useIntegrationCenterStore().getPointOverviewData()
    isTold.value = true
  }
  catch {
    // The request layer has already shown the error.
    isLost = true
  }
}

/** Subtracts the coins of an accepted exchange, then asks for the balance: that request may fail. */
export function spendCoins(price: number): void {
  const { pointOverviewData } = useIntegrationCenterStore()
  pointOverviewData.point = Math.max(pointOverviewData.point - price, 0)
  void refreshCoins()
}

/** The user's coins, undefined until they are loaded: a failed request must not look like 0 coins. */
export const useCoins = () => computed(() => {
  const overview = useIntegrationCenterStore().pointOverviewData
  return isTold.value || overview.point || !LoginTokenStore.getLoginStatus() ? overview : undefined
})
