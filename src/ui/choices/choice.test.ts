/*
 * Checks which rows stay ticked while the list under them is reloaded, searched or limited. The
 * tests share one `rows` source, which `load` replaces, and one `onLimit` spy; both are reset
 * before each test. Ticks are compared as ids, in the order of `chosen`: that of the list, or with
 * `keepsAbsent` that of ticking.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { effectScope, nextTick, shallowRef } from 'vue'
import { useChoice } from './choice'

const row = (id: number) => ({ id, free: true })
const many = (count: number) => Array.from({ length: count }, (_, id) => row(id))
const rows = shallowRef(many(0))
const onLimit = vi.fn()
/**
 * The scope stands in for a component as the owner of the watcher and the computed values.
 */
const choiceOf = (rules: Partial<Parameters<typeof useChoice<ReturnType<typeof row>>>[0]> = {}) =>
  effectScope().run(() => useChoice({ rows: () => rows.value, keyOf: ({ id }) => id, canChoose: ({ free }) => free, onLimit, ...rules }))!
const idsOf = ({ chosen }: ReturnType<typeof choiceOf>) => chosen.value.map(({ id }) => id)

/**
 * The watcher on the rows runs before `nextTick` resolves; without the wait, the old ticks would
 * be read.
 */
async function load(next: typeof rows.value) {
  rows.value = next
  await nextTick()
}

beforeEach(() => {
  rows.value = many(5)
  onLimit.mockClear()
})

test('the control for all keeps what is ticked, fills up to the limit, and says that there are more', () => {
  const choice = choiceOf({ most: 3 })
  choice.toggle(rows.value[4]!)
  expect(choice.mark.value).toBe('part')
  choice.toggleAll()
  // One of three places is taken, so two of the four other rows fit, and the two left over cause
  // the call.
  expect([idsOf(choice), choice.mark.value, onLimit.mock.calls.length]).toEqual([[0, 1, 4], 'all', 1])
  choice.toggle(rows.value[2]!)
  expect([idsOf(choice), onLimit.mock.calls.length]).toEqual([[0, 1, 4], 2])
  choice.toggleAll()
  expect([idsOf(choice), choice.mark.value]).toEqual([[], ''])
})

test('rows that can\'t be chosen are left out, also when that turns out later', async () => {
  rows.value = [row(1), { id: 2, free: false }, row(3)]
  const choice = choiceOf({ total: () => 3 })
  choice.toggle(rows.value[1]!)
  choice.toggleAll()
  // `mark` compares with `total`: 2 of 3 are ticked, so it isn't full though no more can be.
  expect([idsOf(choice), choice.mark.value]).toEqual([[1, 3], 'part'])
  await load([row(1), { id: 3, free: false }])
  expect(idsOf(choice)).toEqual([1])
})

test('whether a row starts ticked is decided when it can be chosen', async () => {
  rows.value = [row(1), { id: 2, free: false }]
  const choice = choiceOf({ startsChosen: () => true, question: () => '' })
  // Row 2 was skipped at first, so it counts as new here and `startsChosen` is asked about it.
  await load(many(3).slice(1))
  expect(idsOf(choice)).toEqual([1, 2])
})

test('a search hides ticked rows, but they count, in the order in which they were ticked', async () => {
  const choice = choiceOf({ keepsAbsent: true, most: 4 })
  choice.toggle(rows.value[3]!)
  choice.toggle(rows.value[0]!)
  await load([])
  await load([row(1), row(3)])
  choice.toggleAll()
  // Row 1 joins behind 3 and 0, which keep their places although 0 isn't listed.
  expect([idsOf(choice), choice.mark.value]).toEqual([[3, 0, 1], 'all'])
  choice.toggleAll()
  // Only the listed rows 1 and 3 lose their ticks.
  expect([idsOf(choice), choice.mark.value]).toEqual([[0], 'part'])
  choice.choose(many(4))
  await load([row(8)])
  choice.toggleAll()
  // All four places are held by hidden rows, so row 8 finds no room.
  expect([idsOf(choice), onLimit.mock.calls.length]).toEqual([[0, 1, 2, 3], 1])
})

test('given rows stay ticked though they can\'t be chosen; others are dropped when they can\'t be any more', async () => {
  const choice = choiceOf({ keepsAbsent: true })
  choice.choose([row(1), { id: 2, free: false }])
  await load([{ id: 1, free: false }, { id: 2, free: false }])
  // Row 1 could be chosen when it was ticked and is dropped; row 2 never could, so nothing has
  // changed for it.
  expect(idsOf(choice)).toEqual([2])
})

test('ticks last as long as the same rows are asked for', async () => {
  let question = 'a'
  const choice = choiceOf({ question: () => question, startsChosen: ({ id }) => id < 2 })
  choice.toggle(rows.value[0]!)
  choice.toggle(rows.value[4]!)
  await load([])
  // The unticked row 0 comes last because every change moves a row to the end.
  expect(choice.spared.value.map(({ id }) => id)).toEqual([2, 3, 0])
  await load(many(5))
  expect(idsOf(choice)).toEqual([1, 4])
  // The rows stay on record as unticked; if they were forgotten, 0 and 1 would start ticked again.
  choice.clear()
  await load([])
  await load([row(4)])
  choice.toggleAll()
  expect([idsOf(choice), choice.spared.value], 'rows that aren\'t loaded aren\'t left out').toEqual([[4], []])
  // This takes effect only with the next change of the rows, when the watcher compares the
  // questions and drops the old ticks.
  question = 'b'
  await load([])
  await load(many(5))
  expect(idsOf(choice)).toEqual([0, 1])
})
