import { computed, shallowRef, watch } from 'vue'

interface ChoiceRules<Row> {
  rows: () => readonly Row[]
  keyOf: (row: Row) => string
  canChoose?: (row: Row) => boolean
  /** True for what is chosen as soon as it arrives. */
  startsChosen?: (row: Row) => boolean
  /** What the rows answer. While it stays the same, what was decided holds for rows that aren't loaded, too. */
  question?: () => string
  most?: number
  /** Somebody wanted more than that. */
  onLimit?: () => void
}

interface Mark<Row> { row: Row, isTicked: boolean }

/** Which rows of a growing list are ticked. What was decided about a row holds for as long as it is in the list. */
export function useChoice<Row>({ rows, keyOf, canChoose = () => true, startsChosen = () => false, question, most = Infinity, onLimit = () => {} }: ChoiceRules<Row>) {
  const marks = shallowRef<ReadonlyMap<string, Mark<Row>>>(new Map())
  const has = (row: Row) => !!marks.value.get(keyOf(row))?.isTicked
  const choosable = computed(() => rows().filter(canChoose))
  const chosen = computed(() => choosable.value.filter(has))

  let asked = question?.()
  // Not in the middle of a reload, when the old rows have gone and the new ones aren't there.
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
    /** What isn't ticked, loaded or not. */
    spared: computed(() => [...marks.value.values()].filter(({ isTicked }) => !isTicked).map(({ row }) => row)),
    has,
    toggle,
    /** Whatever is done with the others leaves it alone. */
    spare: (row: Row) => mark(row, false),
    clear,
    chooseAll,
  }
}
