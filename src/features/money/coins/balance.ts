import { computed, shallowRef, watch } from 'vue'
import { appEvents } from '@/core/events'
import { LoginTokenStore } from '@/core/login/login-token'
import { forgetWithUser } from '@/core/login/user-bound'
import { useIntegrationCenterStore } from '@/trade/coins/integration-center'
import { networkReturns } from '@/ui/loading/network-return'

const isTold = shallowRef(false)
/** Somebody has looked at them, perhaps on a page that is still open. */
let isAsked = false
/** The last question has no answer, though older coins may stand there. */
let isLost = false
forgetWithUser(() => { isTold.value = false })
appEvents.on('userBack', () => void (isAsked && refreshCoins()))
watch(networkReturns, () => isLost && refreshCoins())

/** After a failure the coins stay as they were. */
export async function refreshCoins(): Promise<void> {
  isAsked = true
  isLost = false
  try {
    await useIntegrationCenterStore().getPointOverviewData()
    isTold.value = true
  }
  catch {
    // The request layer has said so.
    isLost = true
  }
}

/** The person's coins, once the back end has told them: nobody should read 0 because a request failed. */
export const useCoins = () => computed(() => {
  const overview = useIntegrationCenterStore().pointOverviewData
  return isTold.value || overview.point || !LoginTokenStore.getLoginStatus() ? overview : undefined
})
