import type { ShallowRef } from 'vue'
import { onScopeDispose, shallowRef } from 'vue'

/** The height in px that the keyboard covers at the bottom of the page; 0 on phones that shrink the page instead. */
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
