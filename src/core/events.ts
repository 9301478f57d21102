import { onScopeDispose } from 'vue'
import { createBus } from '@/runtime/bus'

/** The login token was saved. The name on the bus comes from the first listener, which reports the push id. */
export const LOGIN_SAVED = 'appPushReportCid'

/** App-wide events. A file that emits another one adds it here, by `declare module`. */
export interface AppEvents {
  [LOGIN_SAVED]: void
  /** The user is logged out on this device. */
  loginTokenCleared: void
  /** Somebody has left the log-in without logging in. */
  loginDeclined: void
  /** The logged-in user is known: the same one as before, or another. */
  userKnown: void
  /** The same user is back: requests that failed with the expired login can be repeated. */
  userBack: void
}

export const appEvents = createBus<AppEvents>()

/** Listens for as long as the calling component or store lives. */
export function onAppEvent<Name extends keyof AppEvents>(name: Name, listener: (payload: AppEvents[Name]) => void): void {
  onScopeDispose(appEvents.on(name, listener))
}
