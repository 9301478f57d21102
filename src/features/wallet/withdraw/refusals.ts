import { refusalText } from '@/core/refusal'
import { showModal, showToast } from '@/runtime/feedback'

/**
 * Whether the back end itself said no. Any other failure leaves open what became of the request: the connection broke,
 * or something on the way answered in its place.
 */
export function isRefused(failure: unknown): boolean {
  if (refusalText(failure))
    return true
  // "200: 5": the status and the code of an answer that carries no text.
  const status = failure instanceof Error
    ? Number(/^(\d+): -?[1-9]/.exec(failure.message)?.[1])
    : (failure as { statusCode?: number } | undefined)?.statusCode ?? 500
  return status < 500
}

export const tellBlacklisted = () => showModal({
  title: '危险账户提示',
  content: '由于涉及站外搬单、骗佣等行为，相关佣金已被穿山甲抖音平台冻结，暂不支持提现。',
  confirmText: '知道了',
  showCancel: false,
})

/** Says why the back end refused; `otherwise` when it gave no reason. */
export function tellRefusal(failure: unknown, otherwise: string): void {
  const text = refusalText(failure) || otherwise
  if (text.includes('站外搬单'))
    void tellBlacklisted()
  else
    showToast(text)
}
