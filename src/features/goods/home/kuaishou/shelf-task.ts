import type { KsPickItem, KsPickResult, KuaishouGoodsIds } from '@/trade/goods/kuaishou-goods'
import { getKsPickResult, pickKsGoods } from '@/trade/goods/kuaishou-goods'

const DONE = 2
const ASKED_AT_MOST = 3
const PAUSE = 1000

export type ShelfOutcome = KsPickResult & { task_id: string }
export const isFinished = ({ status }: KsPickResult): boolean => status === DONE

/** Every product for every account. */
export const pickItems = (products: KuaishouGoodsIds[], accounts: { kuaishou_uid?: string }[]): KsPickItem[] =>
  products.flatMap(({ product_id, activity_id, pre_activity_id }) =>
    accounts.map(({ kuaishou_uid }) => ({ product_id, activity_id, pre_activity_id, kuaishou_uid })))

/** Puts products on shelves and waits a little for the outcome; what takes longer is found in the log. */
export async function addToShelves(item: KsPickItem[]): Promise<ShelfOutcome> {
  const { task_id } = await pickKsGoods({ item })
  let result: KsPickResult = { status: 0, succeed_count: 0, failed_count: 0, created_at: '' }
  for (let asked = 0; asked < ASKED_AT_MOST && !isFinished(result); asked++) {
    if (asked)
      await new Promise(resolve => setTimeout(resolve, PAUSE))
    // The task runs on, whether or not its state can be asked for.
    result = await getKsPickResult({ task_id }).catch(() => result)
  }
  return { ...result, task_id }
}
