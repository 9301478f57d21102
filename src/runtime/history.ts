interface Entry {
  /** The run of the app that made the entry; it goes on when the page is loaded anew. */
  run: number
  /** How many entries of the app lie below this one. */
  position: number
}

const isEntry = (state: unknown): state is Entry => typeof (state as Entry | null)?.position === 'number'

/**
 * The entry of another page of the app, while a web page is open: links that were followed inside it have entries, too,
 * and `history.go` would count them.
 */
const entryOfPage = (steps: number) =>
  document.querySelector('iframe') ? window.navigation?.entries()[window.navigation.currentEntry!.index + steps] : undefined

/**
 * Mirrors the page stack in the browser's history: one entry a page, so that the browser's back is the app's back.
 * `isIphone`: their engine hasn't been tried with `entryOfPage`.
 */
export function mirrorHistory(onTravel: (steps: number) => void, isIphone: () => boolean) {
  const { run, position: start }: Entry = isEntry(history.state) ? history.state : { run: Date.now(), position: 0 }
  let position = start
  let arrived: (() => void) | undefined

  addEventListener('popstate', (event) => {
    // The user has typed another address into the address bar, or goes back to one from before that, so the app starts there.
    if (!isEntry(event.state) || event.state.run !== run)
      return location.reload()
    const steps = event.state.position - position
    position = event.state.position
    if (arrived)
      arrived()
    else if (steps)
      onTravel(steps)
  })

  const replace = (fullPath: string) => history.replaceState({ run, position }, '', `#${fullPath}`)

  /** Moves through existing entries; the browser reports later that it has arrived. */
  const travel = (steps: number) => new Promise<void>((resolve) => {
    const timer = setTimeout(() => arrived?.(), 1000)
    arrived = () => {
      clearTimeout(timer)
      arrived = undefined
      resolve()
    }
    const entry = isIphone() ? undefined : entryOfPage(steps)
    if (entry)
      window.navigation.traverseTo(entry.key)
    else
      history.go(steps)
  })

  return {
    replace,
    travel,
    push(fullPath: string) {
      position++
      history.pushState({ run, position }, '', `#${fullPath}`)
    },
    /** Goes back `pages` entries, and replaces the address of the one reached. */
    async collapse(pages: number, fullPath: string) {
      if (pages > 0)
        await travel(-pages)
      replace(fullPath)
    },
  }
}

/** The address with which the app was opened: "#/route?query", without the "#". */
export const openedAddress = (): string => location.hash.slice(1)
