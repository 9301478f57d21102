import { shallowReactive } from 'vue'
import { tellFailure } from '@/core/requests/tell-failure'
import { showLoading, showToast } from '@/runtime/feedback'

/**
 * Upgrades commissions, one at a time for each subject: an account, a product in it, or everything. `done` is called
 * after each upgrade.
 */
export function useUpgrades(done: () => void = () => {}, workingText = '正在替换中...') {
  const busy = shallowReactive(new Set<string>())

  /** `submit` starts the upgrade in the back end. Resolves to the task's id once it is followed; undefined when it hasn't started. */
  async function upgrade(subject: string, submit: () => Promise<{ task_id: string }>): Promise<string | undefined> {
    if (busy.has(subject)) {
      showToast('正在升级中，请稍候')
      return
    }
    busy.add(subject)
    const end = () => busy.delete(subject)
    const hideLoading = showLoading(workingText)
    try {
      const { ShowcaseTaskOperation, useShowcaseTaskStore } = await import('@/features/showcases/shared/tasks/showcase-task-store')
      const { task_id: taskId } = await submit()
      if (!taskId)
        throw new Error('no task')
      const followed = await useShowcaseTaskStore().createTask({
        taskId,
        operation: ShowcaseTaskOperation.MANUAL_UPGRADE,
        successCb() {
          end()
          done()
        },
      })
      // The task is already followed for another caller, so `successCb` won't be called.
      if (!followed)
        end()
      return taskId
    }
    catch (failure) {
      end()
      tellFailure(failure, '升级失败，请重试')
    }
    finally {
      hideLoading()
    }
  }

  return { busy, upgrade }
}
