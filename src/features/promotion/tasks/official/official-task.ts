import type { ProjectDetail } from '../project'
import { storage } from '@/phone/storage'
import { showToast } from '@/runtime/feedback'
import { push } from '@/runtime/navigation'
import { onShow } from '@/runtime/page'
import { syncOfficialRecordsOnce } from '../../fanqie'

/** 番茄's own page of tasks. Its address waits in storage for the page that leads there. */
const KEY = 'official'

export const OFFICIAL_TASKS_CLOSED = '官方任务台暂时无法打开，请稍后再试'
export const isWebAddress = (address: string): boolean => /^https?:\/\//i.test(address)

export function readOfficialAddress(): string {
  const stored = storage.get(KEY)
  return typeof stored === 'string' ? stored.trim() : ''
}

/** Opens the tasks, and synchronises what the user did there when they come back. */
export function useOfficialTaskLink() {
  let left: ProjectDetail | undefined
  onShow(() => {
    const detail = left
    left = undefined
    if (detail)
      void syncOfficialRecordsOnce([String(detail.project.id)])
  })

  return async (detail: ProjectDetail): Promise<void> => {
    const address = detail.official_task_url.trim()
    if (isWebAddress(address)) {
      storage.set(KEY, address)
      if ((await push('/subpackages/packageForPromotion/official-task-link/main')).ok) {
        left = detail
        return
      }
    }
    showToast(OFFICIAL_TASKS_CLOSED)
  }
}
