import { onScopeDispose } from 'vue'
import { createBus } from '@/runtime/bus'

/** The signals that cross the app. Whoever sends others declares this interface again. */
export interface AppEvents {
  /** A login token was saved. */
  appPushReportCid: void
  /** The user is logged out on this device. */
  loginTokenCleared: void
  /** Somebody has left the log-in without logging in. */
  loginDeclined: void
  /** It is known who has logged in: the person who was here before, or another one, whose work begins anew. */
  userKnown: void
  /** It is nobody else than before: what they were refused as their login had expired can be asked again. */
  userBack: void
}

export const appEvents = createBus<AppEvents>()

/** Listens for as long as the calling component or store lives. */
export function onAppEvent<Name extends keyof AppEvents>(name: Name, listener: (payload: AppEvents[Name]) => void): void {
  onScopeDispose(appEvents.on(name, listener))
}
