/*
 * Reads a promoter's key figures, team members and income. Amounts pass through `cents` and reach
 * callers as texts in yuan, so they are for showing and not for sums. Every request turns off the
 * default error toast, which leaves it to the caller to report a failure.
 */
import { fixedYuan } from '@/core/figures/money'
import { listOf, number, record, text } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'

/** Promoters who invite other companies to the traffic business. Amounts arrive in cents. */
const cents = (value: unknown): string => fixedYuan(number(value))
const CENTER = '/api/promoter_center/v1/center/'

export const getPromoterCenterData = () => requestV3({
  url: `${CENTER}data`,
  ignoreDefaultErrorToast: true,
  read: record({ invite_code: text, today_new_register: text, today_new_valid: text, month_estimated_income: cents }),
})

const member = record({
  company_id: text,
  company_name: text,
  company_avatar: text,
  /** 1: not valid, 2: valid. */
  member_status: number,
  /** Unix seconds. */
  bind_time: text,
})

/**
 * Goes by page number and returns a total, whereas `listPromoterIncome` goes by cursor and returns
 * the next one.
 */
export const listMembers = (page: number) => requestV3({
  url: `${CENTER}member_list`,
  method: 'POST',
  payload: { member_status: 0, page, page_size: 20 },
  ignoreDefaultErrorToast: true,
  read: record({ list: listOf(member), total: number }),
})

/**
 * `month_estimated_income` also comes with `getPromoterCenterData`; both read it with `cents`, so
 * the texts have the same form.
 */
export const getPromoterIncome = () => requestV3({
  url: `${CENTER}income_overview`,
  ignoreDefaultErrorToast: true,
  read: record({
    total_settled_income: cents,
    total_pending_income: cents,
    today_estimated_income: cents,
    week_estimated_income: cents,
    month_estimated_income: cents,
  }),
})

/** `time`: unix seconds; without it all days. */
export const listPromoterIncome = (cursor: string, time?: readonly [string, string]) => requestV3({
  url: `${CENTER}income_detail`,
  method: 'POST',
  payload: { cursor, page_size: 20, time },
  ignoreDefaultErrorToast: true,
  read: record({ list: listOf(record({ date: text, valid_member_count: number, estimated_income: cents })), next_cursor: text }),
})
