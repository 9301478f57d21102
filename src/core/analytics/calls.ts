import type { PageChange } from '@/runtime/navigation'
import type { Query } from '@/runtime/types'

export type Properties = Record<string, unknown>

export interface ExposedItem {
  id: string | number
  /** The position in the list, from 1; 0 when it is unknown. */
  position: number
}

export interface Tracker {
  track: (event: string, properties?: Properties) => void
  /** Items that the user has seen; `describe` gets only those that are reported. */
  trackExposure: (event: string, exposeKey: string, items: ExposedItem[], describe: (items: ExposedItem[]) => Properties) => void
  trackPage: (page: { route: string, options: Query }, change: PageChange) => void
  /** Adds properties to every later event. */
  register: (properties: Properties) => void
  /** Removes these properties; without names, all of them. */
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
