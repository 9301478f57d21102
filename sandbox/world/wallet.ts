import type { Call } from '../answers'
import type { Person } from './people'
import { roleOf } from './company'
import { founder, founderWithoutAccounts, newcomer, staff, staffOnBrokerage, staffWithoutCommission } from './people'
import { ordersOf, rankBy, totalsOf } from './sales'
import { DAY, midnightOf } from './time'
import { perWorld } from './world'

/** Where a person's money goes. */
interface Payee {
  id: number | string
  /** 1 Alipay, 2 bank card */
  type: number
  account: string
  phone: string
  /** 1 usable, 2 abnormal, 3 under review */
  status: number
  fail_reason?: string
  is_default: number
}

/** Cents, and ms since 1970. */
export interface Withdrawal {
  id: string
  /** 1 personal, 2 company */
  type: number
  account_type: number
  account: string
  amount: number
  /** What the payment service or, for companies, a low tax rate takes. */
  fee: number
  at: number
  failed_reason?: string
  invoice?: { invoice_type: number, tax_rate: number, tax_loss_rate: number, tax_loss_invoice_url: string }
}

interface Wallet {
  /** 1 abnormal, 2 verified, 4 under review */
  realName?: { id: number, status: number, name: string, id_card: string, id_card_portrait_url?: string, id_card_national_url?: string }
  accounts: Payee[]
  corporate?: { corporate_real_name_id: string, company_name: string, credit_code: string, legal_person: string, id_card: string, id_card_name: string, status: number }
  corporateAccounts: { corporate_account_id: string | number, account: string, status: number, fail_reason?: string }[]
  withdrawals: Withdrawal[]
  /** 1 never done, 3 passed */
  faceState: number
  /** How often the real name was given up. */
  changes: number
}

// --- What came in -----------------------------------------------------------------------------

const PLATFORMS: Record<number, string> = { 1: '快手', 8: '抖音', 9: '淘宝', 10: '视频号' }

/** The settled commissions without fees, a sum for each day and platform: of the person or, for its founder, the company. */
export function incomesOf(call: Call): { id: string, remark: string, amount: number, at: number }[] {
  const isFounder = roleOf(call.user).role_name === '公司负责人'
  const settled = ordersOf(call).filter(order => order.status === 'settled' && (isFounder || order.user === call.user.id))
  return rankBy(settled, order => `${midnightOf(order.settledAt)}-${order.platform}`)
    .map(({ key, orders }) => {
      const { commission, fee } = totalsOf(orders).settled
      return { id: key, remark: `${PLATFORMS[orders[0]!.platform]}佣金结算（${orders.length}单）`, amount: commission - fee, at: Math.max(...orders.map(order => order.settledAt)) }
    })
    .filter(({ amount }) => amount > 0)
    .sort((a, b) => a.at - b.at)
}

// --- What went out ----------------------------------------------------------------------------

/** 1 under way, 2 paid out, 3 failed: what was taken is back in the wallet. */
export const statusOf = ({ failed_reason, at }: Withdrawal) => failed_reason ? 3 : at > Date.now() - DAY ? 1 : 2

const ALIPAY = 'chengzi.kitchen@example.com'
const CARD = '6222020200001846238'
/** More digits than a number holds: it comes as a text. */
export const LONG_ID = '1745823459872345678'
const COMPANY_CARD = '33050161982700004417'

/** Of all that lay in the wallet on that day, so much percent. */
const plan: (Pick<Withdrawal, 'type' | 'account_type' | 'account' | 'failed_reason' | 'invoice'> & { daysAgo: number, percent: number })[] = [
  { daysAgo: 48, percent: 60, type: 1, account_type: 1, account: ALIPAY },
  { daysAgo: 33, percent: 40, type: 1, account_type: 2, account: CARD },
  { daysAgo: 19, percent: 50, type: 2, account_type: 2, account: COMPANY_CARD, invoice: { invoice_type: 1, tax_rate: 3, tax_loss_rate: 3, tax_loss_invoice_url: '/images/invoices/1766448000000税损发票.pdf' } },
  { daysAgo: 11, percent: 25, type: 1, account_type: 2, account: CARD, failed_reason: '收款银行卡状态异常，银行已退回。请更换收款账户后重新申请提现。' },
  { daysAgo: 8, percent: 20, type: 1, account_type: 1, account: ALIPAY },
  { daysAgo: 4, percent: 15, type: 2, account_type: 2, account: COMPANY_CARD, invoice: { invoice_type: 2, tax_rate: 0, tax_loss_rate: 6, tax_loss_invoice_url: '' } },
]
const underWay: typeof plan[number] = { daysAgo: 0.1, percent: 30, type: 1, account_type: 1, account: '13800000002' }

