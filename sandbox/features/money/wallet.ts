/*
 * Answers the requests of the wallet pages: balance and totals, records, withdrawals to personal
 * and corporate accounts, and the payee accounts with their real names. The handlers get a wallet
 * from walletOf and change that object in place, so later requests see what earlier ones stored. A
 * withdrawal first passes objection, then joins the withdrawals list from which the overview and
 * the records are computed. Its status isn't stored with it: statusOf works it out whenever a row
 * is read. Business refusals go out through refusal, as responses with status 400.
 */
import type { Answer, Answers, Call } from '../../answers'
import type { Withdrawal } from '../../world/wallet'
import { open, takes } from '../../answers'
import { id, idOrNone, int, listOf, num, text, words } from '../../takes'
import { founderWithoutAccounts } from '../../world/people'
import { midnightOf } from '../../world/time'
import { balanceOf, incomesOf, movementsOf, statusOf, walletOf } from '../../world/wallet'

/** The wallet's refusals have an HTTP status and say the reason. */
const refusal = (message: string) => Response.json({ code: 400, http: 400, message, data: null }, { status: 400 })

/**
 * Sent to the client as it stands and also used by objection and feeOf, so a change here alters
 * what is shown and what is enforced together. service_fee_rate is a percentage, hence the
 * division by 100 in feeOf.
 */
const personalRule = {
  one_withdraw_amount_min: 1000,
  one_withdraw_amount_max: 5_000_000,
  month_withdraw_amount_max: 9_800_000,
  no_service_fee_amount_max: 80_000,
  service_fee_rate: 0.6,
  to_account_duration: '2',
}
/**
 * tax_rate is the percentage an invoice has to reach for a payout without deduction; quoteOf takes
 * the gap from the amount. Both limits are ten times the personal ones.
 */
const corporateRule = { one_withdraw_amount_min: 10_000, one_withdraw_amount_max: 50_000_000, tax_rate: 6, to_account_duration: '3-5' }
/** Smaller amounts need no SMS code. */
const SMS_FROM = 10_000

/**
 * The start value 0 makes an empty list add up to 0; without it, reduce would throw for a wallet
 * with no rows.
 */
const sum = (rows: { amount: number }[]) => rows.reduce((total, { amount }) => total + amount, 0)
/**
 * Shifts the time by eight hours before reading the UTC text, so months change at midnight in
 * UTC+8: 17:00 UTC on the last day of a month already belongs to the next one.
 */
const monthOf = (time: number) => new Date(time + 8 * 3_600_000).toISOString().slice(0, 7)
/**
 * Such a withdrawal blocks a new one in objection and counts towards withdrawing_amount in the
 * overview.
 */
const isUnderWay = (withdrawal: Withdrawal) => statusOf(withdrawal) === 1
/**
 * Adds up the personal withdrawals (type 1) of the current month. Those still under way count too;
 * status 3 is left out, as are corporate withdrawals, which are stored with type 2.
 */
const withdrawnThisMonth = (call: Call) => sum(walletOf(call).withdrawals.filter(withdrawal =>
  withdrawal.type === 1 && statusOf(withdrawal) !== 3 && monthOf(withdrawal.at) === monthOf(Date.now())))

/** The request contains the midnights of the first and the last day. */
function askedDays({ list }: Call) {
  // Without dates the range is 0 to Infinity, so every row passes. With a single date the range
  // stays open at its end.
  const [first = 0, last = Infinity] = list('created_at').map(Number)
  // The last day is given by its midnight, so a day in milliseconds is added to include its rows.
  // When both dates are the same midnight, exactly that one day matches; the next midnight is
  // already outside.
  return ({ at }: { at: number }) => at >= first && at < last + 86_400_000
}

/**
 * Charges the percentage only on the part above the free amount. For 1,000,000 that is 920,000 *
 * 0.6 / 100 = 5,520; up to 80,000 the fee is 0, because Math.max keeps the difference from going
 * negative.
 */
const feeOf = (amount: number) => Math.round(Math.max(amount - personalRule.no_service_fee_amount_max, 0) * personalRule.service_fee_rate / 100)

