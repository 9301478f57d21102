import { LoginTokenStore } from '@/core/login/login-token'
import { useUserStore } from '@/trade/people/user'

/** Coins are for companies, but guests may look at the pages. */
export const mayEnter = (): boolean => !LoginTokenStore.getLoginStatus() || useUserStore().is_company_user === 1
