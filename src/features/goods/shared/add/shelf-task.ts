import type { KsPickItem, KsPickResult, KuaishouGoodsIds } from '@/trade/goods/kuaishou-goods'
import { getKsPickResult, pickKsGoods } from '@/trade/goods/kuaishou-goods'

const DONE = 2
const ASKED_AT_MOST = 3
const PAUSE = 1000

export type ShelfOutcome = KsPickResult & { task_id: string }
export const isFinished = ({ status }: KsPickResult): boolean => status === DONE

/** One item for each product and account. */
export const pickItems = (products: KuaishouGoodsIds[], accounts: { kuaishou_uid?: string }[]): KsPickItem[] =>
  products.flatMap(({ product_id, activity_id, pre_activity_id }) =>
    accounts.map(({ kuaishou_uid }) => ({ product_id, activity_id, pre_activity_id, kuaishou_uid })))

/** Puts products on shelves and waits a short time for the result; later results are in the log. */
export async function addToShelves(item: KsPickItem[]): Promise<ShelfOutcome> {
  const { task_id } = await pickKsGoods({ item })
  let result: KsPickResult = { status: 0, succeed_count: 0, failed_count: 0, created_at: '' }
  for (let asked = 0; asked < ASKED_AT_MOST && !isFinished(result); asked++) {
    if (asked)
      await new Promise(resolve => setTimeout(resolve, PAUSE))
    // The task continues even if its state can't be loaded.
    result = await getKsPickResult({ task_id }).catch(() => result)
  }
  return { ...result, task_id }
}
