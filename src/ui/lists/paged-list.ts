import type { ShallowRef, WatchSource } from 'vue'
import type { Recent } from '@/core/requests/recent-results'
import { computed, onScopeDispose, shallowReactive, shallowRef, watch } from 'vue'
import { isRecent, recent } from '@/core/requests/recent-results'
import { callAll } from '@/runtime/bus'
import { retryWhenBack } from '@/ui/loading/network-return'
import { needsNextPage } from './reload-depth'

/** The fields by which list endpoints say whether there is more; each endpoint sends some of them. */
export interface PageAnswer<Row> {
  list: Row[]
  total?: number
  has_more?: boolean
  next_cursor?: string
}

type Key = string | number
/** Returns undefined for a row that is removed. */
type Change<Row> = (row: Row) => Row | undefined

interface PagedListOptions<Row, Answer extends PageAnswer<Row>> {
  /** When one of these changes, all rows are removed and the first page is loaded. */
  reloadOn?: WatchSource[]
  /** Identifies a row. A row that comes again on a later page is left out, unless it has no key. */
  keyOf?: (row: Row) => Key | undefined
  firstPage?: number
  firstCursor?: string
  /** Sorts all rows after each page, so that a later one may move up. */
  order?: (rows: readonly Row[]) => Row[]
  /** True when there are no more pages. By default, the answer's own fields decide, or else a page without rows. */
  isEnd?: (answer: Answer, rows: number) => boolean
  /** False: the first page isn't loaded by itself. */
  immediate?: boolean
}

/** After so many pages without a new row, the list ends: the back end is repeating itself. */
const MOST_BARREN = 20

function endsByItself({ list, total, has_more, next_cursor }: PageAnswer<unknown>, rows: number): boolean {
  if (next_cursor !== undefined)
    return next_cursor === ''
  return has_more !== undefined ? !has_more : !list.length || (total !== undefined && rows >= total)
}

/**
 * The rows of an endpoint, page by page.
 *
 * Only one request counts at a time: late answers to earlier ones are ignored. The page number changes only after
 * success, so a failed page is loaded again and never looks like the end of the list.
 */
