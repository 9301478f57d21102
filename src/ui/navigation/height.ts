import type { ShallowRef } from 'vue'
import { onScopeDispose, shallowRef, watch } from 'vue'

/** The height of a bar, in px: it depends on the text size and the phone's width. */
export function useHeight(element: () => HTMLElement | null | undefined): Readonly<ShallowRef<number>> {
  const height = shallowRef(0)
  const observer = new ResizeObserver(() => { height.value = element()?.offsetHeight ?? 0 })
  watch(element, (bar) => {
    observer.disconnect()
    if (bar)
      observer.observe(bar)
  }, { flush: 'post', immediate: true })
  onScopeDispose(() => observer.disconnect())
  return height
}
