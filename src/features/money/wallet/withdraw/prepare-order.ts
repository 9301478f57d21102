import type { WithdrawalOrder } from './order'
import { isRefused } from '@/core/requests/refusal'
import { showLoading } from '@/runtime/feedback'
import { stayingOn } from '@/runtime/navigation'
import { tellRefusal } from './refusals'

/**
 * Asks the back end all that comes before a withdrawal. Meanwhile nobody can change what stands on the form, for that is
 * what goes into the order; once somebody has left, nothing follows any more. `onRefused`: what the form shows is old.
 */
export async function prepareOrder(prepare: (isHere: () => boolean) => Promise<WithdrawalOrder | undefined>, onRefused: () => void): Promise<WithdrawalOrder | undefined> {
  const isHere = stayingOn()
  const hideLoading = showLoading()
  try {
    const order = await prepare(isHere)
    return isHere() ? order : undefined
  }
  catch (failure) {
    if (!isHere())
      return
    tellRefusal(failure)
    if (isRefused(failure))
      onRefused()
  }
  finally {
    hideLoading()
  }
}