/** The reason why this amount can't be withdrawn; undefined when it can. */
function objection(call: Call, { one_withdraw_amount_min, one_withdraw_amount_max }: Pick<typeof corporateRule, 'one_withdraw_amount_min' | 'one_withdraw_amount_max'>): string | undefined {
  // The order of the checks decides which reason the user sees: a withdrawal under way is reported
  // even if the amount is wrong as well.
  const amount = call.number('amount_deduction')
  if (walletOf(call).withdrawals.some(isUnderWay))
    return '已有正在处理中的提现申请，请耐心等待结果'
  // isInteger also turns away NaN, which would slip through both comparisons because they are
  // false for it. The limits themselves are allowed: under the personal rule 1000 passes and 999
  // doesn't.
  if (!Number.isInteger(amount) || amount < one_withdraw_amount_min || amount > one_withdraw_amount_max)
    return '提现金额不在允许范围内'
  // Taking out exactly the whole balance is allowed.
  return amount > balanceOf(call) ? '余额不足' : undefined
}

/**
 * Works out what a corporate withdrawal loses when the invoice has a lower tax rate than the rule.
 * With 100,000 at a rate of 1 the gap is 5 percent, so 5,000 is lost and the invoice is for
 * 95,000. The check shows this quote, and the withdrawal stores the same loss as its fee.
 */
function quoteOf({ number }: Call) {
  const amount = number('amount_deduction')
  // A rate above the rule's brings no bonus: the gap stops at 0.
  const tax_loss_rate = Math.max(corporateRule.tax_rate - number('tax_rate'), 0)
  const tax_loss_amount = Math.round(amount * tax_loss_rate / 100)
  return { tax_loss_rate, tax_loss_amount, invoice_amount: amount - tax_loss_amount }
}

/** The text recognition always returns the same data, whatever the picture shows. */
const recognise = (address: string, facts: object): Answer => ({ text }) => ({ [address]: text(address), ...facts })

/**
 * Keys are the method and the path. Where a handler is wrapped in takes, the object before it
 * describes the fields of the request; a question mark in a name marks a field that may be absent.
 */
