import { number, patchOf } from '@/core/requests/answer'
import { requestV2 } from '@/core/requests/request'

/** What stands in the way of somebody who leaves their company. */
export const HAS_UNFINISHED_BUSINESS = 4036

/** The whole answer: 1000 when nothing stands in the way, or `HAS_UNFINISHED_BUSINESS` with what does. */
export const checkStaffSelfDelete = () => requestV2({
  url: '/zevo/api/v1/staff/self_delete_check',
  method: 'POST',
  ignoreDefaultErrorToast: true,
  // `sample_apply`: unfinished applications; `balance`: of the wallet, in cents.
  read: patchOf({ sample_apply: number, balance: number }),
})

/** `pass` "balance": the person accepts to lose what is in the wallet. */
export const staffSelfDelete = (payload: { pass: 'balance' | '' }) =>
  requestV2({ url: '/zevo/api/v1/staff/self_delete', method: 'POST', payload })
