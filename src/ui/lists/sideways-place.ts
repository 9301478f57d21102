import type { ShallowRef } from 'vue'
import { onBeforeUnmount, onMounted } from 'vue'

type Part = Readonly<ShallowRef<HTMLElement | null>>

/** How far each was scrolled when it went, by what it stood in. */
const places = new WeakMap<Element, { name: string, left: number }>()

/**
 * A list takes its table away while it loads: with its rows in another order it comes back with the same columns in sight.
 * `name` tells it from others that take turns with it.
 */
export function useSidewaysPlace(root: Part, scroller: Part, name: () => string): void {
  onMounted(() => {
    const before = places.get(root.value!.parentElement!)
    if (before?.name === name())
      scroller.value!.scrollLeft = before.left
  })
  onBeforeUnmount(() => places.set(root.value!.parentElement!, { name: name(), left: scroller.value!.scrollLeft }))
}
