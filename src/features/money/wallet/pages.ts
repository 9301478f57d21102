/*
 * Maps the address of each wallet page to a function that imports its component. A page's code is
 * therefore loaded when its function is called, not together with this table.
 */
import type { PageMap } from '@/runtime/types'

/**
 * The keys are addresses that other code uses as plain strings: `openFaceAuth`, for one, pushes
 * `auth_web_view/index`. Renaming a key here breaks such a caller without a type error.
 * `satisfies` checks the entries against `PageMap` but keeps the exact keys in the exported type.
 */
export default {
  'subpackages/packageForWallet/my-wallet/main': () => import('./MyWalletPage.vue'),
  'subpackages/packageForWallet/withdraw-form/main': () => import('./withdraw/WithdrawFormPage.vue'),
  'subpackages/packageForWallet/my-account/main': () => import('./payees/MyAccountPage.vue'),
  'subpackages/packageForWallet/add-account/main': () => import('./verification/AddAccountPage.vue'),
  'subpackages/packageForWallet/add-account/company': () => import('./verification/CompanyAccountPage.vue'),
  'subpackages/packageForWallet/auth_web_view/index': () => import('./web/FaceAuthWebViewPage.vue'),
  'subpackages/packageForWallet/auth_web_view/jump': () => import('./web/FaceAuthJumpPage.vue'),
  'subpackages/packageForWallet/income-record/main': () => import('./records/IncomeRecordPage.vue'),
  'subpackages/packageForWallet/income-detail/main': () => import('./records/IncomeDetailPage.vue'),
  'subpackages/packageForWallet/withdrawal-record/main': () => import('./records/WithdrawalRecordPage.vue'),
  'subpackages/packageForWallet/withdrawal-detail/main': () => import('./records/WithdrawalDetailPage.vue'),
  'subpackages/packageForWallet/withdrawal-detail/down': () => import('./web/InvoiceDownloadPage.vue'),
  'subpackages/packageForWallet/accountDetails/index': () => import('./slice-orders/AccountDetailsPage.vue'),
} satisfies PageMap
