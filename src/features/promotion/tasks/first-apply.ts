import { number, record } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'

/** `first` runs before the application is sent. */
export interface ApplyForm { submit: (first: () => Promise<void>) => Promise<void> }

/** Whether the user has never applied for this project; false when that is unknown. */
export const checkIsFirstApply = (vqr_pid: string | number): Promise<boolean> => requestV3({
  url: '/api/monetize_traffic/v1/promote/check_is_first_apply',
  method: 'POST',
  payload: { vqr_pid },
  ignoreDefaultErrorToast: true,
  read: record({ has_push: number }),
}).then(({ has_push }) => has_push === 2, () => false)
