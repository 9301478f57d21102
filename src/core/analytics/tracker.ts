import type { PageChange } from '@/runtime/navigation'
import type { Query } from '@/runtime/types'
import { appEvents } from '../events'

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

/** Arrives after the first page. */
let loaded: Tracker | undefined
const calls: { at: number, make: (tracker: Tracker) => void }[] = []
const MOST_KEPT = 200
let timer: ReturnType<typeof setTimeout> | undefined
let madeAt = 0

/** When the call that is being worked off was made. */
export const callTime = (): number => madeAt

function workOff(): void {
  clearTimeout(timer)
  timer = undefined
  if (!loaded)
    return
  for (const { at, make } of calls.splice(0)) {
    madeAt = at
    try {
      make(loaded)
    }
    catch (error) {
      console.debug('[tracker] suppressed error:', error)
    }
  }
}

/** A tap only notes the call; the work is done after it. */
function tell(make: (tracker: Tracker) => void): void {
  if (calls.push({ at: Date.now(), make }) > MOST_KEPT)
    calls.shift()
  if (loaded)
    timer ??= setTimeout(workOff)
}

const tracker: Tracker = {
  track: (...given) => tell(to => to.track(...given)),
  trackExposure: (...given) => tell(to => to.trackExposure(...given)),
  trackPage: (...given) => tell(to => to.trackPage(...given)),
  register: (...given) => tell(to => to.register(...given)),
  clearRegister: (...given) => tell(to => to.clearRegister(...given)),
  setContext: (...given) => tell(to => to.setContext(...given)),
  identify: (...given) => tell(to => to.identify(...given)),
  reset: () => tell(to => to.reset()),
  onForeground: () => tell(to => to.onForeground()),
  onBackground() {
    tell(to => to.onBackground())
    workOff() // the phone may stop the app at any moment now
  },
}

appEvents.on('loginTokenCleared', tracker.reset)

/** Takes calls from the first moment on. */
export const getTracker = (): Tracker => tracker

export const safeTrack = (to: Tracker | undefined, event: string, properties?: Properties): void =>
  to?.track(event, properties)

/** Fetches what stands behind the tracker, and works off what was said until then. */
export async function startTracking(): Promise<void> {
  try {
    const { TrackModule } = await import('./track-module')
    loaded ??= new TrackModule()
    workOff()
  }
  catch {
    setTimeout(startTracking, 30_000)
  }
}
