import { number, patchOf } from '@/core/requests/answer'
import { askV2, requestV2 } from '@/core/requests/request'

/** Unfinished applications or a wallet balance keep the user from leaving the company. */
export const HAS_UNFINISHED_BUSINESS = 4036

/** The whole answer: 1000 when the user can leave, or `HAS_UNFINISHED_BUSINESS` with the reasons. */
export const checkStaffSelfDelete = () => requestV2({
  url: '/zevo/api/v1/staff/self_delete_check',
  method: 'POST',
  ignoreDefaultErrorToast: true,
  // `sample_apply`: unfinished applications; `balance`: of the wallet, in cents.
  read: patchOf({ sample_apply: number, balance: number }),
})

/** `pass` "balance": the user accepts to lose the wallet's balance. */
export const staffSelfDelete = (payload: { pass: 'balance' | '' }) =>
  askV2({ url: '/zevo/api/v1/staff/self_delete', method: 'POST', payload })
