import { onScopeDispose } from 'vue'
import { createBus } from '@/runtime/bus'

/** App-wide events. A file that emits another one adds it here, by `declare module`. */
export interface AppEvents {
  /** A login token was saved. The name comes from its first listener, which reports the push id. */
  appPushReportCid: void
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
