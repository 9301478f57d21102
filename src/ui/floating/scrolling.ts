import type { ShallowRef } from 'vue'
import { shallowRef } from 'vue'
import { debounce } from '@/core/figures/timing'
import { onPageScroll } from '@/runtime/page'

/** True while the page scrolls and for `rest` ms afterwards, so that floating items can make room. */
export function useScrolling(rest = 300): Readonly<ShallowRef<boolean>> {
  const isScrolling = shallowRef(false)
  const stop = debounce(() => { isScrolling.value = false }, rest)
  onPageScroll(() => {
    isScrolling.value = true
    stop()
  })
  return isScrolling
}
