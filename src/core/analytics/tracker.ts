export interface Tracker {
  /** `at`: when it happened, in ms; by default now. */
  track: (event: string, properties?: Record<string, unknown>, at?: number) => void
  register: (properties: Record<string, unknown>) => void
  clearRegister: (names?: string[]) => void
  setContext: (context: Record<string, string>) => void
  identify: (userId: string, companyId?: string) => void
  reset: () => void
  onForeground: () => void
  onBackground: () => void
}

let loaded: Tracker | undefined
/** What was said before the analytics module was there. */
const early: ((tracker: Tracker) => void)[] = []
const MOST_KEPT = 200

function tell(say: (tracker: Tracker) => void): void {
  if (loaded)
    say(loaded)
  else if (early.push(say) > MOST_KEPT)
    early.shift()
}

/** Takes calls from the first moment; the module behind it comes after the first page shows. */
const tracker: Tracker = {
  track(event, properties, at = Date.now()) { tell(to => to.track(event, properties, at)) },
  register(properties) { tell(to => to.register(properties)) },
  clearRegister(names) { tell(to => to.clearRegister(names)) },
  setContext(context) { tell(to => to.setContext(context)) },
  identify(userId, companyId) { tell(to => to.identify(userId, companyId)) },
  reset() { tell(to => to.reset()) },
  onForeground() { tell(to => to.onForeground()) },
  onBackground() { tell(to => to.onBackground()) },
}

export const getTracker = (): Tracker => tracker

export function startTracking(module: Tracker): void {
  loaded = module
  early.splice(0).forEach(say => say(module))
}

export const safeTrack = (to: Tracker | undefined, event: string, properties?: Record<string, unknown>): void =>
  to?.track(event, properties)
