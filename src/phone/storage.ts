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
      localStorage.setItem(key, text)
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

  clear(): void {
    unsaved.clear()
    try {
      localStorage.clear()
    }
    catch {}
  },
}
