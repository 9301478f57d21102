import { showModal, showToast } from '@/runtime/feedback'
import { push } from '@/runtime/navigation'
import { appEvents } from '../events'
import { lastUser } from '../login/user-bound'
import { LoginEnded } from '../login/within-login'
import { isRefused, markTold, refusalText, wasTold } from './refusal'

/**
 * Tells why an action failed: the back end's reason, or `otherwise`. Silent when the failure was already shown. Only
 * for actions that the user has started.
 */
export function tellFailure(failure: unknown, otherwise = '操作失败，请重试'): void {
  if (!wasTold(failure))
    showToast(refusalText(failure) || otherwise)
  markTold(failure)
}

/**
 * Runs `ask` for the user who sent the request. If their login has ended, it runs when they are back, and never for
 * another user.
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
 * For payments and what can't be undone: without a clear answer, it sends the user to the records instead of letting
 * them try again. Send the request with `ignoreDefaultErrorToast`.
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