function pastWithdrawals(call: Call): Withdrawal[] {
  const incomes = incomesOf(call)
  const done: Withdrawal[] = []
  for (const { daysAgo, percent, ...kind } of call.user.id === staff.id ? [...plan.slice(0, 2), underWay] : plan) {
    const at = Math.floor((Date.now() - daysAgo * DAY) / 1000) * 1000
    const sum = (movements: { at: number, amount: number }[]) => movements.filter(movement => movement.at < at).reduce((total, { amount }) => total + amount, 0)
    const amount = Math.floor((sum(incomes) - sum(done.filter(({ failed_reason }) => !failed_reason))) * percent / 10_000) * 100
    if (amount >= 1000)
      done.push({ ...kind, id: `W${at}`, at, amount, fee: kind.invoice ? Math.round(amount * kind.invoice.tax_loss_rate / 100) : 0 })
  }
  return done
}

// --- Whose wallet -----------------------------------------------------------------------------

const realName = (user: Person, status: number, name: string, id_card: string): Wallet['realName'] => ({
  id: user.id,
  status,
  name,
  id_card,
  id_card_portrait_url: `/images/id-card/${user.id}-portrait.png`,
  id_card_national_url: `/images/id-card/${user.id}-national.png`,
})

const empty: Omit<Wallet, 'withdrawals'> = { accounts: [], corporateAccounts: [], faceState: 1, changes: 0 }

/** Every state that the wallet's screens know, one for each of the demo people. */
const beginnings: Record<number, (user: Person) => Partial<Wallet>> = {
  [founder.id]: user => ({
    realName: realName(user, 2, '陈小橙', '11010119900307002X'),
    accounts: [
      { id: 1, type: 1, account: ALIPAY, phone: user.phone, status: 1, is_default: 1 },
      { id: LONG_ID, type: 2, account: CARD, phone: user.phone, status: 1, is_default: 0 },
    ],
    corporate: { corporate_real_name_id: '601', company_name: '杭州橙子优选电子商务有限公司', credit_code: '91330106MA2EXAMPLE', legal_person: '陈小橙', id_card: '11010119900307002X', id_card_name: '陈小橙', status: 2 },
    corporateAccounts: [{ corporate_account_id: 6011, account: COMPANY_CARD, status: 1 }],
    faceState: 3,
  }),
  [staff.id]: user => ({
    // Verified long ago, when no photos were kept.
    realName: { id: user.id, status: 2, name: '布晓禾', id_card: '330106199205180035' },
    accounts: [
      { id: 3, type: 1, account: user.phone, phone: user.phone, status: 1, is_default: 1 },
      { id: 4, type: 2, account: '6217001210008765432', phone: user.phone, status: 2, fail_reason: '银行预留手机号不一致，点击更新', is_default: 0 },
    ],
    faceState: 3,
  }),
  [staffOnBrokerage.id]: user => ({
    realName: realName(user, 2, '鹿一鸣', '440305199511230061'),
    accounts: [{ id: 5, type: 2, account: '6228480402564890018', phone: user.phone, status: 1, is_default: 1 }],
  }),
  [staffWithoutCommission.id]: user => ({
    realName: realName(user, 4, '山小茶', '31010419881002008X'),
    accounts: [{ id: 6, type: 1, account: user.phone, phone: user.phone, status: 3, is_default: 1 }],
  }),
  [newcomer.id]: () => ({}),
  [founderWithoutAccounts.id]: user => ({
    realName: realName(user, 1, '夏小半', '330106198507160019'),
    accounts: [{ id: 7, type: 1, account: user.phone, phone: user.phone, status: 1, is_default: 1 }],
    corporate: { corporate_real_name_id: '602', company_name: '半夏（杭州）文化传媒工作室', credit_code: '91330108MA2EXAMPLE', legal_person: '夏小半', id_card: '330106198507160019', id_card_name: '夏小半', status: 3 },
    corporateAccounts: [{ corporate_account_id: '6021', account: '33050161982700009922', status: 2, fail_reason: '对公账户已注销' }],
  }),
}

const wallets = perWorld(() => new Map<number, Wallet>())

export function walletOf(call: Call): Wallet {
  const { user, world } = call
  const known = wallets(world).get(user.id)
  if (known)
    return known
  const wallet = { ...structuredClone(empty), withdrawals: pastWithdrawals(call), ...beginnings[user.id]?.(user) }
  wallets(world).set(user.id, wallet)
  return wallet
}

// --- All of it together -----------------------------------------------------------------------

/** Each movement with what could be taken out after it, the latest first. */
export function movementsOf(call: Call) {
  let balance = 0
  return [
    ...incomesOf(call).map(income => ({ ...income, wallet_type: 1, withdraw_status: 0 })),
    ...walletOf(call).withdrawals.map(withdrawal => ({
      id: withdrawal.id,
      remark: withdrawal.type === 2 ? '企业提现' : '个人提现',
      amount: withdrawal.amount,
      at: withdrawal.at,
      wallet_type: 2,
      withdraw_status: statusOf(withdrawal),
    })),
  ].sort((a, b) => a.at - b.at).map((movement) => {
    const isReturned = movement.withdraw_status === 3
    balance += movement.wallet_type === 1 ? movement.amount : isReturned ? 0 : -movement.amount
    return { ...movement, balance }
  }).reverse()
}

export const balanceOf = (call: Call): number => movementsOf(call)[0]?.balance ?? 0
