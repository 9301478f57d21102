import type { ShallowRef } from 'vue'
import { onBeforeUnmount, onMounted } from 'vue'

type Part = Readonly<ShallowRef<HTMLElement | null>>

/** The last scroll position of each removed table, by its parent element. */
const places = new WeakMap<Element, { name: string, left: number }>()

/** Keeps a table's sideways scroll position while its list reloads. `name` distinguishes tables that replace each other. */
export function useSidewaysPlace(root: Part, scroller: Part, name: () => string): void {
  onMounted(() => {
    const before = places.get(root.value!.parentElement!)
    if (before?.name === name())
      scroller.value!.scrollLeft = before.left
  })
  onBeforeUnmount(() => places.set(root.value!.parentElement!, { name: name(), left: scroller.value!.scrollLeft }))
}
