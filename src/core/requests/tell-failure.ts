import { showModal, showToast } from '@/runtime/feedback'
import { push } from '@/runtime/navigation'
import { appEvents } from '../events'
import { lastUser } from '../login/user-bound'
import { LoginEnded } from '../login/within-login'
import { isRefused, markTold, refusalText, wasTold } from './refusal'

/**
 * Says why what somebody asked for with a tap didn't work: the back end's reason, else the page's own words. Says
 * nothing where the request layer has spoken. What nobody asked for fails in silence, or in a place of the page.
 */
export function tellFailure(failure: unknown, otherwise = '操作失败，请重试'): void {
  if (!wasTold(failure))
    showToast(refusalText(failure) || otherwise)
  markTold(failure)
}

/**
 * Asks somebody to look what became of their deed. When their login has ended meanwhile, the question waits until they are
 * back, nobody else hears it, and nothing waits for it.
 */
export async function askSender(failure: unknown, ask: () => Promise<unknown>): Promise<void> {
  if (!(failure instanceof LoginEnded)) {
    await ask()
    return
  }
  const stopListening = appEvents.on('userKnown', () => {
    if (lastUser() !== failure.userId)
      return
    stopListening()
    void ask()
  })
}

/**
 * As `tellFailure`, for what costs something or can't be undone (send it with `ignoreDefaultErrorToast`): without a
 * clear answer it may have happened, and nobody should do it again without having looked at the records.
 */
export async function tellFailedDeed(failure: unknown, { deed, records, otherwise = `${deed}失败，请稍后再试` }: {
  /** As in "…结果待确认". */
  deed: string
  /** The page that shows what became of it. */
  records: string
  otherwise?: string
}): Promise<void> {
  if (isRefused(failure))
    return tellFailure(failure, otherwise)
  await askSender(failure, async () => {
    const answer = await showModal({
      title: `${deed}结果待确认`,
      content: `网络异常，暂时无法确认${deed}是否成功。请先查看${deed}记录，不要重复${deed}。`,
      confirmText: '查看记录',
      cancelText: '知道了',
    })
    if (answer === 'confirm')
      void push(records)
  })
}
