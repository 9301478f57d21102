import type { PlatformId } from './accounts'
import { accounts } from './accounts'
import { goods } from './goods'
import { randomOf } from './random'

export type OrderStatus = 'paid' | 'received' | 'settled' | 'refunded'

export interface Order {
  id: string
  platform: PlatformId
  account: number
  /** Who sold it. */
  user: number
  goods: string
  count: number
  /** Milliseconds since the epoch. */
  paidAt: number
  status: OrderStatus
  /** Cents. */
  amount: number
  /** Cents; 0 once refunded. */
  commission: number
}

const DAY = 24 * 60 * 60 * 1000
const DAYS = 90
const selling = accounts.filter(account => [1, 8, 9, 10].includes(account.platform))

/** People buy at noon and in the evening, and more at the weekend. */
const busyHours = [0, 1, 7, 8, 9, 10, 11, 12, 12, 12, 13, 14, 15, 16, 18, 19, 19, 20, 20, 20, 21, 21, 21, 21, 22, 22, 23]

function ordersOfDay(midnight: number): Order[] {
  const day = new Date(midnight)
  const random = randomOf(day.toDateString())
  const age = Math.round((Date.now() - midnight) / DAY)
  const weekend = day.getDay() % 6 === 0
  return Array.from({ length: random.between(18, 34) + (weekend ? 14 : 0) }, (_, index) => {
    const account = random.pick(selling)
    const sold = random.pick(goods)
    const count = random.chance(0.12) ? 2 : 1
    const amount = sold.price * count
    const refunded = random.chance(0.07)
    const status: OrderStatus = refunded ? 'refunded' : age > 20 ? 'settled' : age > 7 ? 'received' : 'paid'
    return {
      id: `${69_000_000_000 + Math.floor(midnight / DAY) * 1000 + index}`,
      platform: account.platform,
      account: account.id,
      user: account.operator,
      goods: sold.id,
      count,
      paidAt: midnight + random.pick(busyHours) * 3_600_000 + random.between(0, 3_599_999),
      status,
      amount,
      commission: refunded ? 0 : Math.floor(amount * sold.rate / 10_000),
    }
  })
}

const byDay = new Map<number, Order[]>()

/** The orders of the last 90 days up to this moment, the newest first. The same day always holds the same orders. */
export function ordersUntilNow(): Order[] {
  const today = new Date().setHours(0, 0, 0, 0)
  const days = Array.from({ length: DAYS + 1 }, (_, ago) => new Date(today).setDate(new Date(today).getDate() - ago))
  return days.flatMap((midnight) => {
    const known = byDay.get(midnight) ?? ordersOfDay(midnight)
    byDay.set(midnight, known)
    return known
  }).filter(order => order.paidAt <= Date.now()).sort((a, b) => b.paidAt - a.paidAt)
}
