import { isRefused, refusalText } from '@/core/refusal'
import { showModal, showToast } from '@/runtime/feedback'
import { push } from '@/runtime/navigation'

/**
 * Says why coins were not spent. Without a clear answer they may be: nobody should spend them again without having
 * looked at the records.
 */
export async function tellFailedSpending(failure: unknown, deed: '兑换' | '抽奖', records: string): Promise<void> {
  if (isRefused(failure))
    return showToast(refusalText(failure) || `${deed}失败，请稍后再试`)
  const answer = await showModal({
    title: `${deed}结果待确认`,
    content: `网络异常，暂时无法确认${deed}是否成功。请先查看${deed}记录，不要重复${deed}。`,
    confirmText: '查看记录',
    cancelText: '知道了',
  })
  if (answer === 'confirm')
    void push(records)
}
