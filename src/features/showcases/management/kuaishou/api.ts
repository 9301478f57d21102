import type { KuaishouShelfProduct, ShelfOutcome, ShelfTab } from './shelf'
import type { OnTask } from '@/core/requests/request'
import { fields, listOf, neededText, number, record, text } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'
import { shelfOutcomes, shelfProduct, shelfProgress, shelfStats, shelfTabs, taskRows } from './shelf'

/** The requests below show no toast: the screen tells the failure. */
const BASE = '/api/kuaishou_product_channel/v1/selection'
const post = <T>(path: string, payload: object, read: (data: unknown) => T, onTask?: OnTask) =>
  requestV3({ url: `${BASE}/${path}`, method: 'POST', payload, timeout: 30_000, ignoreDefaultErrorToast: true, read }, onTask)

export const fetchKsShelfProducts = ({ tab, ...query }: { kuaishou_uid: string[], tab: ShelfTab, q: string, cursor: string }, onTask?: OnTask) => post(
  'shelf_item_list',
  { ...query, tab: shelfTabs[tab], page_size: 50 },
  data => ({ ...record({ list: listOf(shelfProduct), next_cursor: text })(data), stats: shelfStats(fields(data).total) }),
  onTask,
)

// --- Changing a shelf: each starts a task ------------------------------------------------------

const startedTask = record({ task_id: text })

const namesOf = (products: KuaishouShelfProduct[]) => ({ item: products.map(({ product_id, kuaishou_uid }) => ({ product_id, kuaishou_uid })) })
export const listOnShelf = (products: KuaishouShelfProduct[]) => post('pick', namesOf(products), startedTask)
export const takeOffShelf = (products: KuaishouShelfProduct[]) => post('offline', namesOf(products), startedTask)

export const upgradeOnShelf = (products: KuaishouShelfProduct[]) => post('upgrade', {
  all: false,
  item: products.map(({ product_id, activity_id, kuaishou_uid, pre_activity_id }) => ({ product_id, activity_id, kuaishou_uid, pre_activity_id })),
  kuaishou_uid: [...new Set(products.map(({ kuaishou_uid }) => kuaishou_uid).filter(Boolean))],
}, startedTask)

/** Upgrades all products on the shelves of these accounts that can be upgraded. */
export const upgradeShelves = (kuaishou_uid: string[]) => post('upgrade', { all: true, item: [], kuaishou_uid }, startedTask)

// --- Results ----------------------------------------------------------------------------------

export const fetchKsPickResultBatch = (task_ids: string[]) => post('pick_result_batch', { task_ids }, shelfProgress)

/** The products of the tasks with this outcome, a hundred on each page. */
export const fetchKsPickLog = (task_ids: string[], outcome: ShelfOutcome, cursor: string, onTask?: OnTask) => post(
  'pick_log',
  { task_id: '', task_ids, cursor, failed: outcome === 'failed' ? 1 : 0, tab: shelfOutcomes[outcome], page_size: 100 },
  taskRows,
  onTask,
)

/** Recent upgrades after which products must be listed again; `task_at` in Unix seconds. */
export const fetchKsRecoverTasks = () => post('need_recover_task_list', { cursor: '', page_size: 100 }, record({
  list: listOf(record({ task_id: text, nickname: text, avatar: text, task_at: number, need_recover_count: number, cover: listOf(text) })),
}))

// --- Results of products added to shelves ------------------------------------------------------

/** `opt` 1: added. `result`: 0 running, 1 succeeded, 2 failed. Rates in hundredths of a percent. */
const addedProduct = record({
  cover: text,
  title: text,
  avatar: text,
  nickname: text,
  commission_rate: number,
  ad_commission_rate: number,
  origin_ad_commission_rate: number,
  opt: number,
  result: number,
  reason: text,
})
export const fetchAddingLog = (query: { task_id: string, cursor: string, failed: 0 | 1 }) =>
  post('pick_log', query, record({ list: listOf(addedProduct), next_cursor: text }))

/** The task that a printed code stands for. */
export const fetchTaskOfCode = (id: string) =>
  requestV3({ url: `${BASE}/transform`, payload: { id }, ignoreDefaultErrorToast: true, read: record({ task_id: neededText }) })
