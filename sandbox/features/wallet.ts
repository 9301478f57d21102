/*
 * Answers the wallet from the settled orders of the demo world. Income, withdrawals and balance
 * all derive from incomeOf, so they agree with each other, while the rules and the remaining
 * amounts are fixed. Accounts exist only for a user with a company. Amounts in the overviews are
 * sent as strings.
 */
import type { Answers, Call } from '../answers'
import { roleOf } from '../world/company'
import { ordersOf, totalsOf } from '../world/sales'
import { midnightOf } from '../world/time'

/** What reached the wallet of a person or, for its founder, a company: the commissions that are settled, without fees. */
function incomeOf(call: Call) {
  // The role is recognised by its displayed name, so renaming it elsewhere would reduce a
  // founder's income to their own orders.
  const isFounder = roleOf(call.user).role_name === '公司负责人'
  // A founder counts all the settled orders that ordersOf gives for this call, others only their
  // own.
  const settled = ordersOf(call).filter(order => order.status === 'settled' && (isFounder || order.user === call.user.id))
  const sum = (orders: typeof settled) => totalsOf(orders).settled.commission - totalsOf(orders).settled.fee
  // Today's part goes by the time of settling, not of ordering.
  return { all: sum(settled), today: sum(settled.filter(order => order.settledAt >= midnightOf(Date.now()))) }
}

/** A third was taken out long ago. */
const withdrawnOf = (income: number) => Math.floor(income / 300) * 100

export default {
  'GET /api/user/v2/wallet/overview': (call) => {
    const { all, today } = incomeOf(call)
    // Rounded down to whole hundreds: an income of 1000 gives 300 withdrawn and a balance of 700.
    const withdrawn = withdrawnOf(all)
    return {
      balance: String(all - withdrawn),
      withdrawing_amount: '0',
      cumulative_income: String(all),
      cumulative_expend: '0',
      cumulative_withdraw: String(withdrawn),
      today_income: String(today),
      today_expend: '0',
      today_withdraw: '0',
      account_cnt: call.user.company_id ? 2 : 0,
      personal_account_abnormal_cnt: 0,
      corporate_account_abnormal_cnt: 0,
    }
  },
  'GET /api/income_settlement/v1/income/overview': call => ({ cumulative_income: String(incomeOf(call).all) }),
  'GET /api/user/v2/wallet/face_auth_reminder': () => ({ face_auth_state: 0 }),
  'GET /api/user/v2/wallet/rule': () => ({
    withdraw_rule: {
      one_withdraw_amount_min: 1000,
      one_withdraw_amount_max: 5_000_000,
      month_withdraw_amount_max: 9_800_000,
      no_service_fee_amount_max: 80_000,
      service_fee_rate: 600,
      to_account_duration: '1-3个工作日',
    },
    corporate_withdraw_rule: { one_withdraw_amount_min: 10_000, one_withdraw_amount_max: 50_000_000, tax_rate: 600, to_account_duration: '3-5个工作日' },
  }),
  'GET /api/user/v2/wallet/account': ({ user }) => user.company_id
    ? {
        real_name: { id: user.id, status: 2, name: '陈小橙', id_card: '110101199003070000' },
        real_name_delete_info: { month_delete_limit: 2, user_month_delete_number: 0 },
        account: [
          { id: 1, type: 1, account: user.phone, phone: user.phone, status: 2, is_default: 1 },
          { id: 2, type: 2, account: '6222000000000000000', phone: user.phone, status: 2, is_default: 0, bank_name: '示例银行' },
        ],
        corporate_account: [],
      }
    : { account: [], corporate_account: [] },
} satisfies Answers
