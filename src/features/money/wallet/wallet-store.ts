/*
 * Keeps what the wallet screens show about the user's money, withdrawal limits, identities and
 * payee accounts in one Pinia store. Three actions fetch independent parts: each awaits an answer,
 * fills gaps with defaults and replaces its part of the state. A failed request throws before the
 * first assignment, so the earlier values stay. Personal limits are converted to yuan, while the
 * company's rule is kept as decoded.
 */
import type { WalletOverview } from '@/trade/people/wallet'
import { defineStore } from 'pinia'
import { fixedYuan } from '@/core/figures/money'
import { emptyWithUser } from '@/core/login/user-bound'
import { amount, key, listOf, number, optional, patchOf, record, text } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'
import { getWalletOverview } from '@/trade/people/wallet'

// --- What is shown of names and numbers -------------------------------------------------------

/** Keeps the first character and replaces each other one with a star. */
export const maskName = (name: string): string => name.slice(0, 1) + '*'.repeat(Math.max(name.length - 1, 0))
/**
 * An 18-character number keeps its first six and last four characters. An empty one still gives
 * eight stars, so a filled mask doesn't prove that a number is known.
 */
export const maskIdCard = (idCard: string): string => `${idCard.slice(0, 6)}********${idCard.slice(-4)}`

// --- The back end's answers -------------------------------------------------------------------

const rule = patchOf({
  one_withdraw_amount_min: amount,
  one_withdraw_amount_max: amount,
  month_withdraw_amount_max: amount,
  no_service_fee_amount_max: amount,
  service_fee_rate: amount,
  tax_rate: amount,
  to_account_duration: text,
})
const personalAccount = patchOf({ id: key, type: number, account: text, phone: text, status: number, fail_reason: text, is_default: number, bank_name: text })
const corporateAccount = patchOf({ corporate_account_id: key, account: text, status: number, fail_reason: text })
/**
 * Identities and delete counts may be absent, and `loadWalletAccountV2` then falls back to `{}`;
 * the two account lists are mapped directly, so they must decode to arrays.
 */
const accountAnswer = record({
  real_name: optional(patchOf({ id: key, status: number, name: text, id_card: text, id_card_portrait_url: text, id_card_national_url: text })),
  real_name_delete_info: optional(patchOf({ month_delete_limit: number, user_month_delete_number: number })),
  account: listOf(personalAccount),
  corporate_real_name: optional(patchOf({ corporate_real_name_id: key, company_name: text, credit_code: text, legal_person: text, id_card: text, id_card_name: text, status: number })),
  corporate_real_name_delete_info: optional(patchOf({ year_delete_limit: number, user_year_delete_number: number })),
  corporate_account: listOf(corporateAccount),
})

// --- What the wallet screens show -------------------------------------------------------------

/** Amounts are texts in yuan. */
const fillWalletData = (known: object = {}) => ({
  balance: '0.00',
  balance_month: '0.00',
  income_all: '0.00',
  max_withdraw: '0.00',
  expend_all: '0.00',
  withdraw_all: '0.00',
  today_income: '0.00',
  today_expend: '0.00',
  today_withdraw: '0.00',
  leave_withdraw_num: 0,
  account_cnt: 0,
  personal_account_abnormal_cnt: 0,
  corporate_account_abnormal_cnt: 0,
  ...known,
})

const noRealInfo = {
  id: 0 as string | number,
  /** 1 abnormal, 4 under review. */
  status: 0,
  realname: '',
  idCard: '',
  /** Changes that are left this month. */
  delNum: 0,
  monthDeleteLimit: 0,
  id_card_portrait_url: '',
  id_card_national_url: '',
  fail_reason: '',
}
/**
 * Computes the masks from the merged values, so they agree with the name and number beside them.
 * Changing `realname` or `idCard` in the state later wouldn't update them; build a new object
 * instead.
 */
const fillRealInfo = (known: Partial<typeof noRealInfo> = {}) => {
  const info = { ...noRealInfo, ...known }
  return { ...info, realnameDIM: maskName(info.realname), idCardDIM: maskIdCard(info.idCard) }
}

const noCorporateInfo = {
  corporate_real_name_id: '' as string | number,
  company_name: '',
  credit_code: '',
  legal_person: '',
  id_card: '',
  id_card_name: '',
  status: 1,
  year_delete_limit: 0,
  user_year_delete_number: 0,
}
/**
 * `delNum` is what is left this year: a limit of 3 with 1 deletion used gives 2. The masked name
 * is the one on the identity card, not `legal_person`.
 */
const fillCorporateInfo = (known: Partial<typeof noCorporateInfo> = {}) => {
  const info = { ...noCorporateInfo, ...known }
  return {
    ...info,
    delNum: info.year_delete_limit - info.user_year_delete_number,
    idCardDIM: maskIdCard(info.id_card),
    realnameDIM: maskName(info.id_card_name),
  }
}

