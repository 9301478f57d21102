import { LoginTokenStore } from '@/core/login/login-token'

/** Guests may ask too: their requests go without a token. */
export const withGuestToken = <Payload extends object>(payload: Payload): Payload =>
  LoginTokenStore.getLoginStatus() ? payload : { ...payload, isTokenNotRequired: true }
