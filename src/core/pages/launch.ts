import type { Query } from '@/runtime/types'

export interface ReferrerInfo { appId?: string, extraData?: Record<string, unknown> }

/** How the app was started or brought back. */
export interface LaunchOptions {
  /** Route without a leading slash. */
  path: string
  query: Query
  scene?: string
  referrerInfo?: ReferrerInfo
}

let launched: LaunchOptions = { path: '', query: {} }

export const getLaunchOptions = (): LaunchOptions => launched
export function keepLaunchOptions(options: LaunchOptions): void {
  launched = options
}
