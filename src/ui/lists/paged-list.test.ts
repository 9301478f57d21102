/*
 * Checks `usePagedList` against a back end that the tests play themselves. Each call of `load`
 * adds an entry to `asked` and stays open until a test settles it with rows or an error, so
 * requests can overlap, fail or be answered out of order. A test starts a list, acts on it, and
 * then compares the requested page or cursor and the rows shown. The index in `asked` is the order
 * of the requests within one test, so an extra or missing request shifts the later ones.
 */
import { beforeEach, expect, test, vi } from 'vitest'
// @vitest-environment jsdom
import { effectScope, nextTick, ref } from 'vue'
import { usePagedList } from './paged-list'

/**
 * A test sends only the fields its way of paging needs. With neither a cursor, `has_more` nor a
 * total, the list ends at the first page without rows.
 */
interface Answer { list: string[], total?: number, has_more?: boolean, next_cursor?: string }
const asked: { page: number, cursor: string, answer: (given: Answer | Error) => Promise<void> }[] = []

/** Every request waits until the test answers it. */
const load = (page: number, cursor: string) => new Promise<Answer>((resolve, reject) => {
  asked.push({ page, cursor, answer: async (given) => {
    if (given instanceof Error)
      reject(given)
    else
      resolve(given)
    // The list handles an answer in later microtasks and may then send a follow-up request.
    // Waiting here lets a test check both right after `await`.
    await nextTick()
    await nextTick()
  } })
})
/**
 * The list registers a watcher and clean-up callbacks, which need a scope outside a component. It
 * requests the first page at once, so entry 0 exists as soon as this returns.
 */
const start = (options = {}) => effectScope().run(() => usePagedList<string, Answer>(load, options))!

// Emptied in place, because `load` holds on to this one array. Otherwise entry 0 would belong to
// an earlier test.
beforeEach(() => { asked.length = 0 })

test('pages load in order; a failed page is loaded again and doesn\'t end the list', async () => {
  const list = start()
  await asked[0]!.answer({ list: ['a', 'b'], total: 5 })
  void list.more()
  // Has no effect, as page 2 is already loading.
  void list.more()
  expect(asked).toHaveLength(2)
  await asked[1]!.answer(new Error('offline'))
  expect([list.rows.value, list.failed.value, list.ended.value]).toEqual([['a', 'b'], true, false])
  void list.more()
  // The page number only moves on in `take`, which a failed request never reaches.
  expect(asked[2]!.page).toBe(2)
  await asked[2]!.answer({ list: ['c', 'd', 'e'], total: 5 })
  expect([list.rows.value.length, list.ended.value]).toEqual([5, true])
  await list.more()
  expect(asked).toHaveLength(3)
})

test('in a sorted list, a row of a later page can move up', async () => {
  const list = start({ order: (rows: readonly string[]) => [...rows].sort() })
  await asked[0]!.answer({ list: ['d', 'b'], total: 4 })
  expect(list.rows.value).toEqual(['b', 'd'])
  // `order` gets the old and the new rows together, so the two pages become one sorted chunk.
  void list.more()
  await asked[1]!.answer({ list: ['c', 'a'], total: 4 })
  expect([list.rows.value, list.ended.value]).toEqual([['a', 'b', 'c', 'd'], true])
})

test('a failed reload starts again from the first page, even if the old list was complete', async () => {
  const list = start()
  await asked[0]!.answer({ list: ['a'], total: 1 })
  void list.reload()
  await asked[1]!.answer(new Error('offline'))
  expect([list.rows.value, list.failed.value]).toEqual([['a'], true])
  // `isAnew` stays true after the failed reload. So `more` ignores that the old list had ended,
  // and repeats page 1 instead of asking for page 2.
  void list.more()
  expect(asked[2]!.page).toBe(1)
  await asked[2]!.answer({ list: ['b'], total: 1 })
  expect(list.rows.value).toEqual(['b'])
})

test('a late answer to an older request changes nothing', async () => {
  const keyword = ref('')
  const list = start({ reloadOn: [keyword] })
  keyword.value = 'x'
  await nextTick()
  expect(asked).toHaveLength(2)
  await asked[1]!.answer({ list: ['new'] })
  // Request 0 carries an older number than the present `question`, so its rows are dropped
  // although they arrive last.
  await asked[0]!.answer({ list: ['old'] })
  expect(list.rows.value).toEqual(['new'])
})

