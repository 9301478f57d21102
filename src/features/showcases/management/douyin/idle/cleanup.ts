import { tellFailure } from '@/core/requests/tell-failure'
import { showToast } from '@/runtime/feedback'
import { submitCleanSuggestTask } from '@/trade/showcases/showcase-cleanup'

/** Returns the ids of the started tasks; shows a toast when there are none. */
export async function submitCleanup(request: Parameters<typeof submitCleanSuggestTask>[0]): Promise<string[]> {
  if (request.clean_mode === 1 && !request.snapshot_id.length) {
    showToast('缺少商品快照ID')
    return []
  }
  try {
    const tasks = (await submitCleanSuggestTask(request)).task_ids.filter(Boolean)
    if (!tasks.length)
      showToast('当前商品状态已变化，请刷新后重试')
    return tasks
  }
  catch (failure) {
    tellFailure(failure, '清理失败，请稍后重试')
    return []
  }
}
