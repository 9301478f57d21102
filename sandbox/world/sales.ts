import type { Order } from './orders'
import type { Person } from './people'
import type { World } from './world'
import { roleOf } from './company'
import { ordersUntilNow } from './orders'

interface Viewer { world: World, user: Person }

/** Tells whose accounts and orders somebody sees: their own, their groups' or the company's. */
export function visibleTo({ world, user }: Viewer): (owner: number) => boolean {
  const scope = user.company_id ? roleOf(user).account_role : 1
  const below = (group: number): number[] => [group, ...world.groups.filter(({ parent }) => parent === group).flatMap(({ id }) => below(id))]
  const led = scope === 2 && user.group_id ? below(user.group_id) : []
  const owners = new Set(world.people
    .filter(person => person.company_id === user.company_id && (scope === 3 || led.includes(person.group_id)))
    .map(person => person.id))
  return owner => owner === user.id || owners.has(owner)
}

/** The orders that somebody sees, with their part of each commission, the newest first. */
export function ordersOf(viewer: Viewer): Order[] {
  const isVisible = visibleTo(viewer)
  const rate = roleOf(viewer.user).brokerage_rate
  const orders = ordersUntilNow().filter(order => isVisible(order.user))
  return rate === 100
    ? orders
    : orders.map(order => ({ ...order, commission: Math.floor(order.commission * rate / 100), fee: Math.floor(order.fee * rate / 100) }))
}

function sumOf(orders: Order[]) {
  const sum = (field: 'amount' | 'commission' | 'fee') => orders.reduce((total, order) => total + order[field], 0)
  return { count: orders.length, amount: sum('amount'), commission: sum('commission'), fee: sum('fee') }
}

/** What every overview, ranking and chart shows of some orders; money in cents. */
export const totalsOf = (orders: Order[]) => ({
  all: sumOf(orders),
  valid: sumOf(orders.filter(order => order.status !== 'refunded')),
  settled: sumOf(orders.filter(order => order.status === 'settled')),
  refunded: sumOf(orders.filter(order => order.status === 'refunded')),
})

/** The orders by goods, account, shop, person, day …, the highest sales first. */
export function rankBy<Key>(orders: Order[], keyOf: (order: Order) => Key) {
  const groups = new Map<Key, Order[]>()
  for (const order of orders) {
    const group = groups.get(keyOf(order))
    if (group)
      group.push(order)
    else
      groups.set(keyOf(order), [order])
  }
  return [...groups]
    .map(([key, orders]) => ({ key, orders, ...totalsOf(orders) }))
    .sort((a, b) => b.all.amount - a.all.amount)
}
