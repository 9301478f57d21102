import { onScopeDispose, shallowRef, watch } from 'vue'
import { holdPage, onBackPress, onHide, usePage } from '@/runtime/page'

/** The time in ms that the page needs to scroll the bar to the top. */
const ARRIVAL = 200

/**
 * The panels of a sticky bar. One at a time opens below the bar, while the page can't scroll.
 * `toBar` scrolls the bar to the top, where a panel has room below it.
 */
export function useDropPanel<Name extends string>(toBar: () => void) {
  const page = usePage()
  const opened = shallowRef<Name>()
  let coming: { name: Name, timer: ReturnType<typeof setTimeout> } | undefined
  let release = () => {}

  function close(): void {
    clearTimeout(coming?.timer)
    coming = undefined
    opened.value = undefined
  }

  function open(name: Name): void {
    close()
    toBar()
    const timer = setTimeout(() => {
      coming = undefined
      opened.value = name
    }, ARRIVAL)
    coming = { name, timer }
  }

  const isOpen = (name: Name) => opened.value === name || coming?.name === name

  watch(opened, (name) => {
    release()
    release = name ? holdPage(page) : () => {}
  })
  onBackPress(() => {
    const wasOpen = !!opened.value
    close()
    return wasOpen
  })
  onHide(close)
  onScopeDispose(() => {
    close()
    release()
  })

  return { opened, open, close, isOpen, toggle: (name: Name) => isOpen(name) ? close() : open(name) }
}
