import type { itemsOf } from './goods-entries'
import { isRefused, refusalText } from '@/core/requests/refusal'
import { askSender, doubtOf } from '@/core/requests/tell-failure'
import { showModal, showToast } from '@/runtime/feedback'
import { push } from '@/runtime/navigation'

type Items = ReturnType<typeof itemsOf>

export const RECORDS = '/subpackages/packageForRank/operation-log/main'
/** The most items in one request: hundreds of products for dozens of accounts would be megabytes. */
export const MOST_SENT = 5000

/** Without an answer it is unknown whether the failed part was accepted. */
async function tellRest(failure: unknown, taken: number, rest: number) {
  if (isRefused(failure))
    return showModal({ title: '部分商品未提交', content: `已提交${taken}条，其余${rest}条未能提交，${refusalText(failure) || '请稍后重试'}`, confirmText: '知道了', showCancel: false })
  const answer = await showModal({
    title: '部分商品结果待确认',
    content: `已提交${taken}条。${doubtOf(failure)}，暂时无法确认其余${rest}条是否提交，请先查看添加橱窗记录`,
    confirmText: '查看记录',
    cancelText: '知道了',
  })
  if (answer === 'confirm')
    void push(RECORDS)
}

/** Sends more than `MOST_SENT` items in parts, and shows the result. Resolves to true when all were accepted. */
export function partSender(send: (items: Items) => Promise<{ task_id: string }>, onTask: (taskId: string) => void) {
  /** The number of items accepted before a part failed; a second try continues there. */
  let interrupted = { what: '', taken: 0 }

  return async (items: Items): Promise<boolean> => {
    const what = JSON.stringify(items)
    for (let taken = interrupted.what === what ? interrupted.taken : 0; taken < items.length; taken += MOST_SENT) {
      try {
        const { task_id } = await send(items.slice(taken, taken + MOST_SENT))
        onTask(task_id)
      }
      catch (failure) {
        if (!taken)
          throw failure
        interrupted = { what, taken }
        void askSender(failure, () => tellRest(failure, taken, items.length - taken))
        return false
      }
    }
    interrupted = { what: '', taken: 0 }
    showToast(`已提交${items.length}条，完成后告知结果`)
    return true
  }
}
