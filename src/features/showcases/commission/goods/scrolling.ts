import { shallowRef } from 'vue'
import { debounce } from '@/core/timing'
import { onPageScroll } from '@/runtime/page'

/** True while the page moves, and a little longer: what floats over it keeps aside. */
export function useScrolling() {
  const isScrolling = shallowRef(false)
  const rest = debounce(() => { isScrolling.value = false }, 1500)
  onPageScroll(() => {
    isScrolling.value = true
    rest()
  })
  return isScrolling
}
