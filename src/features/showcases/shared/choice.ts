import { computed, shallowRef, watch } from 'vue'

interface ChoiceRules<Row> {
  rows: () => readonly Row[]
  keyOf: (row: Row) => string
  canChoose?: (row: Row) => boolean
  /** True for what is chosen as soon as it arrives. */
  startsChosen?: (row: Row) => boolean
  most?: number
  /** Somebody wanted more than that. */
  onLimit?: () => void
}

/** Which rows of a growing list are ticked. What was decided about a row holds for as long as it is in the list. */
export function useChoice<Row>({ rows, keyOf, canChoose = () => true, startsChosen = () => false, most = Infinity, onLimit = () => {} }: ChoiceRules<Row>) {
  const keys = shallowRef<ReadonlySet<string>>(new Set())
  const choosable = computed(() => rows().filter(canChoose))
  const chosen = computed(() => choosable.value.filter(row => keys.value.has(keyOf(row))))

  let known = new Set<string>()
  watch(rows, (now) => {
    const next = new Set<string>()
    for (const row of now) {
      const key = keyOf(row)
      if (known.has(key) ? keys.value.has(key) : next.size < most && canChoose(row) && startsChosen(row))
        next.add(key)
    }
    known = new Set(now.map(keyOf))
    keys.value = next
  }, { immediate: true, flush: 'sync' })

  function toggle(row: Row) {
    const next = new Set(keys.value)
    if (!next.delete(keyOf(row))) {
      if (next.size >= most)
        return onLimit()
      next.add(keyOf(row))
    }
    keys.value = next
  }

  function clear() {
    keys.value = new Set()
  }

  function chooseAll() {
    keys.value = new Set(choosable.value.slice(0, most).map(keyOf))
    if (choosable.value.length > most)
      onLimit()
  }

  return { choosable, chosen, has: (row: Row) => keys.value.has(keyOf(row)), toggle, clear, chooseAll }
}
