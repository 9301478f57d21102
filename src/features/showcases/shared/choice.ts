import { computed, shallowRef, watch } from 'vue'

interface ChoiceRules<Row> {
  rows: () => readonly Row[]
  keyOf: (row: Row) => string
  canChoose?: (row: Row) => boolean
  /** True for rows that are ticked as soon as they are loaded. */
  startsChosen?: (row: Row) => boolean
  /** Identifies the request for the rows. While it is the same, ticks are remembered even for rows that aren't loaded now. */
  question?: () => string
  most?: number
  /** Called when the user wants to tick more than `most` rows. */
  onLimit?: () => void
}

interface Mark<Row> { row: Row, isTicked: boolean }

/** The ticked rows of a growing list. A row keeps its tick as long as it is in the list. */
export function useChoice<Row>({ rows, keyOf, canChoose = () => true, startsChosen = () => false, question, most = Infinity, onLimit = () => {} }: ChoiceRules<Row>) {
  const marks = shallowRef<ReadonlyMap<string, Mark<Row>>>(new Map())
  const has = (row: Row) => !!marks.value.get(keyOf(row))?.isTicked
  const choosable = computed(() => rows().filter(canChoose))
  const chosen = computed(() => choosable.value.filter(has))

  let asked = question?.()
  // Runs only when the rows change, not during a reload, when the old rows are gone and the new ones haven't arrived.
  watch(rows, (now) => {
    const decided = asked === question?.() ? marks.value : new Map<string, Mark<Row>>()
    asked = question?.()
    const next = new Map(question && decided)
    let count = 0
    for (const row of now) {
      const isTicked = decided.get(keyOf(row))?.isTicked ?? (count < most && canChoose(row) && startsChosen(row))
      next.set(keyOf(row), { row, isTicked })
      count += Number(isTicked)
    }
    marks.value = next
  }, { immediate: true })

  const mark = (row: Row, isTicked: boolean) => {
    marks.value = new Map(marks.value).set(keyOf(row), { row, isTicked })
  }

  function toggle(row: Row) {
    if (!has(row) && chosen.value.length >= most)
      return onLimit()
    mark(row, !has(row))
  }

  function clear() {
    marks.value = new Map([...marks.value].map(([key, { row }]) => [key, { row, isTicked: false }]))
  }

  function chooseAll() {
    const all = new Set(choosable.value.slice(0, most))
    marks.value = new Map(rows().map(row => [keyOf(row), { row, isTicked: all.has(row) }]))
    if (choosable.value.length > most)
      onLimit()
  }

  return {
    choosable,
    chosen,
    /** The rows that aren't ticked, loaded or not. */
    spared: computed(() => [...marks.value.values()].filter(({ isTicked }) => !isTicked).map(({ row }) => row)),
    has,
    toggle,
    /** Unticks a row, so that actions leave it out. */
    spare: (row: Row) => mark(row, false),
    clear,
    chooseAll,
  }
}
