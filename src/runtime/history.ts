interface Entry {
  /** How many entries of the app lie below this one. */
  position: number
}

const isEntry = (state: unknown): state is Entry => typeof (state as Entry | null)?.position === 'number'

/** Mirrors the page stack in the browser's history: one entry a page, so that the browser's back is the app's back. */
export function mirrorHistory(onTravel: (steps: number) => void) {
  let position = isEntry(history.state) ? history.state.position : 0
  let arrived: (() => void) | undefined

  addEventListener('popstate', (event) => {
    // An address typed over the present one starts the app there.
    if (!isEntry(event.state))
      return location.reload()
    const steps = event.state.position - position
    position = event.state.position
    if (arrived)
      arrived()
    else if (steps)
      onTravel(steps)
  })

  const replace = (fullPath: string) => history.replaceState({ position }, '', `#${fullPath}`)

  /** Moves along entries that exist; the browser reports its arrival later. */
  const travel = (steps: number) => new Promise<void>((resolve) => {
    const timer = setTimeout(() => arrived?.(), 1000)
    arrived = () => {
      clearTimeout(timer)
      arrived = undefined
      resolve()
    }
    history.go(steps)
  })

  return {
    replace,
    travel,
    push(fullPath: string) {
      position++
      history.pushState({ position }, '', `#${fullPath}`)
    },
    /** Leaves `pages` entries and shows another address on the one below. */
    async collapse(pages: number, fullPath: string) {
      if (pages > 0)
        await travel(-pages)
      replace(fullPath)
    },
  }
}

/** The address the app was opened with: "#/route?query", without the "#". */
export const openedAddress = (): string => location.hash.slice(1)
