import { onScopeDispose } from 'vue'
import { createBus } from '@/runtime/bus'

/** Emitted when the login token was saved. The event is named after its first listener, which reports the push id. */
export const LOGIN_SAVED = 'appPushReportCid'

/** App-wide events. A file that emits another one adds it here, by `declare module`. */
export interface AppEvents {
  [LOGIN_SAVED]: void
  /** The user is logged out on this device. */
  loginTokenCleared: void
  /** The user has left the login page without logging in. */
  loginDeclined: void
  /** The logged-in user is known: the same one as before, or another one. */
  userKnown: void
  /** The same user has logged in again: requests that failed with the expired login can be repeated. */
  userBack: void
}

export const appEvents = createBus<AppEvents>()

/** Listens for as long as the calling component or store lives. */
export function onAppEvent<Name extends keyof AppEvents>(name: Name, listener: (payload: AppEvents[Name]) => void): void {
  onScopeDispose(appEvents.on(name, listener))
}
