import type { WithdrawalOrder } from './order'
import { isRefused } from '@/core/requests/refusal'
import { showLoading } from '@/runtime/feedback'
import { stayingOn } from '@/runtime/navigation'
import { tellRefusal } from './refusals'

/**
 * Runs the checks before a withdrawal. The form is blocked meanwhile, because its entries go into the
 * order. When the user has left the page, nothing more happens. `onRefused` is called when the data on the
 * form is outdated.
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
