import type { Properties, Tracker } from './calls'
import { appEvents } from '../events'
import { workAsOf } from './calls'

/** Loaded after the first page. */
let loaded: Tracker | undefined
const calls: { at: number, make: (tracker: Tracker) => void }[] = []
const MOST_KEPT = 200
let timer: ReturnType<typeof setTimeout> | undefined

function workOff(): void {
  clearTimeout(timer)
  timer = undefined
  if (!loaded)
    return
  for (const { at, make } of calls.splice(0)) {
    workAsOf(at)
    try {
      make(loaded)
    }
    catch (error) {
      console.debug('[tracker] suppressed error:', error)
    }
  }
}

/** Queues the call and handles it later, so that taps stay fast. */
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

/** Can be used at once: calls are stored until the tracker has loaded. */
export const getTracker = (): Tracker => tracker

export const safeTrack = (to: Tracker | undefined, event: string, properties?: Properties): void =>
  to?.track(event, properties)

/** Loads the tracker's code, then handles the stored calls. */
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