test('a reload loads as many rows as the user has read, and continues from there', async () => {
  const list = start()
  await asked[0]!.answer({ list: ['a', 'b'], next_cursor: '1' })
  void list.more()
  await asked[1]!.answer({ list: ['c', 'd'], next_cursor: '2' })
  void list.reload()
  await asked[2]!.answer({ list: ['new', 'a'], next_cursor: '3' })
  // Four rows were shown and the first answer has two, so page 2 is requested with the new cursor.
  // The old rows stay until both answers are there.
  expect([list.rows.value, asked[3]!.page, asked[3]!.cursor]).toEqual([['a', 'b', 'c', 'd'], 2, '3'])
  await asked[3]!.answer({ list: ['b', 'c'], next_cursor: '4' })
  expect([list.rows.value, list.loading.value, asked.length]).toEqual([['new', 'a', 'b', 'c'], false, 4])
  void list.more()
  expect([asked[4]!.page, asked[4]!.cursor]).toEqual([3, '4'])
  await asked[4]!.answer({ list: ['d'], next_cursor: '' })

  // After a failure on the way, the whole reload is repeated.
  void list.reload()
  await asked[5]!.answer({ list: ['new', 'a'], next_cursor: '5' })
  await asked[6]!.answer(new Error('offline'))
  expect([list.rows.value, list.failed.value]).toEqual([['new', 'a', 'b', 'c', 'd'], true])
  // Five rows are shown, so with two rows on each page the repeated reload needs three requests:
  // 2, 4, then 6 rows.
  void list.more()
  await asked[7]!.answer({ list: ['newer', 'new'], next_cursor: '6' })
  await asked[8]!.answer({ list: ['a', 'b'], next_cursor: '7' })
  await asked[9]!.answer({ list: ['c', 'd'], next_cursor: '' })
  expect(list.rows.value).toEqual(['newer', 'new', 'a', 'b', 'c', 'd'])

  // If the list has become shorter, it ends earlier.
  void list.reload()
  await asked[10]!.answer({ list: ['new'], next_cursor: '' })
  expect([list.rows.value, list.ended.value, asked.length]).toEqual([['new'], true, 11])
})

test('a reload leaves out the rows below the user, unless they reach the end meanwhile', async () => {
  const list = start()
  await asked[0]!.answer({ list: ['a', 'b'], next_cursor: '1' })
  void list.more()
  await asked[1]!.answer({ list: ['c', 'd'], next_cursor: '2' })
  list.keepRead(() => 2)
  void list.reload()
  // The reload is still running, so this sends nothing but is remembered. When the reload has
  // succeeded, the next page is requested with its fresh cursor.
  void list.more()
  await asked[2]!.answer({ list: ['a', 'b'], next_cursor: '3' })
  expect([list.rows.value, asked.length, asked[3]!.cursor]).toEqual([['a', 'b'], 4, '3'])
  // The next page is also loaded when it was still loading before the reload, or had failed.
  void list.reload()
  await asked[4]!.answer({ list: ['a', 'b'], next_cursor: '4' })
  await asked[5]!.answer(new Error('offline'))
  void list.reload()
  await asked[6]!.answer({ list: ['a', 'b'], next_cursor: '5' })
  expect([asked.length, asked[7]!.cursor]).toEqual([8, '5'])
  // After a restart, this no longer counts.
  void list.reload()
  // The reload above had noted that page 2 was still wanted. `restart` clears that note, so entry
  // 9 is the last request.
  void list.restart()
  await asked[9]!.answer({ list: ['x'], next_cursor: '6' })
  expect([list.rows.value, asked.length]).toEqual([['x'], 10])
})

test('a reload keeps the old rows until the new ones have arrived, a changed query doesn\'t', async () => {
  const keyword = ref('')
  const list = start({ reloadOn: [keyword] })
  await asked[0]!.answer({ list: ['a'] })
  void list.reload()
  expect(list.rows.value).toEqual(['a'])
  await asked[1]!.answer({ list: ['b'] })
  expect(list.rows.value).toEqual(['b'])
  keyword.value = 'x'
  await nextTick()
  expect([list.rows.value, list.answered.value]).toEqual([[], false])
})

test('rows without a key are all shown, each with its own generated key', async () => {
  const list = start({ keyOf: () => '' })
  await asked[0]!.answer({ list: ['a', 'a'], next_cursor: '' })
  // `keyAt` falls back to the place, which gives `at 0` and `at 1`.
  expect(list.rows.value.map(list.keyAt)).toHaveLength(new Set(list.rows.value.map(list.keyAt)).size)
  expect(list.rows.value).toEqual(['a', 'a'])
})

