import type { PlatformId } from './accounts'
import type { Goods } from './goods'
import { accounts, adzones } from './accounts'
import { showcaseOf } from './goods'
import { randomOf } from './random'
import { DAY, midnightOf } from './time'

export interface Order {
  id: string
  platform: PlatformId
  account: number
  /** On Taobao the promotion position, else 0. */
  adzone: number
  /** The account that sold it. */
  user: number
  goods: Goods
  count: number
  status: 'paid' | 'received' | 'settled' | 'refunded'
  /** Where the buyer found the product. */
  source: '短视频' | '直播' | '橱窗'
  paidAt: number
  /** 0 until the order is settled. */
  settledAt: number
  refundedAt: number
  /** Cents, also of refunded orders. */
  amount: number
  commission: number
  /** What the platform keeps of the commission. */
  fee: number
}

const DAYS = 90
const HOUR = DAY / 24
/** People buy at noon and in the evening. */
const busyHours = [0, 1, 7, 8, 9, 10, 11, 12, 12, 12, 13, 14, 15, 16, 18, 19, 19, 20, 20, 20, 21, 21, 21, 21, 22, 22, 23]

/** Accounts with more followers stand in the list more often, and so sell more. */
const sellers = accounts
  .filter(account => [1, 8, 9, 10].includes(account.platform))
  .flatMap(account => Array.from({ length: 1 + Math.ceil(Math.sqrt(account.followers) / 60) }, () => account))
/** These accounts sell something at midnight, so that every day has orders from its first moment on. */
const openers = ([8, 1, 9, 10] as const).map(platform => sellers.find(account => account.platform === platform)!)

function ordersOfDay(midnight: number, now: number): Order[] {
  const random = randomOf(midnight)
  const age = (now - midnight) / DAY
  const isWeekend = [0, 6].includes(new Date(midnight + DAY / 2).getUTCDay())
  const count = Math.round(random.between(45, 70) * (isWeekend ? 1.4 : 1) * (1.3 - age / 200))
  return Array.from({ length: count }, (_, index): Order => {
    const account = openers[index] ?? random.pick(sellers)
    const showcase = showcaseOf(account.id)
    const sold = showcase[Math.floor(random.next() ** 2 * showcase.length)]!
    const pieces = random.chance(0.12) ? 2 : 1
    const amount = sold.price * pieces
    const commission = Math.floor(amount * sold.rate / 10_000)
    const paidAt = midnight + (openers[index] ? index : random.pick(busyHours) * HOUR + random.between(0, HOUR - 1))
    const reached = (time: number) => time <= now ? time : 0
    const refundedAt = random.chance(0.08) ? reached(paidAt + random.between(2, 140) * HOUR) : 0
    const receivedAt = reached(paidAt + random.between(40, 160) * HOUR)
    const settledAt = refundedAt ? 0 : reached(paidAt + random.between(15, 22) * DAY)
    return {
      id: `69${Math.round((midnight + DAY) / DAY)}${String(1_000_003 * (index + 1)).padStart(10, '0')}`,
      platform: account.platform,
      account: account.id,
      adzone: account.platform === 9 ? random.pick(adzones.filter(adzone => adzone.account === account.id)).id : 0,
      user: account.operator,
      goods: sold,
      count: pieces,
      status: refundedAt ? 'refunded' : settledAt ? 'settled' : receivedAt ? 'received' : 'paid',
      source: random.pick(['短视频', '短视频', '直播', '橱窗']),
      paidAt,
      settledAt,
      refundedAt,
      amount,
      commission,
      fee: Math.floor(commission / 10),
    }
  })
    // Without an authorisation no orders come in.
    .filter(order => order.paidAt <= now && order.paidAt <= now + accounts.find(({ id }) => id === order.account)!.validDays * DAY)
    .sort((a, b) => b.paidAt - a.paidAt)
}

let latest = { until: 0, orders: [] as Order[] }

/** The company's orders of the last 90 days up to this minute, the newest first. A day always holds the same ones. */
export function ordersUntilNow(): Order[] {
  const now = Date.now()
  if (now >= latest.until) {
    const today = midnightOf(now)
    latest = { until: Math.min(now + 60_000, today + DAY), orders: Array.from({ length: DAYS }, (_, ago) => ordersOfDay(today - ago * DAY, now)).flat() }
  }
  return latest.orders
}
