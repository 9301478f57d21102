import { computed, shallowRef, watch } from 'vue'

interface ChoiceRules<Row> {
  rows: () => readonly Row[]
  keyOf: (row: Row) => string | number
  canChoose?: (row: Row) => boolean
  /** True for rows that are ticked as soon as they are loaded. */
  startsChosen?: (row: Row) => boolean
  /** Ticked rows count even while they aren't in the list, for example during a search, and given ones even if they can't be chosen. */
  keepsAbsent?: boolean
  /** Identifies the request for the rows. While it is the same, ticks are remembered even for rows that aren't loaded now. */
  question?: () => string
  most?: number
  /** Called when the user wants to tick more than `most` rows: one too many, or all. */
  onLimit?: (isAll: boolean) => void
  /** The number of ticked rows that makes `mark` full. By default, as many as can be ticked at once. */
  total?: () => number | undefined
}

interface Tick<Row> { row: Row, isTicked: boolean }

/** Whether all rows are ticked, some or none. */
export type ChoiceMark = 'all' | 'part' | ''

/** The ticked rows of a growing list. A row keeps its tick as long as it is in the list. */
export function useChoice<Row>(rules: ChoiceRules<Row>) {
  const { rows, keyOf, canChoose = () => true, startsChosen = () => false, keepsAbsent = false, most = Infinity, onLimit = () => {}, total } = rules
  const { question = keepsAbsent ? () => '' : undefined } = rules

  const ticks = shallowRef<ReadonlyMap<string | number, Tick<Row>>>(new Map())
  const has = (row: Row) => !!ticks.value.get(keyOf(row))?.isTicked
  const choosable = computed(() => rows().filter(canChoose))
  /** The ticked rows that are in the list now. */
  const listed = computed(() => choosable.value.filter(has))
  const chosen = computed(() => keepsAbsent ? [...ticks.value.values()].filter(({ isTicked }) => isTicked).map(({ row }) => row) : listed.value)
  /** The next tap on the control for all rows removes the ticks. */
  const isFull = computed(() => listed.value.length > 0 && (listed.value.length === choosable.value.length || chosen.value.length >= most))

  let asked = question?.()
  // Runs only when the rows change, not during a reload, when the old rows are gone and the new ones haven't arrived.
  watch(rows, (now) => {
    const decided = asked === question?.() ? ticks.value : new Map<string | number, Tick<Row>>()
    asked = question?.()
    const next = new Map(question && decided)
    let count = 0
    for (const row of now) {
      const known = decided.get(keyOf(row))
      // Whether it starts ticked is decided when it can be chosen.
      if (!known && !canChoose(row))
        continue
      // It could be chosen when it was ticked, but can't any more. Without `keepsAbsent`, `chosen` leaves it out anyway.
      const isLost = keepsAbsent && known && canChoose(known.row) && !canChoose(row)
      const isTicked = isLost ? false : known?.isTicked ?? (count < most && startsChosen(row))
      next.set(keyOf(row), { row, isTicked })
      count += Number(isTicked)
    }
    ticks.value = next
  }, { immediate: true })

  function set(changed: readonly Row[], isTicked: boolean) {
    const next = new Map(ticks.value)
    for (const row of changed) {
      // The row goes to the end: absent rows are in the order in which they were ticked.
      next.delete(keyOf(row))
      next.set(keyOf(row), { row, isTicked })
    }
    ticks.value = next
  }

  const clear = () => set([...ticks.value.values()].map(({ row }) => row), false)

  function toggle(row: Row) {
    if (!canChoose(row))
      return
    if (!has(row) && chosen.value.length >= most)
      return onLimit(false)
    set([row], !has(row))
  }

  /** Keeps the ticks that are there, and ticks other rows from the top of the list. */
  function chooseAll() {
    const others = choosable.value.filter(row => !has(row))
    const room = most - chosen.value.length
    // Rows that aren't loaded now are new when they come.
    if (!keepsAbsent)
      ticks.value = new Map(choosable.value.map(row => [keyOf(row), { row, isTicked: has(row) }]))
    set(others.slice(0, room), true)
    if (others.length > room)
      onLimit(true)
  }

  return {
    choosable,
    chosen,
    /** The rows that aren't ticked, loaded or not. */
    spared: computed(() => [...ticks.value.values()].filter(({ isTicked }) => !isTicked).map(({ row }) => row)),
    mark: computed<ChoiceMark>(() => !chosen.value.length ? '' : (total ? chosen.value.length === total() : isFull.value) ? 'all' : 'part'),
    has,
    toggle,
    /** Ticks all rows of the list, or as many as allowed; none if that is done already. */
    toggleAll: () => !isFull.value ? chooseAll() : keepsAbsent ? set(listed.value, false) : clear(),
    /** Unticks rows, so that actions leave them out. */
    spare: (...spared: Row[]) => set(spared, false),
    clear,
    chooseAll,
    /** Ticks these rows and no others. */
    choose(wanted: readonly Row[]) {
      clear()
      set(wanted, true)
    },
  }
}
