/*
 * Reads the wallet's totals, the income figures and the state of the face verification. Amounts
 * arrive as text and counts as numbers, so convert an amount before calculating with it.
 */
import type { Read } from '@/core/requests/answer'
import { number, patchOf, record, text } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'

/** Amounts are in cents. */
const walletOverview = patchOf({
  balance: text,
  withdrawing_amount: text,
  cumulative_income: text,
  cumulative_expend: text,
  cumulative_withdraw: text,
  today_income: text,
  today_expend: text,
  today_withdraw: text,
  account_cnt: number,
  personal_account_abnormal_cnt: number,
  corporate_account_abnormal_cnt: number,
})
/**
 * A `balance` of '1250' stands for 12.50. Fields may be undefined.
 */
export type WalletOverview = Read<typeof walletOverview>

/**
 * An empty path also falls back to the default. The answer from another path is read with the same
 * fields.
 */
export const getWalletOverview = (path?: string) =>
  requestV3({ url: path || '/api/user/v2/wallet/overview', read: walletOverview })

export const getIncomeOverview = () => requestV3({
  url: '/api/income_settlement/v1/income/overview',
  read: record({ cumulative_income: text, today_settle_income: text, yesterday_income: text, month_income: text }),
})

export const getFaceAuthReminder = () => requestV3({
  url: '/api/user/v2/wallet/face_auth_reminder',
  ignoreDefaultErrorToast: true,
  // `reminder_stage`: at 1 and 2 the verification expires soon, at 3 it has expired.
  read: record({ face_auth_state: number, reminder_stage: number }),
})
