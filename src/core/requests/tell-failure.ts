import { showModal, showToast } from '@/runtime/feedback'
import { push } from '@/runtime/navigation'
import { appEvents } from '../events'
import { lastUser } from '../login/user-bound'
import { LoginEnded } from '../login/within-login'
import { isRefused, markTold, refusalText, wasTold } from './refusal'

/**
 * Shows why an action failed: the back end's reason, or `otherwise`. Does nothing when the user has already read it.
 * Only for actions that the user has started.
 */
export function tellFailure(failure: unknown, otherwise = '操作失败，请重试'): void {
  if (!wasTold(failure))
    showToast(refusalText(failure) || otherwise)
  markTold(failure)
}

const withoutMarks = (text: string) => text.replace(/[，。；：、！～,.;:!~\s]+$/, '')
const retryAdvice = /[（(]?(?:(?:请您?)?稍[后候等](?:再试|重试|再次尝试|重新(?:提交|操作))?|请您?(?:(?:刷新|检查网络)后?)?(?:[再重]试|重新(?:提交|操作)))(?:一[次下]|吧)?[）)]?$/

/** Why it is unknown whether a request has worked, as the beginning of a sentence. The advice to try again is left out. */
export const doubtOf = (failure: unknown): string => withoutMarks(withoutMarks(refusalText(failure)).replace(retryAdvice, '')) || '网络异常'

/**
 * Runs `ask` for the user who sent the request. If their login has ended, it waits until they have logged in again; it
 * never runs for another user.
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
 * For payments and everything that can't be undone. When the result is unknown, the user is sent to the records instead
 * of trying again. Send the request with `ignoreDefaultErrorToast`.
 */
export async function tellFailedDeed(failure: unknown, { deed, records = '', advice = `请先查看${deed}记录，不要重复${deed}。`, otherwise = `${deed}失败，请稍后再试` }: {
  /** The action's name, as in "…结果待确认". */
  deed: string
  /** The page that shows whether it worked. */
  records?: string
  /** How the user finds out whether it worked. */
  advice?: string
  otherwise?: string
}): Promise<void> {
  if (isRefused(failure))
    return tellFailure(failure, otherwise)
  await askSender(failure, async () => {
    const answer = await showModal({
      title: `${deed}结果待确认`,
      content: `${doubtOf(failure)}，暂时无法确认${deed}是否成功。${advice}`,
      confirmText: records ? '查看记录' : '知道了',
      cancelText: '知道了',
      showCancel: !!records,
    })
    if (records && answer === 'confirm')
      void push(records)
  })
}
