/**
 * Maps the wallet's screens to page paths under one subpackage; `companyPayees` is the `payees`
 * page with `tab=qy` added as a query.
 */
const HOME = '/subpackages/packageForWallet'

export const walletRoutes = {
  withdraw: `${HOME}/withdraw-form/main`,
  incomeRecord: `${HOME}/income-record/main`,
  withdrawals: `${HOME}/withdrawal-record/main`,
  withdrawal: `${HOME}/withdrawal-detail/main`,
  invoice: `${HOME}/withdrawal-detail/down`,
  payees: `${HOME}/my-account/main`,
  companyPayees: `${HOME}/my-account/main?tab=qy`,
  addPayee: `${HOME}/add-account/main`,
  addCompany: `${HOME}/add-account/company`,
}
