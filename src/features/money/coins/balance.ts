import { computed, shallowRef } from 'vue'
import { LoginTokenStore } from '@/core/login-token'
import { useIntegrationCenterStore } from '@/core/stores/integration-center'
import { forgetWithUser } from '@/core/user-bound'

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
