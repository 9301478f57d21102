/*
 * Turns a tap on the shelf page into an action and carries out those that the user waits for.
 * planShelfAction picks the products or gives the reason why there is nothing to do.
 * useShelfChange then starts the task, follows it to its end and fetches the counts, with a
 * loading sign shown throughout. It keeps apart a refusal, where nothing was started, and a lost
 * answer, where the result is unknown.
 */
import type { KuaishouShelfProduct } from './shelf'
import { onScopeDispose } from 'vue'
import { isRefused } from '@/core/requests/refusal'
import { tellFailure } from '@/core/requests/tell-failure'
import { createTaskFollower } from '@/features/showcases/shared/tasks/task-follower'
import { showLoading, showToast } from '@/runtime/feedback'
import { getKsPickResult } from '@/trade/goods/kuaishou-goods'
import { fetchKsPickResultBatch, listOnShelf, takeOffShelf } from './api'

/** An action for products. Without `products` it means all that can be upgraded. */
export interface ShelfAction {
  does: 'list' | 'unlist' | 'upgrade'
  title: string
  products?: KuaishouShelfProduct[]
}

export type ShelfActionKind = 'list' | 'unlist' | 'upgrade' | 'batch_list' | 'batch_unlist' | 'batch_upgrade' | 'upgrade_all'

const kinds: Record<ShelfActionKind, Omit<ShelfAction, 'products'>> = {
  list: { does: 'list', title: '确认上架当前商品吗？' },
  unlist: { does: 'unlist', title: '确认下架当前商品吗？' },
  upgrade: { does: 'upgrade', title: '确认升佣' },
  batch_list: { does: 'list', title: '确认一键上架选中商品吗？' },
  batch_unlist: { does: 'unlist', title: '确认一键下架选中商品吗？' },
  batch_upgrade: { does: 'upgrade', title: '确认升佣' },
  upgrade_all: { does: 'upgrade', title: '确认升佣' },
}

/** Returns a text when there is nothing to do, with the reason. */
export function planShelfAction(kind: ShelfActionKind, given: KuaishouShelfProduct[]): ShelfAction | string {
  const action = kinds[kind]
  if (kind === 'upgrade_all')
    return action
  if (!given.length)
    return '请先选择商品'
  // Ticked products without a better offer are dropped silently; the reason is returned only if
  // none is left.
  const products = action.does === 'upgrade' ? given.filter(({ upgradeable }) => upgradeable) : given
  return products.length ? { ...action, products } : '已选商品暂无可升佣商品'
}

// --- Listing and taking off: done while the user waits -----------------------------------------

const CHECKS = 80
const CHECK_GAP = 1500

export interface ShelfChange { label: string, successCount: number, failedCount: number }

/** Resolves to the result; undefined when it is unknown, which a toast has said, or when the screen was left. */
export function useShelfChange() {
  const follower = createTaskFollower((task_id: string) => getKsPickResult({ task_id }))
  // Checked after the waits below, so that a screen already left shows no toast and gets no
  // result.
  let isGone = false
  onScopeDispose(() => {
    isGone = true
    follower.forgetAll()
  })

  async function outcomeOf(task: string): Promise<Omit<ShelfChange, 'label'> | undefined> {
    const report = await follower.check(task, CHECKS, CHECK_GAP)
    // A task that hasn't ended in time is thrown as an error, which the caller turns into an
    // unknown result.
    if (report?.status !== 'success')
      throw new Error('the task takes too long')
    const { counts } = await fetchKsPickResultBatch([task])
    // Products to be listed again count as failed: 1 failed and 2 of those give 3.
    return { successCount: counts.success, failedCount: counts.failed + counts.failed_pending_list }
  }

  // `does` must be `list` or `unlist`: any other value would be handled as taking off.
  return async ({ does, products = [] }: ShelfAction): Promise<ShelfChange | undefined> => {
    const label = does === 'list' ? '上架' : '下架'
    const isUnknown = () => showToast('操作结果查询失败，请稍后刷新查看')
    const hideLoading = showLoading('处理中...')
    try {
      let failure: unknown
      // The failure is kept instead of thrown, because what follows depends on its kind.
      const started = await (does === 'list' ? listOnShelf : takeOffShelf)(products).catch((reason: unknown) => { failure = reason })
      if (isGone)
        return
      // The task may have started although no answer came.
      if (failure && !isRefused(failure))
        return void isUnknown()
      // After a refusal there is no task, so the next step reports all products as failed.
      if (failure)
        tellFailure(failure)
      if (!started?.task_id)
        return { label, successCount: 0, failedCount: products.length }
      const outcome = await outcomeOf(started.task_id).catch(() => undefined)
      if (isGone)
        return
      if (outcome)
        return { label, ...outcome }
      isUnknown()
    }
    finally {
      hideLoading()
    }
  }
}
