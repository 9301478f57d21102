import { GOODS_TAB_PATH, LoginTokenStore, resetStorageKeepingAgreement } from '@/core/login/login-token'
import { forgetUser } from '@/core/login/user-bound'
import { endLogins } from '@/features/people/login/ended-logins'
import { dismissMessages } from '@/runtime/feedback'
import { relaunch } from '@/runtime/navigation'
import { useUserStore } from '@/trade/people/user'
import { useGlobalStore } from '@/trade/platforms/global'
import { PlatformId } from '@/trade/platforms/platforms'

/** Removes all data of the user from the phone and opens the goods, which guests can see too. */
export async function signOut(): Promise<void> {
  dismissMessages()
  useUserStore().resetInfo()
  forgetUser()
  LoginTokenStore.clearLoginToken()
  resetStorageKeepingAgreement()
  useGlobalStore().setPlatformIdLocal(PlatformId.DOUYIN)
  await relaunch(`${GOODS_TAB_PATH}?platform_id=${PlatformId.DOUYIN}`)
}

/** Works without a network too: the back end is told later. */
export function logOut(): Promise<void> {
  const authorization = LoginTokenStore.getHttpAuthorization()
  const left = signOut()
  // After `signOut`, which clears the storage where this is kept.
  void endLogins(authorization)
  return left
}
