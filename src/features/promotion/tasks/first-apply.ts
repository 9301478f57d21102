import { number, record } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'

/** `first`: what has to be known before the application goes out. */
export interface ApplyForm { submit: (first: () => Promise<void>) => Promise<void> }

/** Whether the person has never applied for this project. Unknown counts as no. */
export const checkIsFirstApply = (vqr_pid: string | number): Promise<boolean> => requestV3({
  url: '/api/monetize_traffic/v1/promote/check_is_first_apply',
  method: 'POST',
  payload: { vqr_pid },
  ignoreDefaultErrorToast: true,
  read: record({ has_push: number }),
}).then(({ has_push }) => has_push === 2, () => false)
