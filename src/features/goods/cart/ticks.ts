import { computed, shallowRef } from 'vue'

interface Options<Row> {
  keyOf: (row: Row) => string | number
  /** Whether the row can be ticked. */
  isFree: (row: Row) => boolean
}

/** The ticked rows of a list. */
export function useTicks<Row>(rows: () => readonly Row[], { keyOf, isFree }: Options<Row>) {
  const keys = shallowRef<ReadonlySet<string | number>>(new Set())
  const free = computed(() => rows().filter(isFree))
  const ticked = computed(() => free.value.filter(row => keys.value.has(keyOf(row))))
  const isFull = computed(() => ticked.value.length > 0 && ticked.value.length === free.value.length)
  const set = (next: Row[]) => { keys.value = new Set(next.map(keyOf)) }

  return {
    ticked,
    /** Whether all rows that can be ticked are ticked, some or none. */
    mark: computed(() => isFull.value ? 'all' as const : ticked.value.length ? 'part' as const : ''),
    has: (row: Row) => keys.value.has(keyOf(row)),
    set,
    toggle: (row: Row) => set(ticked.value.includes(row) ? ticked.value.filter(other => other !== row) : [...ticked.value, row]),
    toggleAll: () => set(isFull.value ? [] : free.value),
  }
}
