/*
 * Lists accepted requests for the wallet, income, points and lottery. Entries such as withdraw and
 * del_account name real actions, so they depend on the check-only header that the test adds, which
 * asks for a check of the parameters without any effect.
 */
import type { Taken } from '../answers'

/**
 * Used both to add an account and to delete one. A field added here reaches all of these requests,
 * and `misfitOf` refuses a name that a form doesn't know.
 */
const payee = { phone: '13800000001', account: 'chengzi.kitchen@example.com', type: 1, fail_reason: '' }
/**
 * Spread together with `representative` into one corporate account. Their names don't overlap, so
 * neither overwrites the other.
 */
const licence = { business_license_url: '', business_license_req_log_id: 0, company_name: 'null', credit_code: '91330106MA2', legal_person: 'null' }
const representative = { id_card: '330106', id_card_national_url: '', id_card_portrait_url: '', id_card_req_log_id: 0, id_card_name: 'null' }

/**
 * Codes such as '000123' must stay texts, as the number would be 123. The long account_id is a
 * text for its digits, since it lies above 2^53. A tax_rate of 1.5 fits `num` but not `int`, which
 * refuses fractions.
 */
export default [
  ['POST /api/user/v2/wallet/withdraw_check', { amount_deduction: 0, account_id: '' }],
  ['POST /api/user/v2/wallet/withdraw', { amount_deduction: 1000, account_id: '1745823459872345678', phone: '13800000001', code: '000123' }],
  ['POST /api/user/v2/wallet/corporate_withdraw_check', { amount_deduction: 0, invoice_type: 2, tax_rate: 0, account_id: '0' }],
  ['POST /api/user/v2/wallet/corporate_withdraw', { amount_deduction: 10_000, account_id: '', invoice_type: 1, tax_rate: 1.5, invoice_url: [], phone: '13800000001', code: '000123' }],
  ['POST /api/user/v2/wallet/add_account', { ...payee, real_id: '0', name: '陈小橙', id_card: '', id_card_url: '', id_card_national_url: '', id_card_portrait_url: '', status: 0, account_id: '0' }],
  ['POST /api/user/v2/wallet/del_account', { ...payee, id: 1, status: 1 }],
  ['GET /api/user/v2/wallet/transaction_list', { page_size: 15, wallet_type: 0 }],
  ['GET /api/user/v2/wallet/transaction_total', {}],
  ['GET /api/user/v2/wallet/withdraw_list', { page_size: 15, cursor: '1' }],
  ['POST /api/income_settlement/v1/income/project_summary', { project_category_id: '0' }],
  ['POST /api/income_settlement/v1/income/project_ratio', { project_category_id: '0' }],
  ['GET /api/user_point/v1/task/finished', { id: '4', source_id: 1 }],
  ['GET /api/user_point/v1/user_point/exchange_record', { page_method: 2, page_size: 15, page: 1, status: '' }],
  ['POST /api/user_point/v1/user_point/point_scene_finish', { scene_id: 25, business_id: '' }],
  ['POST /api/user_point/v1/lottery/draw_v2', { activity_id: '31', draw_type: 'LOTTERY_DRAW_TYPE_SINGLE' }],
  ['POST /api/user_point/v1/lottery/record', { page_size: 10, cursor: '', win_time: ['1766448000', '1766534399'] }],
  // What people write about themselves
  ['POST /api/user/v2/wallet/add_account', { ...payee, real_id: '0', name: 'null', id_card: '', id_card_url: '', id_card_national_url: '', id_card_portrait_url: '', status: 0, account_id: '0' }],
  ['POST /api/user/v2/wallet/add_corporate_account', { ...licence, ...representative, account_opening_permit_url: '', account_opening_permit_req_log_id: 0, account: '6222', bank_branch: 'null', bank_name: 'null', is_corporate_account: 1 }],
  ['POST /api/user_point/v1/user_point/exchange_receive_info_submit', { exchange_record_id: '9001', receive_info: { receiver_name: 'null', receiver_phone: '13800000001', receiver_address: 'null' } }],
] satisfies Taken[]
