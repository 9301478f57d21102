import type { V2Envelope } from '@/core/requests/request'
import { appEvents } from '@/core/events'
import { showRequestErrorToast } from '@/core/requests/request'
import { showToast } from '@/runtime/feedback'
import { relaunch, stayingOn } from '@/runtime/navigation'

const SUCCESS = 1000

/** Sends a form of an application's; then all applications are shown, else why it didn't work. `after` comes in between. */
export async function sendForm(request: Promise<V2Envelope>, after?: () => Promise<unknown>): Promise<void> {
  const isHere = stayingOn()
  const answer = await request.catch(() => undefined)
  if (answer?.code !== SUCCESS)
    return showRequestErrorToast(answer?.msg)
  await after?.()
  showToast('成功')
  if (isHere())
    await relaunch('/subpackages/packageForSample/sample-manage/main')
  else
    appEvents.emit('sample-list-refresh')
}