export function usePagedList<Row, Answer extends PageAnswer<Row> = PageAnswer<Row>>(
  load: (page: number, cursor: string) => Promise<Answer & PageAnswer<Row>>,
  options: PagedListOptions<Row, Answer> = {},
) {
  const { reloadOn = [], keyOf, order, firstPage = 1, firstCursor = '', isEnd = endsByItself, immediate = true } = options

  /** The rows of each page. A new page doesn't change the earlier ones, so these aren't rendered again. */
  const pages = shallowReactive<Row[][]>([])
  const rows = computed(() => pages.flat())
  const total: ShallowRef<number | undefined> = shallowRef()
  const answer: ShallowRef<Answer | undefined> = shallowRef()
  const loading = shallowRef(false)
  /** The reason why the last request failed; undefined after a success. */
  const failure = shallowRef<unknown>()
  /** True when the first page of the present query has arrived. */
  const answered = shallowRef(false)
  const ended = shallowRef(false)

  /** The page that `more` asks for. */
  let nextPage = firstPage
  let pagesShown = 0
  /** The number of rows on a full page. */
  let pageSize = 0
  /** After rows were removed, the next page holds mostly known rows, so `more` loads one page further. */
  let isRefill = false
  let cursor = firstCursor
  /** The number of pages in a row that brought no new row. */
  let barren = 0
  /** The keys of all rows so far. */
  const seen = new Set<Key>()
  let question = 0
  /** True while the first page is loading, or after it has failed. */
  let isAnew = true
  /** True when the next page must be loaded after the reload. */
  let isMoreWanted = false
  let answeredAt = 0
  /** The number of rows down to the user's place. By default all, so that a reload keeps them. */
  let countRead = () => rows.value.length
  /** The visible rows: during a reload, new rows may push them further down. */
  let rowsRead: () => Row[] = () => []
  let isNeeded: (row: Row) => boolean = () => false
  /** The results of the user's deeds that the back end's answers may not contain yet. */
  let results: Recent<Change<Row>>[] = []
  /** The number of rows in the answers so far that `results` has removed. */
  let gone = 0
  /** True when the whole list was loaded after the last deed. */
  let isUpToDate = true

  const beforeReplace = new Set<() => void>()
  const beforeRestart = new Set<() => void>()
  const listenOn = (callbacks: Set<() => void>) => (callback: () => void): void => {
    callbacks.add(callback)
    onScopeDispose(() => callbacks.delete(callback))
  }

  /** Leaves out rows that an earlier answer contained. Rows with the same key in one answer are different rows, so all are kept. */
  function addUnseen(given: readonly Row[]): Row[] {
    const keys = given.map(row => keyOf?.(row))
    const fresh = given.filter((_, place) => !seen.has(keys[place]!))
    keys.forEach(key => key !== undefined && key !== '' && seen.add(key))
    return fresh
  }

  const withResults = (given: readonly Row[]) => results.reduce<readonly Row[]>((list, { result }) => list.map(result).filter(row => row !== undefined), given)

  function take(given: Answer & PageAnswer<Row>) {
    const list = withResults(given.list)
    gone += given.list.length - list.length
    const fresh = addUnseen(list)
    if (fresh.length && order)
      pages.splice(0, pages.length, order([...rows.value, ...fresh]))
    else if (fresh.length)
      pages.push(fresh)
    nextPage++
    pagesShown = Math.max(pagesShown, nextPage - firstPage)
    cursor = given.next_cursor ?? ''
    total.value = given.total && given.total - gone
    answer.value = given
    answered.value = true
    barren = fresh.length ? 0 : barren + 1
    ended.value = isEnd(given, rows.value.length + gone) || barren >= MOST_BARREN
  }

  /** Loads the next page; or the first one again, with as many further ones as the user has read. */
  async function ask(isFirst: boolean): Promise<void> {
    const mine = ++question
    isAnew = isFirst
    results = results.filter(isRecent)
    loading.value = true
    failure.value = undefined
    try {
      let given = await load(isFirst ? firstPage : nextPage, isFirst ? firstCursor : cursor)
      if (mine !== question)
        return
      const answers = [given]
      let count = given.list.length
      // Asked only now, because a page that has just been shown had no layout at the time of the request.
      const inSight = isFirst && keyOf ? rowsRead().map(keyOf) : []
      const ticked = isFirst && keyOf ? rows.value.filter(isNeeded).map(keyOf) : []
      const isIncomplete = () => isFirst && needsNextPage(answers, withResults(answers.flatMap(({ list }) => list)).length, {
        pages: pagesShown,
        total: total.value,
        needed: Math.max(countRead(), rows.value.findLastIndex(isNeeded) + 1),
        keyOf,
        seen,
        inSight,
        ticked,
      })
      while (isIncomplete() && !isEnd(given, count)) {
        given = await load(firstPage + answers.length, given.next_cursor ?? '')
        if (mine !== question)
          return
        answers.push(given)
        count += given.list.length
      }
      if (isFirst) {
        callAll(beforeReplace)
        pages.length = 0
        seen.clear()
        nextPage = firstPage
        pagesShown = 0
        pageSize = answers[0]!.list.length
        isRefill = false
        isAnew = false
        isUpToDate = true
        gone = 0
      }
      answers.forEach(take)
      answeredAt = Date.now()
    }
    catch (reason) {
      if (mine === question)
        failure.value = reason ?? new Error('failed')
    }
    if (mine !== question)
      return
    loading.value = false
    if (isMoreWanted && failure.value === undefined) {
      isMoreWanted = false
      void more()
    }
  }

  /** Repeats the present query. The old rows stay until the new ones have arrived, and the user keeps their place. */
  function reload(): Promise<void> {
    // The last answer to the whole list came after these deeds. From now on the back end's word counts.
    if (isUpToDate)
      results = []
    // The next page was loading, or had failed.
    isMoreWanted ||= !isAnew && (loading.value || failure.value !== undefined)
    return ask(true)
  }

  /** For a changed query: removes all rows, then loads the first page. */
  function restart(): Promise<void> {
    callAll(beforeRestart)
    pages.length = 0
    pagesShown = 0
    answered.value = false
    ended.value = false
    total.value = undefined
    isMoreWanted = false
    results = []
    return ask(true)
  }

  /** Loads the next page, or repeats the one that failed. */
  async function more(): Promise<void> {
    if (loading.value)
      isMoreWanted ||= isAnew && answered.value
    if (loading.value || (!isAnew && ended.value))
      return
    await ask(isAnew)
    if (isRefill && !failure.value) {
      isRefill = false
      await more()
    }
  }

  if (reloadOn.length)
    watch(reloadOn, restart)
  retryWhenBack(() => failure.value, more)
  onScopeDispose(() => question++)
  if (immediate)
    void reload()

  /** Returns the number of removed rows. */
  function apply(change: Change<Row>): number {
    const before = rows.value.length
    pages.forEach((old, index) => {
      const next = old.map(change)
      if (next.some((row, place) => row !== old[place]))
        pages[index] = next.filter((row): row is NonNullable<typeof row> & Row => row !== undefined)
    })
    const removed = before - rows.value.length
    total.value &&= total.value - removed
    return removed
  }

  function update(change: Change<Row>): void {
    // The whole list was requested before, so that its answer may not contain the change.
    if (loading.value && isAnew) {
      results.push(recent(change))
      isUpToDate = false
    }
    const removed = apply(change)
    // After rows were removed, the back end's later pages begin earlier. Repeated rows are then left out by their keys.
    const next = firstPage + Math.floor(rows.value.length / Math.max(pageSize, 1))
    if (keyOf && removed && !isAnew && next < nextPage) {
      nextPage = next
      isRefill = true
    }
  }

  return {
    pages: pages as readonly (readonly Row[])[],
    rows,
    total,
    /** The last answer, for its other fields. */
    answer,
    loading,
    failure,
    failed: computed(() => failure.value !== undefined),
    answered,
    ended,
    isEmpty: computed(() => answered.value && !rows.value.length),
    /** True when the next page can be loaded, so a `ListEnd` is needed. */
    goesOn: computed(() => answered.value && !loading.value && !ended.value && failure.value === undefined),
    reload,
    restart,
    /** False while loading, always true after a failure. */
    isOlderThan: (ms: number): boolean => !loading.value && question > 0 && (failure.value !== undefined || Date.now() - answeredAt > ms),
    /**
     * Called by the component that shows the list: `count` returns the number of rows down to the user's place,
     * `inSight` the visible rows.
     */
    keepRead(count: () => number, inSight: () => Row[] = () => []): void {
      countRead = count
      rowsRead = inSight
    },
    /**
     * A reload includes all rows down to the last one for which `needed` is true, such as a ticked row. Only with `keyOf` it
     * also finds those that new rows have pushed further down.
     */
    keepRows(needed: (row: Row) => boolean): void {
      isNeeded = needed
    },
    /** Called before a restart removes the rows. */
    onRestart: listenOn(beforeRestart),
    /** Called right before the rows of a reload replace the old ones, or new ones come above them. */
    onReplace: listenOn(beforeReplace),
    /** Call it right before shown rows become higher or lower: the user's place stays where it is. */
    keepPlace: () => void callAll(beforeReplace),
    more,
    /** A row's key for rendering, so that it keeps its state when others are removed. */
    keyAt(row: Row, place: number): Key {
      return keyOf ? keyOf(row) || `at ${place}` : place
    },
    /** Adds new rows at the top. The rows in sight keep their place, unless the new ones are to be seen (`isShown`). */
    prepend(fresh: readonly Row[], isShown = false): void {
      const news = addUnseen(fresh)
      if (!news.length)
        return
      if (!isShown)
        callAll(beforeReplace)
      // In the first chunk, so that the rows there keep their state.
      pages[0] = [...news, ...pages[0] ?? []]
      total.value &&= total.value + news.length
    },
    /**
     * Changes rows without a reload, for example after an edit. As with `changed`, twice must come to the same as once. A
     * later answer that is still the old one undoes it.
     */
    update,
    /**
     * Call it after an accepted deed, in place of `reload`: shows its result at once, then loads the rows again. `result`
     * is also applied to that answer, which may still be the old one, so twice must come to the same as once. When the
     * result isn't known, call `restart`.
     *
     * Remove ticked rows by their keys, noted before the call: the ticks go with the rows, so they say nothing about the
     * next answer.
     */
    changed(result: Change<Row>): Promise<void> {
      apply(result)
      results = [...isUpToDate ? [] : results, recent(result)]
      isUpToDate = false
      // Only the next answer can say whether there are others.
      answered.value &&= rows.value.length > 0
      return reload()
    },
  }
}

export type PagedListState<Row> = ReturnType<typeof usePagedList<Row>>
