import { computed, shallowRef } from 'vue'

interface Options<Row> {
  keyOf: (row: Row) => string | number
  /** False: the row can't be ticked. */
  isFree: (row: Row) => boolean
}

/** Rows of a list that are ticked, to be handled together. */
export function useTicks<Row>(rows: () => readonly Row[], { keyOf, isFree }: Options<Row>) {
  const keys = shallowRef<ReadonlySet<string | number>>(new Set())
  const free = computed(() => rows().filter(isFree))
  const ticked = computed(() => free.value.filter(row => keys.value.has(keyOf(row))))
  const isFull = computed(() => ticked.value.length > 0 && ticked.value.length === free.value.length)
  const set = (next: Row[]) => { keys.value = new Set(next.map(keyOf)) }

  return {
    ticked,
    /** Of all that can be: all, some or none. */
    mark: computed(() => isFull.value ? 'all' as const : ticked.value.length ? 'part' as const : ''),
    has: (row: Row) => keys.value.has(keyOf(row)),
    set,
    toggle: (row: Row) => set(ticked.value.includes(row) ? ticked.value.filter(other => other !== row) : [...ticked.value, row]),
    toggleAll: () => set(isFull.value ? [] : free.value),
  }
}
