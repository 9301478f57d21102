import type { ShallowRef, WatchSource } from 'vue'
import { computed, onScopeDispose, shallowReactive, shallowRef, watch } from 'vue'
import { onAppEvent } from '@/core/events'
import { callAll } from '@/runtime/bus'
import { isLostOnTheWay, networkReturns } from '@/ui/loading/network-return'

/** What list endpoints say of what follows; each says some of it. */
export interface PageAnswer<Row> {
  list: Row[]
  total?: number
  has_more?: boolean
  next_cursor?: string
}

type Key = string | number

interface PagedListOptions<Row, Answer extends PageAnswer<Row>> {
  /** When one of these changes, so does the question: the rows go and the first page is loaded. */
  reloadOn?: WatchSource[]
  /** Tells rows apart; one that comes again on a later page is left out, unless its key is missing. */
  keyOf?: (row: Row) => Key | undefined
  firstPage?: number
  firstCursor?: string
  /** All rows anew after each page, so that a later one may move up. */
  order?: (rows: readonly Row[]) => Row[]
  /** True when nothing follows; by default what the answer says of itself, else a page without rows. */
  isEnd?: (answer: Answer, rows: number) => boolean
  /** False: the first page waits for `reload`. */
  immediate?: boolean
}

/** After so many pages that bring only rows that are known already, the back end is taken to repeat itself. */
const MOST_BARREN = 20

/** A reload looks for the user's place on so many further pages. */
const MOST_PUSHED = 5

function endsByItself({ list, total, has_more, next_cursor }: PageAnswer<unknown>, rows: number): boolean {
  if (next_cursor !== undefined)
    return next_cursor === ''
  return has_more !== undefined ? !has_more : !list.length || (total !== undefined && rows >= total)
}

/**
 * The rows of an endpoint, page by page.
 *
 * One load runs at a time; a late answer to an earlier question changes nothing; the page number moves on only after
 * success, so a failed page is asked for again and never reads as the end.
 */
