/** What found no room on the phone; it lasts for this run. */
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

/** The keys of what can be lost, the least needed first. */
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
    try {
      return JSON.parse(unsaved.get(key) ?? saved(key) ?? '') as T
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

  /** On a full phone these make room for what is not among them, a login say. */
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
