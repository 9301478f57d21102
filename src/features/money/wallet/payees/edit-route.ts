import type { PayeeAccount } from '../wallet-store'
import { buildQuery } from '@/runtime/query'
import { walletRoutes } from '../routes'

/** The route of the form that changes an account. It holds only the id, because account data must not be in an address. */
export const editRoute = ({ type, id }: PayeeAccount): string =>
  `${walletRoutes.addPayee}?${buildQuery({ type: type === 1 ? 'zfb' : 'card', account_id: id })}`