export function usePagedList<Row, Answer extends PageAnswer<Row> = PageAnswer<Row>>(
  load: (page: number, cursor: string) => Promise<Answer & PageAnswer<Row>>,
  options: PagedListOptions<Row, Answer> = {},
) {
  const { reloadOn = [], keyOf, order, firstPage = 1, firstCursor = '', isEnd = endsByItself, immediate = true } = options

  /** The rows as they came: a further page doesn't touch the ones before it. */
  const pages = shallowReactive<Row[][]>([])
  const rows = computed(() => pages.flat())
  const total: ShallowRef<number | undefined> = shallowRef()
  const answer: ShallowRef<Answer | undefined> = shallowRef()
  const loading = shallowRef(false)
  /** Why the last load failed; nothing while all is well. */
  const failure = shallowRef<unknown>()
  /** The first page of the present question has arrived. */
  const answered = shallowRef(false)
  const ended = shallowRef(false)

  let page = firstPage
  /** Rows on a full page. */
  let pageSize = 0
  /** Rows were removed, so most of the next page is loaded already: `more` loads one page further. */
  let isRefill = false
  let cursor = firstCursor
  /** Pages in a row without a new row. */
  let barren = 0
  /** Of the answers so far. */
  const seen = new Set<Key>()
  let question = 0
  /** The first page is on its way, or has failed. */
  let isAnew = true
  /** The user reached the end of rows that were being asked for again. */
  let isMoreWanted = false
  let answeredAt = 0
  /** How many rows reach down to the user; without it, a reload keeps them all. */
  let countRead = () => rows.value.length
  /** The rows that the user sees: new ones may have pushed them further down. */
  let rowsRead: () => Row[] = () => []
  let isNeeded: (row: Row) => boolean = () => false

  const beforeReplace = new Set<() => void>()
  const beforeRestart = new Set<() => void>()
  const listenOn = (callbacks: Set<() => void>) => (callback: () => void): void => {
    callbacks.add(callback)
    onScopeDispose(() => callbacks.delete(callback))
  }

  /** Without the rows that an earlier answer has brought. Within one answer, rows with the same key are different ones. */
  function addUnseen(given: readonly Row[]): Row[] {
    const keys = given.map(row => keyOf?.(row))
    const fresh = given.filter((_, place) => !seen.has(keys[place]!))
    keys.forEach(key => key !== undefined && key !== '' && seen.add(key))
    return fresh
  }

  function take(given: Answer & PageAnswer<Row>) {
    const fresh = addUnseen(given.list)
    if (fresh.length && order)
      pages.splice(0, pages.length, order([...rows.value, ...fresh]))
    else if (fresh.length)
      pages.push(fresh)
    page++
    cursor = given.next_cursor ?? ''
    total.value = given.total
    answer.value = given
    answered.value = true
    barren = fresh.length ? 0 : barren + 1
    ended.value = isEnd(given, rows.value.length) || barren >= MOST_BARREN
  }

  /** The next page; or the first one, and as many others as the user has read. */
  async function ask(isFirst: boolean): Promise<void> {
    const mine = ++question
    isAnew = isFirst
    loading.value = true
    failure.value = undefined
    try {
      let given = await load(isFirst ? firstPage : page, isFirst ? firstCursor : cursor)
      if (mine !== question)
        return
      const answers = [given]
      let count = given.list.length
      // Counted only now: a page that has just been shown wasn't laid out when it asked.
      const isShort = () => isFirst && pages.length > 0 && answers.length < page - firstPage && count < Math.max(countRead(), rows.value.findLastIndex(isNeeded) + 1)
      const read = new Set(isFirst && keyOf ? rowsRead().map(keyOf) : [])
      const isLost = () => read.size > 0 && answers.length < page - firstPage + MOST_PUSHED && !answers.some(({ list }) => list.some(row => read.has(keyOf!(row))))
      while ((isShort() || isLost()) && !isEnd(given, count)) {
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
        page = firstPage
        pageSize = answers[0]!.list.length
        isRefill = false
        isAnew = false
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

  /** Asks the same question again. The rows stay until the new ones are there, and so does the user's place among them. */
  function reload(): Promise<void> {
    // A further page was on its way, or had failed.
    isMoreWanted ||= !isAnew && (loading.value || failure.value !== undefined)
    return ask(true)
  }

  /** For a changed query: removes all rows, then loads the first page. */
  function restart(): Promise<void> {
    callAll(beforeRestart)
    pages.length = 0
    answered.value = false
    ended.value = false
    total.value = undefined
    isMoreWanted = false
    return ask(true)
  }

  /** The next page, or the one that failed. */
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
  onAppEvent('userBack', () => void (failure.value !== undefined && more()))
  watch(networkReturns, () => void (isLostOnTheWay(failure.value) && more()))
  onScopeDispose(() => question++)
  if (immediate)
    void reload()

  return {
    pages: pages as readonly (readonly Row[])[],
    rows,
    total,
    /** The last answer as a whole, for what it says beside its rows. */
    answer,
    loading,
    failure,
    failed: computed(() => failure.value !== undefined),
    answered,
    ended,
    isEmpty: computed(() => answered.value && !rows.value.length),
    /** The next page can be asked for: time for a `ListEnd`. */
    goesOn: computed(() => answered.value && !loading.value && !ended.value && failure.value === undefined),
    reload,
    restart,
    /** False while it loads. A list that couldn't be loaded is older than anything. */
    isOlderThan: (ms: number): boolean => !loading.value && question > 0 && (failure.value !== undefined || Date.now() - answeredAt > ms),
    /** For what draws the list: `count` tells how many rows reach down to the user, `inSight` which they see. */
    keepRead(count: () => number, inSight: () => Row[] = () => []): void {
      countRead = count
      rowsRead = inSight
    },
    /** A reload also reaches down to the last row for which `needed` holds, such as one that is ticked. */
    keepRows(needed: (row: Row) => boolean): void {
      isNeeded = needed
    },
    /** Called before a restart removes the rows. */
    onRestart: listenOn(beforeRestart),
    /** Called right before the rows of a reload replace the old ones. */
    onReplace: listenOn(beforeReplace),
    more,
    /** What keeps a row's state with it when others go. */
    keyAt(row: Row, place: number): Key {
      return keyOf ? keyOf(row) || `at ${place}` : place
    },
    /** Puts rows that have just come to be above the others. */
    prepend(fresh: readonly Row[]): void {
      const news = addUnseen(fresh)
      if (news.length)
        pages.unshift(news)
    },
    /** Changes rows in place, e.g. after an edit; one for which `change` gives nothing goes. */
    update(change: (row: Row) => Row | undefined): void {
      const before = rows.value.length
      pages.forEach((old, index) => {
        const next = old.map(change)
        if (next.some((row, place) => row !== old[place]))
          pages[index] = next.filter((row): row is NonNullable<typeof row> & Row => row !== undefined)
      })
      // Where rows have gone, the back end's pages move up; what then comes twice is left out by its key.
      const next = firstPage + Math.floor(rows.value.length / Math.max(pageSize, 1))
      if (keyOf && rows.value.length < before && next < page) {
        page = next
        isRefill = true
      }
    },
  }
}

export type PagedListState<Row> = ReturnType<typeof usePagedList<Row>>
