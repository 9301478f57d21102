import type { V2Envelope } from '@/core/requests/request'
import { appEvents } from '@/core/events'
import { isAccepted } from '@/core/requests/refusal'
import { SERVER_TROUBLE } from '@/core/requests/request'
import { tellFailure } from '@/core/requests/tell-failure'
import { showToast } from '@/runtime/feedback'
import { relaunch, stayingOn } from '@/runtime/navigation'

/** Sends a form and then shows all applications, or the error. `after` runs before the page is left. */
export async function sendForm(request: Promise<V2Envelope>, after?: () => Promise<unknown>): Promise<void> {
  const isHere = stayingOn()
  const answer = await request.catch((failure: V2Envelope) => failure)
  if (!isAccepted(answer))
    return tellFailure(answer, SERVER_TROUBLE)
  await after?.()
  showToast('成功', { icon: 'success' })
  if (isHere())
    await relaunch('/subpackages/packageForSample/sample-manage/main')
  else
    appEvents.emit('sample-list-refresh')
}
