import { LoginTokenStore } from '@/core/login-token'
import { useUserStore } from '@/core/stores/user'

/** Coins are for companies; guests may look around. */
export const mayEnter = (): boolean => !LoginTokenStore.getLoginStatus() || useUserStore().is_company_user === 1