test('after removing rows, the user still reaches all others', async () => {
  const list = start({ keyOf: (row: string) => row })
  await asked[0]!.answer({ list: ['a', 'b', 'c'], total: 5 })
  list.update(row => row === 'b' ? undefined : row)
  void list.more()
  // Two rows are left and a full page has three, so the next page is 1 + floor(2 / 3) = 1. Asking
  // for page 2 would miss d, which has moved up to page 1.
  expect(asked[1]!.page).toBe(1)
  await asked[1]!.answer({ list: ['a', 'c', 'd'], total: 4 })
  // The repeated page holds only one new row, so the next page is loaded at once.
  expect(asked[2]!.page).toBe(2)
  await asked[2]!.answer({ list: ['e'], total: 4 })
  expect([list.rows.value, list.ended.value]).toEqual([['a', 'c', 'd', 'e'], true])
})

test('cursors are followed until one is empty; repeated rows are shown once', async () => {
  const list = start({ keyOf: (row: string) => row })
  await asked[0]!.answer({ list: ['a', 'b'], next_cursor: 'c2' })
  void list.more()
  expect(asked[1]!.cursor).toBe('c2')
  await asked[1]!.answer({ list: ['b', 'c'], next_cursor: '' })
  expect([list.rows.value, list.ended.value]).toEqual([['a', 'b', 'c'], true])
  list.update(row => row === 'b' ? undefined : row.toUpperCase())
  expect(list.rows.value).toEqual(['A', 'C'])
  // The keys are remembered as they were when the rows arrived, so 'a' still counts as known
  // although its row now reads 'A'.
  list.prepend(['new', 'a'])
  expect(list.rows.value).toEqual(['new', 'A', 'C'])
})

test('a deed shows its result at once, also when the next answer is still the old one', async () => {
  const list = start({ keyOf: (row: string) => row })
  await asked[0]!.answer({ list: ['a', 'b', 'c'], total: 4 })
  const remove = (name: string) => list.changed(row => row === name ? undefined : row)
  void remove('a')
  expect([list.rows.value, list.total.value]).toEqual([['b', 'c'], 3])
  // The next deed comes before the answer to the first one; its own load fails at first.
  void remove('b')
  // Entry 1 is never answered; the second deed has already made it obsolete.
  await asked[2]!.answer(new Error('offline'))
  expect(list.rows.value).toEqual(['c'])
  void list.more()
  await asked[3]!.answer({ list: ['a', 'b', 'c'], total: 4 })
  // Both deeds are applied to the old answer. Of its three rows one remains, and the total is 4 -
  // 2 = 2. The two removed rows still count towards the end: 1 + 2 is less than 4, so there is
  // another page.
  expect([list.rows.value, list.total.value, list.ended.value]).toEqual([['c'], 2, false])
  void list.more()
  await asked[4]!.answer({ list: ['d'], total: 4 })
  expect([list.rows.value, list.ended.value]).toEqual([['c', 'd'], true])
  // From the next reload on, the back end's word counts: somebody may have added the row again.
  void list.reload()
  await asked[5]!.answer({ list: ['a', 'c', 'd'], total: 3 })
  expect(list.rows.value).toEqual(['a', 'c', 'd'])
})

test.each([
  ['a deed', 'the new one', 'd', { list: ['b', 'c'], total: 5 }, { list: ['d', 'e'], total: 5 }, ['b', 'c', 'd', 'e']],
  ['an edit during a reload', 'the new one', 'd', { list: ['b', 'c'], total: 5 }, { list: ['d', 'e'], total: 5 }, ['b', 'c', 'd', 'e']],
  ['a deed', 'the old one', 'c', { list: ['a', 'b'], total: 6 }, { list: ['c', 'd'], total: 6 }, ['b', 'c', 'd']],
])('after %s has removed a row and the answer is %s, ticked rows of the second page are loaded again', async (deed, _answer, ticked, first, second, shown) => {
  // With the new answer, d has become the third row and stands on page 2. With the old one,
  // removing a leaves only b of the first page, so even c, now the second row, needs another page.
  const list = start({ keyOf: (row: string) => row })
  await asked[0]!.answer({ list: ['a', 'b'], total: 6 })
  void list.more()
  await asked[1]!.answer({ list: ['c', 'd'], total: 6 })
  list.keepRead(() => 1)
  list.keepRows(row => row === ticked)
  const withoutA = (row: string) => row === 'a' ? undefined : row
  if (deed === 'a deed') {
    void list.changed(withoutA)
  }
  else {
    void list.reload()
    list.update(withoutA)
  }
  await asked[2]!.answer(first)
  // If the second page wasn't requested, the comparison of the rows should fail, not this line.
  await asked[3]?.answer(second)
  expect(list.rows.value).toEqual(shown)
})

