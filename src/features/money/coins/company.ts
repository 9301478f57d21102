import { LoginTokenStore } from '@/core/login/login-token'
import { useUserStore } from '@/trade/people/user'

/** Coins are for companies; guests may look around. */
export const mayEnter = (): boolean => !LoginTokenStore.getLoginStatus() || useUserStore().is_company_user === 1
