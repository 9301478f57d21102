export type Listeners<Events> = { [Name in keyof Events]?: (payload: Events[Name]) => void }

export interface Bus<Events> {
  /** Returns a function that removes the listener. */
  on: <Name extends keyof Events>(name: Name, listener: (payload: Events[Name]) => void) => () => void
  /** Returns after all listeners have run. */
  emit: <Name extends keyof Events>(name: Name, ...payload: Events[Name] extends void ? [] : [Events[Name]]) => void
}

/** Runs each listener; one that throws is reported and doesn't keep the others from running. */
export function callAll<Args extends unknown[]>(listeners: Iterable<(...args: Args) => unknown>, ...args: Args): unknown[] {
  return [...listeners].map((listener) => {
    try {
      return listener(...args)
    }
    catch (error) {
      reportError(error)
      return undefined
    }
  })
}

export function createBus<Events>(listeners: Listeners<Events> = {}): Bus<Events> {
  const byName = new Map<keyof Events, Set<(payload: never) => void>>()
  const on: Bus<Events>['on'] = (name, listener) => {
    const known = byName.get(name) ?? new Set()
    byName.set(name, known.add(listener))
    return () => known.delete(listener)
  }
  for (const name in listeners) {
    const listener = listeners[name]
    if (listener)
      on(name, listener)
  }
  return {
    on,
    emit: (name, ...payload) => {
      callAll(byName.get(name) ?? [], payload[0] as never)
    },
  }
}