test('a deed\'s result doesn\'t override an answer to a much later question', async () => {
  vi.useFakeTimers()
  const list = start({ keyOf: (row: string) => row })
  await asked[0]!.answer({ list: ['a', 'b'], total: 2 })
  void list.changed(row => row === 'a' ? undefined : row)
  await asked[1]!.answer(new Error('offline'))
  // The failed load left the deed's result waiting, so only its age can remove it: `ask` drops
  // results that are no longer recent.
  vi.advanceTimersByTime(11_000)
  void list.reload()
  await asked[2]!.answer({ list: ['a', 'b'], total: 2 })
  // Comes before the check, so that later tests get real time even if it fails.
  vi.useRealTimers()
  expect(list.rows.value).toEqual(['a', 'b'])
})

test('an edit during a reload isn\'t undone by the old answer', async () => {
  const list = start()
  await asked[0]!.answer({ list: ['a', 'b'], total: 2 })
  void list.reload()
  // The change is shown at once and also kept for the open request, whose answer still says 'a'.
  // The next reload forgets it.
  list.update(row => row === 'a' ? 'A' : row)
  await asked[1]!.answer({ list: ['a', 'b'], total: 2 })
  expect(list.rows.value).toEqual(['A', 'b'])
  void list.reload()
  await asked[2]!.answer({ list: ['a', 'b'], total: 2 })
  expect(list.rows.value).toEqual(['a', 'b'])
})

// In the first three cases the total grows by the number of new rows, so b and c still exist
// further down. In the last two it shrinks by the number of missing rows, so a search would find
// nothing.
test.each([
  ['new rows stand above', { list: ['x', 'y', 'a'], total: 8 }, 2],
  ['new rows have pushed all others down', { list: ['x', 'y', 'z'], total: 9 }, 2],
  ['new rows have come, and a known one has risen above them', { list: ['a', 'x', 'y'], total: 8 }, 2],
  ['the rows were removed', { list: ['a', 'd', 'e'], total: 4 }, 1],
  ['all known rows were removed', { list: ['d', 'e', 'f'], total: 3 }, 1],
])('a reload looks for the rows in sight on further pages only if they may be there: %s', async (_name, answer, requests) => {
  const list = start({ keyOf: (row: string) => row })
  await asked[0]!.answer({ list: ['a', 'b', 'c'], total: 6 })
  list.keepRead(() => 3, () => ['b', 'c'])
  void list.reload()
  await asked[1]!.answer(answer)
  // The first load isn't counted. 2 means that the reload asked for one page beyond the first.
  expect(asked.length - 1).toBe(requests)
})

test('a reload doesn\'t look for a ticked row further down than the new rows can have pushed it', async () => {
  const list = start({ keyOf: (row: string) => row })
  await asked[0]!.answer({ list: ['a', 'b', 'c'], total: 99 })
  list.keepRead(() => 1)
  list.keepRows(row => row === 'a')
  void list.reload()
  // One new row can push a from the first place to the second at most. b stands there, so a is
  // gone and page 2 isn't requested.
  await asked[1]!.answer({ list: ['x', 'b', 'c'], total: 99 })
  expect(asked).toHaveLength(2)
})

test('a reload also loads the ticked rows that new ones have pushed to the next page', async () => {
  const list = start({ keyOf: (row: string) => row })
  await asked[0]!.answer({ list: ['a', 'b', 'c'], total: 6 })
  list.keepRead(() => 3)
  list.keepRows(row => row !== 'b')
  void list.reload()
  await asked[1]!.answer({ list: ['x', 'a', 'b'], total: 7 })
  // The ticked a was in the first answer, c is in this one, so no third page follows. d and e come
  // along because whole pages are taken.
  await asked[2]!.answer({ list: ['c', 'd', 'e'], total: 7 })
  expect(list.rows.value).toEqual(['x', 'a', 'b', 'c', 'd', 'e'])
  expect(asked).toHaveLength(3)
})
