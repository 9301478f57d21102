import type { PageChange } from '@/runtime/navigation'
import type { Query } from '@/runtime/types'

export type Properties = Record<string, unknown>

export interface ExposedItem {
  id: string | number
  /** In its list, from 1; 0 when the list knows none. */
  position: number
}

export interface Tracker {
  track: (event: string, properties?: Properties) => void
  /** Items that somebody has seen; `describe` gets those that are to be reported. */
  trackExposure: (event: string, exposeKey: string, items: ExposedItem[], describe: (items: ExposedItem[]) => Properties) => void
  trackPage: (page: { route: string, options: Query }, change: PageChange) => void
  /** Properties that every later event carries. */
  register: (properties: Properties) => void
  /** Without names: all of them. */
  clearRegister: (names?: string[]) => void
  setContext: (context: Partial<Record<'biz_line' | 'scene' | 'module' | 'target_platform', string>>) => void
  identify: (userId: string, companyId?: string) => void
  reset: () => void
  onForeground: () => void
  onBackground: () => void
}

let madeAt = 0

/** The time at which the current event happened; it may be sent later. */
export const callTime = (): number => madeAt
export function workAsOf(time: number): void {
  madeAt = time
}
