import type { Upgrade } from './views'
import { shallowReactive } from 'vue'
import { getJingxuanAccountDetail } from '@/core/api/accounts'
import { hideLoading, showLoading } from '@/runtime/feedback'

/**
 * Upgrades of commissions, one at a time for each subject: an account, or a product in it. `done` hears of every one that
 * went through.
 */
export function useUpgrades(done: () => void) {
  const busy = shallowReactive(new Set<string>())

  /** `submit` has the back end begin. */
  async function upgrade(subject: string, submit: () => Promise<{ task_id: string }>): Promise<void> {
    if (!subject || busy.has(subject))
      return
    busy.add(subject)
    showLoading('正在操作中...')
    const end = () => busy.delete(subject)
    try {
      const { ShowcaseTaskOperation, useShowcaseTaskStore } = await import('@/features/showcase-tasks/showcase-task-store')
      const { task_id } = await submit()
      const followed = await useShowcaseTaskStore().createTask({
        taskId: task_id,
        operation: ShowcaseTaskOperation.MANUAL_UPGRADE,
        successCb() {
          end()
          done()
        },
      })
      // Nobody will tell how this one ends.
      if (!followed)
        end()
    }
    catch {
      end()
    }
    finally {
      hideLoading()
    }
  }

  return { busy, upgrade }
}

/** The account's author id when it is authorised, false when it has to be anew; nothing when nobody knows. */
export async function authorisedAuthor({ siteInfoId = '' }: Upgrade): Promise<string | false | undefined> {
  const answer = await getJingxuanAccountDetail(siteInfoId).catch(() => undefined)
  return answer && (answer.data?.auth_status === 1 ? answer.data.author_id ?? '' : false)
}
