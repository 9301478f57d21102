import type { ShallowRef } from 'vue'
import { onScopeDispose, shallowRef } from 'vue'

/** How much of the page's foot the keyboard covers, in px; 0 where the phone makes the page smaller instead. */
export function useKeyboardHeight(): Readonly<ShallowRef<number>> {
  const height = shallowRef(0)
  const view = window.visualViewport
  const measure = () => {
    height.value = view ? Math.max(Math.round(window.innerHeight - view.height - view.offsetTop), 0) : 0
  }
  view?.addEventListener('resize', measure)
  view?.addEventListener('scroll', measure)
  onScopeDispose(() => {
    view?.removeEventListener('resize', measure)
    view?.removeEventListener('scroll', measure)
  })
  return height
}
