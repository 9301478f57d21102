import { HttpFailure } from '@/phone/http'
import { showToast } from '@/runtime/feedback'

/** Says that a change was not made, unless the request layer has said why. */
export function tellRefused(failure: unknown): void {
  if (failure instanceof Error && !(failure instanceof HttpFailure))
    showToast('操作失败，请重试')
}
