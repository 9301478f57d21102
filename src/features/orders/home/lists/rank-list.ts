import type { OrderListTabId } from '../order-home-store'
import type { OrderView, RankRow } from './views'
import type { Reader } from '@/core/requests/answer'
import type { OnTask } from '@/core/requests/request'
import type { PageAnswer } from '@/ui/lists/paged-list'
import { computed, shallowRef, watch } from 'vue'
import { onAppEvent } from '@/core/events'
import { debounce } from '@/core/figures/timing'
import { keepFresh } from '@/core/pages/freshness'
import { fields, flag, listOf, number, optional, text } from '@/core/requests/answer'
import { usePagedList } from '@/ui/lists/paged-list'
import { useOrderZsStore } from '../order-home-store'

type Values = Record<string, unknown>
type Send = (payload: Values, onTask: OnTask) => Promise<unknown>

interface Tab {
  send: Send
  /** The keys of the request with their default values. */
  keys: Values
}
export interface RankTab extends Tab {
  /** Head of the table's first column. */
  title: string
  width?: string
  /** A metric by which only this list can't be sorted. */
  unsorted?: string
  row: Reader<RankRow>
}
export interface OrderTab extends Tab { order: Reader<OrderView> }

/** What differs between the platforms' lists. */
export interface RankPlatform {
  id: number
  /** Each page contains the cursor of the next one; the last page has none. */
  byCursor?: true
  orders: OrderTab
  ranks: Partial<Record<OrderListTabId, RankTab>>
  /** The choices of the filter bar, by their names in requests. */
  chosen: () => Values
  /** The requested page and the sort, by their names in requests. */
  paging: (at: { page: number, cursor: string, sort: string }) => Values
}

/** Keeps only the keys of the tab's request. Chosen values replace the defaults. */
export function payloadOf(keys: Values, offered: Values): Values {
  return Object.fromEntries(Object.entries(keys)
    .map(([key, value]) => [key, offered[key] === undefined || offered[key] === '' ? value : offered[key]])
    .filter(([, value]) => value !== undefined))
}

/** Some lists send a total, some say whether more rows follow, and some send the next cursor. */
export function readPage<Row>(answer: unknown, row: Reader<Row>, byCursor = false): PageAnswer<Row> {
  const given = fields(answer)
  return {
    list: listOf(row)(given.list ?? given.data),
    total: optional(number)(given.total),
    has_more: optional(flag)(given.has_more),
    next_cursor: byCursor ? text(given.next_cursor) : undefined,
  }
}

const FIRST_SORT = 'order_sales'

export type ListRow = { order: OrderView } | RankRow
export const isOrder = (row: ListRow): row is { order: OrderView } => !('view' in row)

/**
 * New orders move older ones to the next page, so rows need a key. One order may contain several products or variants,
 * so the key also contains the product and the paid amount, which is the first figure.
 */
function keyOf(row: ListRow): string | number | undefined {
  if (!isOrder(row))
    return row.view.link.id
  const { orderId, goods, figures: [paid] } = row.order
  return orderId && [orderId, goods.link.id, paid?.value].join('/')
}

/** The list below the orders tab's filter bar: it follows the range, the filters, the tab and the sort. */
export function useRankList(platform: RankPlatform, onFirstPage: (rows: number) => void) {
  const store = useOrderZsStore()
  const tabId = computed(() => store.homeOrderListTabId)
  const tab = computed(() => platform.ranks[tabId.value])
  const isTable = computed(() => !!tab.value && !store.homeOrderListIsCard)
  /** Changes together with the rows: old rows in the other view could have another height, and the page would jump. */
  const isShownAsTable = shallowRef(isTable.value)
  const tableSort = shallowRef(FIRST_SORT)
  let stop = () => {}
  let isFirstPage = true

  async function load(page: number, cursor: string): Promise<PageAnswer<ListRow>> {
    // The queries are slow for the back end, so an outdated one is cancelled.
    stop()
    const { send, keys } = tab.value ?? platform.orders
    const sort = isTable.value ? tableSort.value : store.homeOrderListCardSortKey[platform.id] ?? ''
    const row: Reader<ListRow> = tab.value?.row ?? (value => ({ order: platform.orders.order(value) }))
    const payload = payloadOf(keys, { ...platform.chosen(), ...platform.paging({ page, cursor, sort }) })
    isFirstPage = page === 1
    return readPage(await send(payload, (task) => { stop = task.abort }), row, platform.byCursor)
  }

  const list = usePagedList<ListRow>(load, { immediate: false, keyOf })
  // Called after the rows are on the screen.
  watch(list.answer, answer => isFirstPage && onFirstPage(answer!.list.length), { flush: 'post' })
  // The rest of the page doesn't wait any longer.
  watch(list.failure, failure => failure !== undefined && isFirstPage && onFirstPage(0), { flush: 'post' })

  // One choice of the user or a new day may cause several changes at once, so their requests are joined.
  let isOther = false
  const ask = debounce(() => {
    const wasOther = isOther
    isOther = false
    void (wasOther ? list.restart() : list.reload())
    isShownAsTable.value = isTable.value
  }, 50)
  function restart() {
    isOther = true
    ask()
  }
  function resetSort() {
    tableSort.value = FIRST_SORT
    store.patchFilter('homeOrderListCardSortKey')
    restart()
  }
  watch([() => store.homeFilterDateRange, () => platform.chosen(), () => store.homeOrderListCardSortKey[platform.id], tableSort], restart)
  // Orders are always cards, also in the table view.
  watch([tabId, isTable], resetSort)
  restart()
  keepFresh({ isOlderThan: list.isOlderThan, reload: ask })

  onAppEvent('OrderHomePageReachBottom', () => void list.more())

  return {
    list,
    tabId,
    tab,
    isTable: isShownAsTable,
    tableSort,
    refresh: restart,
  }
}
