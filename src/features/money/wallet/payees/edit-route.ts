import type { PayeeAccount } from '../wallet-store'
import { buildQuery } from '@/runtime/query'
import { walletRoutes } from '../routes'

/** The form that changes an account. It looks up what the account holds: nothing of that belongs into an address. */
export const editRoute = ({ type, id }: PayeeAccount): string =>
  `${walletRoutes.addPayee}?${buildQuery({ type: type === 1 ? 'zfb' : 'card', account_id: id })}`
