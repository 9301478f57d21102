import { computed, shallowRef } from 'vue'
import { LoginTokenStore } from '@/core/login/login-token'
import { forgetWithUser } from '@/core/login/user-bound'
import { useIntegrationCenterStore } from '@/trade/coins/integration-center'

const isTold = shallowRef(false)
forgetWithUser(() => { isTold.value = false })

/** After a failure the coins stay as they were. */
export async function refreshCoins(): Promise<void> {
  try {
    await useIntegrationCenterStore().getPointOverviewData()
    isTold.value = true
  }
  catch {
    // The request layer has said so.
  }
}

/** The person's coins, once the back end has told them: nobody should read 0 because a request failed. */
export const useCoins = () => computed(() => {
  const overview = useIntegrationCenterStore().pointOverviewData
  return isTold.value || overview.point || !LoginTokenStore.getLoginStatus() ? overview : undefined
})