export default {
  'GET /api/user/v2/wallet/overview': (call) => {
    const { withdrawals, accounts, corporateAccounts } = walletOf(call)
    const incomes = incomesOf(call)
    // at is the time the withdrawal was requested, so today_withdraw goes by the day of the
    // request and not by the day of the payout.
    const isToday = ({ at }: { at: number }) => at >= midnightOf(Date.now())
    const paidOut = withdrawals.filter(withdrawal => statusOf(withdrawal) === 2)
    // This status belongs to the accounts and has nothing to do with that of withdrawals: here 1
    // is a usable account and 2 an abnormal one.
    const abnormal = (rows: { status: number }[]) => rows.filter(({ status }) => status === 2).length
    return {
      balance: String(balanceOf(call)),
      withdrawing_amount: String(sum(withdrawals.filter(isUnderWay))),
      cumulative_income: String(sum(incomes)),
      cumulative_expend: '0',
      cumulative_withdraw: String(sum(paidOut)),
      today_income: String(sum(incomes.filter(isToday))),
      today_expend: '0',
      today_withdraw: String(sum(paidOut.filter(isToday))),
      account_cnt: accounts.length,
      personal_account_abnormal_cnt: abnormal(accounts),
      corporate_account_abnormal_cnt: abnormal(corporateAccounts),
    }
  },
  'GET /api/user/v2/wallet/rule': () => ({ withdraw_rule: personalRule, corporate_withdraw_rule: corporateRule }),

  // --- Records --------------------------------------------------------------------------------
  'GET /api/user/v2/wallet/transaction_list': takes({ page_size: int, wallet_type: [0, 1, 2], 'cursor?': text, 'created_at?': listOf(int) }, (call) => {
    // 0 asks for both directions, which is why the filter below tests for a falsy direction first.
    const direction = call.number('wallet_type')
    // Filtering needs at in milliseconds, so it comes before the mapping, which drops at and sends
    // created_at in seconds. Amounts become texts in the same step.
    return call.page(movementsOf(call)
      .filter(movement => askedDays(call)(movement) && (!direction || movement.wallet_type === direction))
      .map(({ at, amount, balance, ...movement }) => ({ ...movement, amount: String(amount), balance: String(balance), created_at: Math.floor(at / 1000) })))
  }),
  'GET /api/user/v2/wallet/transaction_total': takes({ 'created_at?': listOf(int) }, (call) => {
    // Withdrawals enter expense_total only with withdraw_status 2, so money that is still on its
    // way out isn't counted as spent.
    const movements = movementsOf(call).filter(askedDays(call))
    return {
      income_total: String(sum(movements.filter(({ wallet_type }) => wallet_type === 1))),
      expense_total: String(sum(movements.filter(({ withdraw_status }) => withdraw_status === 2))),
    }
  }),
  'GET /api/user/v2/wallet/withdraw_list': takes({ page_size: int, cursor: text, 'created_at?': listOf(int), 'status?': int, 'type?': int }, (call) => {
    // New withdrawals are appended, so reversing puts the newest first. It works on a copy because
    // reverse would reorder the wallet's own list. A status or type of 0 matches each row. The fee
    // is named tax_loss_amount when the row has an invoice and service_fee when it has none.
    const rows = [...walletOf(call).withdrawals].reverse().filter(withdrawal => askedDays(call)(withdrawal)
      && [0, statusOf(withdrawal)].includes(call.number('status'))
      && [0, withdrawal.type].includes(call.number('type'))).map(({ amount, fee, at, invoice, ...withdrawal }) => ({
      ...withdrawal,
      ...invoice,
      status: statusOf({ amount, fee, at, ...withdrawal }),
      amount_deduction: String(amount),
      amount_received: String(amount - fee),
      ...invoice ? { tax_loss_amount: String(fee) } : { service_fee: String(fee) },
      created_at: Math.floor(at / 1000),
    }))
    // The request for the first page sends "1".
    const start = Math.max(call.number('cursor') - 1, 0)
    // The cursor is the position of the first wanted row, counted from 1. With 40 rows and 15 a
    // page, cursor 1 gives rows 1 to 15 and the next cursor 16; cursor 31 reaches the end and
    // gives an empty one.
    const end = start + (call.number('page_size') || 15)
    return { list: rows.slice(start, end), next_cursor: end < rows.length ? String(end + 1) : '' }
  }),

  // --- Taking money out -----------------------------------------------------------------------
  'GET /api/user/v2/wallet/face_auth_reminder': call => ({ face_auth_state: walletOf(call).faceState, reminder_stage: call.user.id === founderWithoutAccounts.id ? 1 : 0 }),
  'POST /api/user/v2/wallet/create_face_auth_renew_link': ({ user }) => ({ face_auth_link: `/api/user/v2/wallet/demo_face_auth?user=${user.id}` }),
  'GET /api/user/v2/wallet/face_auth_state': (call) => {
    // State 3 is a passed check, after which no link is handed out.
    const { faceState } = walletOf(call)
    return { face_auth_state: faceState, face_auth_link: faceState === 3 ? '' : `/api/user/v2/wallet/demo_face_auth?user=${call.user.id}` }
  },
  // Replaces the page of the identity service: opening it counts as a passed check.
  'GET /api/user/v2/wallet/demo_face_auth': takes({ 'user?': id, 'token?': text, 'track_ck?': text }, open((call) => {
    // The person comes from the address and not from the caller. walletOf therefore gets a copy of
    // the call with this user, so that the passed check lands in that person's wallet.
    const user = call.world.people.find(({ id }) => id === call.number('user'))
    if (user)
      walletOf({ ...call, user }).faceState = 3
    return new Response('<!doctype html><meta charset="utf-8"><meta name="viewport" content="width=device-width"><body style="font:18px sans-serif;text-align:center;padding-top:30vh">人脸认证成功，请返回</body>', { headers: { 'content-type': 'text/html' } })
  })),
  'POST /api/user/v2/wallet/withdraw_check': takes({ amount_deduction: int, account_id: idOrNone }, (call) => {
    // Runs the same objection as the withdrawal itself but stores nothing, so the form can show
    // the fee or the refusal beforehand.
    const said = objection(call, personalRule)
    const amount = call.number('amount_deduction')
    return said ? refusal(said) : { amount_deduction: amount, service_fee_rate: personalRule.service_fee_rate, service_fee: feeOf(amount), show_tax: amount >= 1_000_000 ? 1 : 0, month_withdraw_amount: withdrawnThisMonth(call) }
  }),
  'POST /api/user/v2/wallet/withdraw_sms_verify': takes({ amount_deduction: int }, ({ number }) => ({ is_sms_verify: number('amount_deduction') >= SMS_FROM })),
  'POST /api/user/v2/wallet/send_verification_code': takes({ phone: text }, ({ user, text }) => text('phone') === user.phone ? null : refusal('手机号与绑定手机号不一致')),
  'POST /api/user/v2/wallet/withdraw': takes({ amount_deduction: int, account_id: id, phone: text, code: text }, (call) => {
    const { accounts, withdrawals } = walletOf(call)
    // The request carries the id as text while the wallet holds a number, hence String. An account
    // with a status other than 1 is treated like one that doesn't exist.
    const payee = accounts.find(({ id, status }) => String(id) === call.text('account_id') && status === 1)
    const said = payee ? objection(call, personalRule) : '收款账户不可用'
    // said is set whenever payee is missing; testing payee as well tells the compiler that it
    // exists below.
    if (said || !payee)
      return refusal(said!)
    // One reading of the clock serves both the id and the time, so the id in the answer is the one
    // that was stored.
    const [amount, at] = [call.number('amount_deduction'), Date.now()]
    // The fee is fixed now and stored, so later changes of the rule don't alter old records. While
    // statusOf gives 1 for this entry, objection refuses the next withdrawal.
    withdrawals.push({ id: `W${at}`, type: 1, account_type: payee.type, account: payee.account, amount, fee: feeOf(amount), at })
    return { id: `W${at}` }
  }),
  'POST /api/user/v2/wallet/corporate_withdraw_check': takes({ amount_deduction: int, invoice_type: int, tax_rate: num, account_id: '0' }, (call) => {
    // Only the balance is compared here. The limits and a withdrawal under way are examined by
    // objection when corporate_withdraw is called.
    const said = call.number('amount_deduction') > balanceOf(call) ? '余额不足' : undefined
    return said ? refusal(said) : quoteOf(call)
  }),
  'POST /api/user/v2/wallet/withdraw_common_check_exist_withdraw': call => walletOf(call).withdrawals.some(isUnderWay) ? refusal('已有正在处理中的提现申请') : {},
  'POST /api/user/v2/wallet/withdraw_common_check_black': () => ({}),
  'POST /api/user/v2/wallet/corporate_withdraw': takes({ amount_deduction: int, account_id: idOrNone, invoice_type: int, tax_rate: num, invoice_url: listOf(text), phone: text, code: text }, (call) => {
    const { corporateAccounts, withdrawals } = walletOf(call)
    const payee = corporateAccounts.find(({ corporate_account_id }) => String(corporate_account_id) === call.text('account_id'))
    const said = payee ? objection(call, corporateRule) : '收款账户不可用'
    if (said || !payee)
      return refusal(said!)
    // Recomputed from the request, so the stored loss doesn't depend on an earlier call of the
    // check.
    const { tax_loss_rate, tax_loss_amount } = quoteOf(call)
    const at = Date.now()
    const invoice = { invoice_type: call.number('invoice_type'), tax_rate: call.number('tax_rate'), tax_loss_rate, tax_loss_invoice_url: '' }
    // The loss is stored as fee, so the records get amount_received as amount minus fee, which
    // equals the quoted invoice_amount. The invoice object is also what marks the row as corporate
    // there.
    withdrawals.push({ id: `W${at}`, type: 2, account_type: 2, account: payee.account, amount: call.number('amount_deduction'), fee: tax_loss_amount, at, invoice })
  }),

  // --- Where it goes --------------------------------------------------------------------------
  'GET /api/user/v2/wallet/account': (call) => {
    const { realName, accounts, corporate, corporateAccounts, changes } = walletOf(call)
    return {
      real_name: realName,
      real_name_delete_info: { month_delete_limit: 10, user_month_delete_number: changes },
      account: accounts,
      corporate_real_name: corporate,
      corporate_real_name_delete_info: { year_delete_limit: 3, user_year_delete_number: changes },
      corporate_account: corporateAccounts,
    }
  },
  'POST /api/user/v2/wallet/add_account': takes({ real_id: text, name: words, id_card: text, id_card_url: '', id_card_national_url: text, id_card_portrait_url: text, status: 0, type: [1, 2], account_id: ['0', id], account: text, phone: text, fail_reason: '' }, (call) => {
    const { text, number } = call
    const wallet = walletOf(call)
    const asked = text('account_id')
    // A known account_id means an edit and keeps its id; otherwise, as with '0', the account is
    // new and the current time becomes its id.
    const id = wallet.accounts.find(payee => String(payee.id) === asked)?.id ?? Date.now()
    // The account being edited is left out of the comparison, or saving it with an unchanged
    // number would be refused. The check comes before the first change, so a refusal leaves the
    // wallet as it was.
    const isTaken = wallet.accounts.some(payee => payee.id !== id && payee.account === text('account'))
    if (isTaken)
      return refusal('该账户已存在，请勿重复添加')
    wallet.realName = {
      id: number('real_id') || call.user.id,
      status: 2,
      name: text('name'),
      id_card: text('id_card'),
      id_card_portrait_url: text('id_card_portrait_url'),
      id_card_national_url: text('id_card_national_url'),
    }
    // Reads the length before the new entry is added: the first account of an empty wallet becomes
    // the default.
    const payee = { id, type: number('type'), account: text('account'), phone: text('phone'), status: 1, is_default: wallet.accounts.length ? 0 : 1 }
    // Removing the old entry with this id first makes an edit replace it instead of doubling it;
    // the edited account moves to the end.
    wallet.accounts = [...wallet.accounts.filter(known => known.id !== id), payee]
    // The client is sent to the face check only as long as it hasn't been passed.
    return wallet.faceState === 3 ? {} : { face_auth_link: `/api/user/v2/wallet/demo_face_auth?user=${call.user.id}` }
  }),
  'POST /api/user/v2/wallet/del_account': takes({ id, type: [1, 2], account: text, phone: text, status: int, fail_reason: text }, (call) => {
    const wallet = walletOf(call)
    // Only the id decides. An unknown id changes nothing and is still answered as a success.
    wallet.accounts = wallet.accounts.filter(({ id }) => String(id) !== call.text('id'))
    return {}
  }),
  'POST /api/user/v2/wallet/del_real_name': takes({ id }, (call) => {
    const wallet = walletOf(call)
    // The accounts go together with the name they were registered under, and changes counts the
    // deletion for the account page.
    Object.assign(wallet, { realName: undefined, accounts: [], changes: wallet.changes + 1 })
    return {}
  }),
  'POST /api/user/v2/wallet/del_corporate_real_name': takes({ id }, (call) => {
    const wallet = walletOf(call)
    Object.assign(wallet, { corporate: undefined, corporateAccounts: [], changes: wallet.changes + 1 })
    return {}
  }),
  'POST /api/user/v2/wallet/recognize_business_license': takes({ business_license_url: text }, recognise('business_license_url', { company_name: '杭州橙子优选电子商务有限公司', credit_code: '91330106MA2EXAMPLE', legal_person: '陈小橙', business_license_req_log_id: 9001 })),
  'POST /api/user/v2/wallet/recognize_id_card': takes({ id_card_portrait_url: text }, recognise('id_card_portrait_url', { id_card: '11010119900307002X', id_card_name: '陈小橙', id_card_req_log_id: 9002 })),
  'POST /api/user/v2/wallet/recognize_account_opening_permit': takes({ account_opening_permit_url: text }, recognise('account_opening_permit_url', { company_name: '杭州橙子优选电子商务有限公司', legal_person: '陈小橙', account: '33050161982700004417', bank_branch: '示例银行杭州文三路支行', account_opening_permit_req_log_id: 9003 })),
  'POST /api/user/v2/wallet/add_corporate_account': takes({ business_license_url: text, business_license_req_log_id: int, company_name: words, credit_code: text, legal_person: words, id_card: text, id_card_national_url: text, id_card_portrait_url: text, id_card_req_log_id: int, id_card_name: words, is_corporate_account: [1, 2], account_opening_permit_url: text, account_opening_permit_req_log_id: int, account: text, bank_branch: words, bank_name: words }, (call) => {
    const { text } = call
    const wallet = walletOf(call)
    wallet.corporate = { corporate_real_name_id: String(Date.now()), company_name: text('company_name'), credit_code: text('credit_code'), legal_person: text('legal_person'), id_card: text('id_card'), id_card_name: text('id_card_name'), status: 2 }
    // Replaces the list, so a wallet has at most one corporate account after this call. Its id is
    // a text, and corporate_withdraw looks it up as one.
    wallet.corporateAccounts = [{ corporate_account_id: String(Date.now()), account: text('account'), status: 1 }]
    return {}
  }),
} satisfies Answers