const cardTypes: Record<number, string> = { 1: '支付宝', 2: '银行卡' }
/**
 * Type 2 with `is_default` 1 becomes 银行卡 and `defaulted: true`; a missing or unlisted type gets an
 * empty name.
 */
const withType = (account: ReturnType<typeof personalAccount>) =>
  ({ ...account, cardTypename: cardTypes[account.type ?? 0] ?? '', defaulted: account.is_default === 1 })
export type PayeeAccount = ReturnType<typeof withType>
export type CorporateAccount = ReturnType<typeof corporateAccount> & { defaulted: true }

/** Converts the limits to yuan; `service_rate` stays as the back end sends it. */
const toWithdrawRules = (given: ReturnType<typeof rule> = {}) => ({
  withdraw_amount_min: (given.one_withdraw_amount_min ?? 0) / 100,
  withdraw_amount_max: (given.one_withdraw_amount_max ?? 0) / 100,
  user_withdraw_month_amount_limit: (given.month_withdraw_amount_max ?? 0) / 100,
  no_service_fee_amount_max: (given.no_service_fee_amount_max ?? 0) / 100,
  service_rate: given.service_fee_rate ?? 0,
})

export const useWalletStore = defineStore('wallet', {
  // `walletRules` starts without keys, so its limits are undefined until the rules load;
  // afterwards a limit missing from the answer is 0.
  state: () => ({
    walletRules: {} as Partial<ReturnType<typeof toWithdrawRules>>,
    corporateWithdrawRule: {} as ReturnType<typeof rule>,
    walletData: fillWalletData(),
    realInfo: fillRealInfo(),
    walletAccountList: [] as PayeeAccount[],
    corporateRealInfo: fillCorporateInfo(),
    corporateAccountList: [] as CorporateAccount[],
  }),
  actions: {
    // Stores the amounts as yuan texts but returns the overview unformatted, so callers must not
    // mix the two.
    async getWalletDataV2(): Promise<WalletOverview> {
      const overview = await getWalletOverview()
      this.walletData = fillWalletData({
        balance: fixedYuan(overview.balance),
        income_all: fixedYuan(overview.cumulative_income),
        expend_all: fixedYuan(overview.cumulative_expend),
        withdraw_all: fixedYuan(overview.cumulative_withdraw),
        today_income: fixedYuan(overview.today_income),
        today_expend: fixedYuan(overview.today_expend),
        today_withdraw: fixedYuan(overview.today_withdraw),
        account_cnt: overview.account_cnt ?? 0,
        personal_account_abnormal_cnt: overview.personal_account_abnormal_cnt ?? 0,
        corporate_account_abnormal_cnt: overview.corporate_account_abnormal_cnt ?? 0,
      })
      return overview
    },

    async getWalletRuleV2() {
      const answer = await requestV3({
        url: '/api/user/v2/wallet/rule',
        read: record({ withdraw_rule: optional(rule), corporate_withdraw_rule: optional(rule) }),
      })
      this.walletRules = toWithdrawRules(answer.withdraw_rule)
      // Not converted, unlike `walletRules`: a minimum that decodes to 1000 stays 1000 here and
      // would be 10 there.
      this.corporateWithdrawRule = answer.corporate_withdraw_rule ?? {}
    },

    async loadWalletAccountV2() {
      const answer = await requestV3({ url: '/api/user/v2/wallet/account', read: accountAnswer })
      // `name` and `id_card` are taken out because the state calls them `realname` and `idCard`;
      // the rest keeps the field names of the answer.
      const { name = '', id_card = '', status, ...realName } = answer.real_name ?? {}
      const { month_delete_limit = 0, user_month_delete_number = 0 } = answer.real_name_delete_info ?? {}
      // A missing or zero status becomes 1, so a loaded identity doesn't keep the default 0.
      // `delNum` stops at 0: a limit of 3 with 5 used gives 0, not -2.
      this.realInfo = fillRealInfo({
        ...realName,
        status: status || 1,
        realname: name,
        idCard: id_card,
        monthDeleteLimit: month_delete_limit,
        delNum: Math.max(month_delete_limit - user_month_delete_number, 0),
      })
      this.walletAccountList = answer.account.map(withType)
      const corporate = answer.corporate_real_name ?? {}
      // The status comes after both spreads so that its fallback to 1 wins over a zero in the
      // answer.
      this.corporateRealInfo = fillCorporateInfo({ ...corporate, ...answer.corporate_real_name_delete_info, status: corporate.status || 1 })
      // Marks every company account as the default, as `CorporateAccount` requires;
      // `corporateAccount` reads no such flag.
      this.corporateAccountList = answer.corporate_account.map(account => ({ ...account, defaulted: true }))
    },
  },
})

emptyWithUser(useWalletStore)
