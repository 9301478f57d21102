import { refusalText } from '@/core/requests/refusal'
import { tellFailure } from '@/core/requests/tell-failure'
import { showModal } from '@/runtime/feedback'

export const tellBlacklisted = () => showModal({
  title: '危险账户提示',
  content: '由于涉及站外搬单、骗佣等行为，相关佣金已被穿山甲抖音平台冻结，暂不支持提现。',
  confirmText: '知道了',
  showCancel: false,
})

/** A blocked account can't withdraw, whatever status the answer has. */
export const isBlacklisted = (failure: unknown): boolean => refusalText(failure).includes('站外搬单')

/** Shows why the back end refused, or `otherwise` when it gave no reason. */
export function tellRefusal(failure: unknown, otherwise = '提现校验失败，请稍后重试'): void {
  if (isBlacklisted(failure))
    void tellBlacklisted()
  else
    tellFailure(failure, otherwise)
}
