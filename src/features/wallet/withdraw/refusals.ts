import { refusalText } from '@/core/refusal'
import { showModal, showToast } from '@/runtime/feedback'

/** Something on the way gave up waiting for the back end, whatever it says. */
const GATEWAY_FAILURES = [408, 502, 503, 504]

/** The HTTP status, or what an answer without a text says in its place: "200: 5". */
function statusOf(failure: unknown): number {
  const status = failure instanceof Error
    ? /^(\d+): -?[1-9]/.exec(failure.message)?.[1]
    : (failure as { statusCode?: number } | undefined)?.statusCode
  return Number(status ?? 500)
}

/** Whether the back end itself said no. Any other failure leaves open what became of the request. */
export function isRefused(failure: unknown): boolean {
  const status = statusOf(failure)
  return !GATEWAY_FAILURES.includes(status) && (status < 500 || !!refusalText(failure))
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
