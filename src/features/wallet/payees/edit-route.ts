import type { PayeeAccount } from '@/core/stores/wallet'
import { buildQuery } from '@/runtime/query'
import { walletRoutes } from '../routes'

/** The form that changes an account. */
export const editRoute = ({ type, id, phone, account }: PayeeAccount): string =>
  `${walletRoutes.addPayee}?${buildQuery({ type: type === 1 ? 'zfb' : 'card', account_id: id, old_tel: phone, old_account: account })}`
