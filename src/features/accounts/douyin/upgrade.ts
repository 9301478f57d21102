import { saveStoreLog, submitAuthorReplace } from '@/core/api/showcase'
import { showcaseUpgradeNotes } from '@/core/showcase-upgrade'
import { ShowcaseTaskOperation, useShowcaseTaskStore } from '@/features/showcase-tasks/showcase-task-store'
import { hideLoading, showLoading, showModal, showToast } from '@/runtime/feedback'

const YUAN = 1_000_000

/** What an upgrade earns, from millionths of a yuan. Small sums are not named. */
export function extraEarningsText(micros: number): string {
  return micros >= 100 * YUAN ? String(Math.round(micros / 10_000) / 100) : '99+'
}

async function agrees(products: number): Promise<boolean> {
  const answer = await showModal({
    title: '是否授权velquarin升级为高佣？',
    content: [`本次有${Math.max(products, 1)}个商品可进行升级`, ...showcaseUpgradeNotes].join('\n'),
    confirmText: '确认升级',
  })
  const agreed = answer === 'confirm'
  saveStoreLog({ event: agreed ? 'mp-upgrade-pop-confirm' : 'mp-upgrade-pop-cancel', flag: 0 })
  return agreed
}

/**
 * Exchanges all products of an account's showcase that could earn more. The next upgrade waits until this one is
 * through; `done` hears of that.
 */
export function useShowcaseUpgrade(done: () => void) {
  let running = false

  return async function upgrade({ author_id = '', total_product = 0 }: { author_id?: string, total_product?: number }): Promise<void> {
    if (!await agrees(total_product))
      return
    if (running)
      return showToast('正在升级中，请稍候')
    running = true
    showLoading()
    try {
      const { task_id } = await submitAuthorReplace({ author_id: [author_id], add_card: false })
      await useShowcaseTaskStore().createTask({
        taskId: task_id,
        operation: ShowcaseTaskOperation.MANUAL_UPGRADE,
        successCb() {
          running = false
          done()
        },
      })
    }
    catch {
      running = false
      showToast('升级失败，请重试')
    }
    finally {
      hideLoading()
    }
  }
}
