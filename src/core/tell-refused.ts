import { HttpFailure } from '@/phone/http'
import { showToast } from '@/runtime/feedback'

/** Says that the back end refused, unless the request layer has said why: it stays silent where HTTP itself went well. */
export function tellRefused(failure: unknown, text = '操作失败，请重试'): void {
  if (failure instanceof Error && !(failure instanceof HttpFailure))
    showToast(text)
}
