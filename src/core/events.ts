import { onScopeDispose } from 'vue'
import { createBus } from '@/runtime/bus'

/** The signals that cross the app. A feature adds its own by declaring this interface again. */
export interface AppEvents {
  /** A login token was saved. */
  appPushReportCid: void
  /** The user is logged out on this device. */
  loginTokenCleared: void
  /** The app came to the foreground. */
  'shopwindow-opportunity-app-entry': void
  'rebate-status-change': number
  userLogoutEmit: void
}

export const appEvents = createBus<AppEvents>()

/** Listens for as long as the calling component or store lives. */
export function onAppEvent<Name extends keyof AppEvents>(name: Name, listener: (payload: AppEvents[Name]) => void): void {
  onScopeDispose(appEvents.on(name, listener))
}
