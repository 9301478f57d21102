import type { CorporateAccountForm } from './verification/company-form'
import type { Read } from '@/core/requests/answer'
import { amount, flag, listOf, neededRecord, number, patchOf, record, text } from '@/core/requests/answer'
import { requestV2, requestV3 } from '@/core/requests/request'

/** Sent back in the type in which the back end gave it. */
type Id = string | number

/** Shows no error by itself: each page tells the user about a failure. Amounts are in cents. */
const ask = <T = unknown>(path: string, payload: object = {}, read?: (value: unknown) => T) =>
  requestV3<T>({ url: `/api/user/v2/wallet/${path}`, method: 'POST', payload, ignoreDefaultErrorToast: true, read })

// --- Withdrawing ------------------------------------------------------------------------------

/** `face_auth_state`: 1 never done, 2 under review, 3 passed, 4 failed, 5 expired. */
export const getFaceAuthState = () => requestV3({
  url: '/api/user/v2/wallet/face_auth_state',
  ignoreDefaultErrorToast: true,
  read: record({ face_auth_state: number, face_auth_link: text }),
})

/** The cost of a withdrawal. When the answer holds no amount, the withdrawal is refused and `message` says why. */
export const checkWithdrawal = (payload: { amount_deduction: number, account_id: Id }) => ask('withdraw_check', payload, patchOf({
  amount_deduction: amount,
  /** Percent. */
  service_fee_rate: amount,
  service_fee: amount,
  /** This month's withdrawals may be taxed. */
  show_tax: flag,
  month_withdraw_amount: amount,
  message: text,
}))

export const needsWithdrawalCode = (payload: { amount_deduction: number }) =>
  ask('withdraw_sms_verify', payload, record({ is_sms_verify: flag }))
export const sendWithdrawalCode = (phone: string) => ask('send_verification_code', { phone })

/** Gives the whole answer: `code` 1000, or the reason why the SMS code is wrong. */
export const verifyWithdrawalCode = (payload: { phone: string, code: string }) => requestV2({
  url: '/zevo/api/login/verify_phone',
  method: 'POST',
  payload: { ...payload, from: 'withdraw' },
  ignoreDefaultErrorToast: true,
})

/** Proof that the user has confirmed by phone. */
export interface PhoneProof { phone: string, code: string }
/** After an empty answer it is unknown whether the withdrawal was made. */
export const withdraw = (payload: PhoneProof & { amount_deduction: number, account_id: Id }) => ask('withdraw', payload, neededRecord)

export interface CompanyWithdrawal {
  amount_deduction: number
  account_id: Id
  /** 1 special VAT invoice, 2 ordinary one */
  invoice_type: number
  /** Percent. */
  tax_rate: number
  invoice_url: string[]
}
export const withdrawForCompany = (payload: PhoneProof & CompanyWithdrawal) => ask('corporate_withdraw', payload)

const companyQuote = record({ invoice_amount: amount, tax_loss_rate: amount, tax_loss_amount: amount })
export const quoteCompanyWithdrawal = (payload: Pick<CompanyWithdrawal, 'amount_deduction' | 'invoice_type' | 'tax_rate'>) =>
  ask('corporate_withdraw_check', { ...payload, account_id: '0' }, companyQuote)
/** Both reject when the company may not withdraw: because another withdrawal is in progress, or because it is on the blacklist. */
export const checkNothingUnderWay = () => ask('withdraw_common_check_exist_withdraw')
export const checkNotBlacklisted = () => ask('withdraw_common_check_black')

// --- Accounts and verifications ---------------------------------------------------------------

interface PersonalAccountPayload {
  real_id: string
  name: string
  id_card: string
  id_card_url: ''
  id_card_portrait_url: string
  id_card_national_url: string
  status: 0
  type: number
  account_id: string
  account: string
  phone: string
  fail_reason: ''
}
/** `face_auth_link` opens the face verification that the user must do next. */
export const saveAccount = (payload: PersonalAccountPayload) => ask('add_account', payload, patchOf({ face_auth_link: text }))
export const deleteAccount = (payload: { id?: Id, type?: number, account?: string, phone?: string, status?: number, fail_reason: string }) =>
  ask('del_account', payload)

export const deleteRealName = (id: Id) => ask('del_real_name', { id })
export const deleteCompany = (id: Id) => ask('del_corporate_real_name', { id })
export const addCompanyAccount = (payload: CorporateAccountForm) => ask('add_corporate_account', payload)

/** Each reads the text of an uploaded photo. */
export const recognizeBusinessLicense = (business_license_url: string) => ask('recognize_business_license', { business_license_url }, patchOf({
  business_license_url: text,
  business_license_req_log_id: number,
  company_name: text,
  credit_code: text,
  legal_person: text,
}))
export const recognizeIdCard = (id_card_portrait_url: string) => ask('recognize_id_card', { id_card_portrait_url }, patchOf({
  id_card_portrait_url: text,
  id_card_req_log_id: number,
  id_card: text,
  id_card_name: text,
}))
export const recognizeAccountOpeningPermit = (account_opening_permit_url: string) => ask('recognize_account_opening_permit', { account_opening_permit_url }, patchOf({
  account_opening_permit_url: text,
  account_opening_permit_req_log_id: number,
  company_name: text,
  legal_person: text,
  account: text,
  bank_branch: text,
}))

// --- Records ----------------------------------------------------------------------------------

/** The midnights (ms) of the first and the last day; empty for the whole history. */
export type DayRange = readonly [first: number, last: number] | readonly []

/** The lists take both days as parameters of the same name. */
const withDays = (path: string, days: DayRange) =>
  `/api/user/v2/wallet/${path}${days.length ? `?${days.map(day => `created_at=${day}`).join('&')}` : ''}`

const transaction = record({
  id: text,
  remark: text,
  amount: text,
  /** 1 income, 2 expense */
  wallet_type: number,
  /** 0: no withdrawal. */
  withdraw_status: number,
  /** s */
  created_at: number,
  balance: text,
})
export type WalletTransaction = Read<typeof transaction>

export const listTransactions = (days: DayRange, wallet_type: number, cursor: string) => requestV3({
  url: withDays('transaction_list', days),
  payload: { page_size: 15, wallet_type, cursor: cursor || undefined },
  read: record({ list: listOf(transaction), next_cursor: text }),
})
export const getTransactionTotals = (days: DayRange) =>
  requestV3({ url: withDays('transaction_total', days), read: record({ income_total: text, expense_total: text }) })

const withdrawal = record({
  account_type: number,
  account: text,
  amount_deduction: text,
  amount_received: text,
  service_fee: text,
  /** s or ms */
  created_at: number,
  status: number,
  /** 1 personal, 2 company */
  type: number,
  failed_reason: text,
  invoice_type: number,
  tax_rate: text,
  tax_loss_rate: text,
  tax_loss_amount: text,
  tax_loss_invoice_url: text,
})
export type Withdrawal = Read<typeof withdrawal>

/** `status` 0 means every status, `type` 0 both types. */
export const listWithdrawals = (days: DayRange, status: number, type: number, cursor: string) => requestV3({
  url: withDays('withdraw_list', days),
  payload: { page_size: 15, cursor, status: status || undefined, type: type || undefined },
  read: record({ list: listOf(withdrawal), next_cursor: text }),
})
