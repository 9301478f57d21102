import { GOODS_TAB_PATH, LoginTokenStore, resetStorageKeepingAgreement } from '@/core/login/login-token'
import { forgetUser } from '@/core/login/user-bound'
import { endLogins } from '@/features/people/login/ended-logins'
import { dismissMessages } from '@/runtime/feedback'
import { relaunch } from '@/runtime/navigation'
import { useUserStore } from '@/trade/people/user'
import { useGlobalStore } from '@/trade/platforms/global'
import { PlatformId } from '@/trade/platforms/platforms'

/** Nothing of the person stays on the phone; the goods are there for everybody. */
export async function signOut(): Promise<void> {
  dismissMessages()
  useUserStore().resetInfo()
  forgetUser()
  LoginTokenStore.clearLoginToken()
  resetStorageKeepingAgreement()
  useGlobalStore().setPlatformIdLocal(PlatformId.DOUYIN)
  await relaunch(`${GOODS_TAB_PATH}?platform_id=${PlatformId.DOUYIN}`)
}

/** Also without a network: the back end learns of it when it can. */
export function logOut(): Promise<void> {
  const authorization = LoginTokenStore.getHttpAuthorization()
  const left = signOut()
  // The phone has forgotten everything by now, which this must outlive.
  void endLogins(authorization)
  return left
}
