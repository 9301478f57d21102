/** Values that didn't fit into the storage; kept for this run only. */
const unsaved = new Map<string, string>()
let warned = false

function saved(key: string): string | null {
  try {
    return localStorage.getItem(key)
  }
  catch {
    return null
  }
}

/** Keys that may be deleted when the storage is full, the least important first. */
let expendable: RegExp[] = []

function write(key: string, text: string): void {
  try {
    localStorage.setItem(key, text)
  }
  catch (full) {
    const isNeeded = !expendable.some(spare => spare.test(key))
    const victim = isNeeded && expendable.flatMap(spare => Object.keys(localStorage).filter(other => spare.test(other)))[0]
    if (!victim)
      throw full
    localStorage.removeItem(victim)
    write(key, text)
  }
}

/** Key-value storage that outlives the run. Values are kept as JSON. */
export const storage = {
  /** Undefined when missing or not JSON. */
  get<T>(key: string): T | undefined {
    const text = unsaved.get(key) ?? saved(key)
    if (!text)
      return undefined
    try {
      return JSON.parse(text) as T
    }
    catch {
      return undefined
    }
  },

  set(key: string, value: unknown): void {
    storage.remove(key)
    const text = JSON.stringify(value) as string | undefined
    if (text === undefined)
      return
    try {
      write(key, text)
    }
    catch (reason) {
      unsaved.set(key, text)
      if (!warned)
        console.warn('The phone has no room for the app\'s data; some of it is lost when the app closes.', reason)
      warned = true
    }
  },

  remove(key: string): void {
    unsaved.delete(key)
    try {
      localStorage.removeItem(key)
    }
    catch {}
  },

  keys(): string[] {
    try {
      return [...new Set([...Object.keys(localStorage), ...unsaved.keys()])]
    }
    catch {
      return [...unsaved.keys()]
    }
  },

  /** Sets the keys that may be deleted when the storage is full, the least important first. */
  sacrifice(keys: RegExp[]): void {
    expendable = keys
  },

  clear(): void {
    unsaved.clear()
    try {
      localStorage.clear()
    }
    catch {}
  },
}
