import type { ShallowRef } from 'vue'
import { onBeforeUnmount, onMounted } from 'vue'

type Part = Readonly<ShallowRef<HTMLElement | null>>

/** How far each was scrolled when it went, by what it stood in. */
const places = new WeakMap<Element, { name: string, left: number }>()

/** Keeps a table's sideways scroll position while its list reloads. `name` tells apart tables that take turns. */
export function useSidewaysPlace(root: Part, scroller: Part, name: () => string): void {
  onMounted(() => {
    const before = places.get(root.value!.parentElement!)
    if (before?.name === name())
      scroller.value!.scrollLeft = before.left
  })
  onBeforeUnmount(() => places.set(root.value!.parentElement!, { name: name(), left: scroller.value!.scrollLeft }))
}
