import type { Query } from '@/runtime/types'
import { onScopeDispose } from 'vue'
import { createBus } from '@/runtime/bus'

/** What a link may ask of the orders tab; only what it names. */
export type IndexPageLinkOptions = Partial<Record<'app_push' | 'app_platform_id' | 'order_date_start' | 'order_date_end' | 'show_float', string>>

/** The signals that cross the app. A feature adds its own by declaring this interface again. */
export interface AppEvents {
  /** A login token was saved. */
  appPushReportCid: void
  /** The user is logged out on this device. */
  loginTokenCleared: void
  /** It is known who has logged in: the person who was here before, or another one, whose work begins anew. */
  userKnown: void
  /** The app came to the foreground. */
  'shopwindow-opportunity-app-entry': void
  'rebate-status-change': number
  /** The goods tab shows this platform. */
  homeShowTab: string
  /** The orders tab was opened from a link that carries options. */
  indexPageOptionsFromConfigLink: IndexPageLinkOptions
  /** Showcase management is open already and shows something else now. */
  showcaseManagementRouteOptionsChanged: { routePath: string, routeOptions: Query }
}

export const appEvents = createBus<AppEvents>()

/** Listens for as long as the calling component or store lives. */
export function onAppEvent<Name extends keyof AppEvents>(name: Name, listener: (payload: AppEvents[Name]) => void): void {
  onScopeDispose(appEvents.on(name, listener))
}
