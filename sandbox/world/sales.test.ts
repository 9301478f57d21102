/*
 * Checks the generated orders against rules that must hold on whatever day the tests run, since
 * the orders are made relative to now. The tests look at the same orders through different people
 * and compare what they see.
 */
import type { Order } from './orders'
import { expect, test } from 'vitest'
import { showcaseOf } from './goods'
import { founder, founderWithoutAccounts, newcomer, staff, staffOnBrokerage } from './people'
import { ordersOf, rankBy, totalsOf } from './sales'
import { dateOf, DAY, daysBetween } from './time'
import { worldOf } from './world'

const world = worldOf('sales')
const keys: ((order: Order) => unknown)[] = [order => order.user, order => order.goods.id, order => dateOf(order.paidAt)]
const seenBy = (user: typeof founder) => ordersOf({ world, user })

test('totals, rankings and days agree with the orders, whichever way one looks', () => {
  const orders = seenBy(founder)
  const { all, valid, settled, refunded } = totalsOf(orders)
  // Keeps the sums below from agreeing merely because there are no orders.
  expect(orders.length).toBeGreaterThan(3000)
  for (const field of ['count', 'amount', 'commission'] as const) {
    expect(valid[field] + refunded[field]).toBe(all[field])
    // Grouping must neither lose an order nor count it twice, whatever the key.
    for (const keyOf of keys)
      expect(rankBy(orders, keyOf).reduce((sum, row) => sum + row.all[field], 0)).toBe(all[field])
  }
  expect(Math.min(settled.count, refunded.count)).toBeGreaterThan(100)

  const day = dateOf(Date.now() - 3 * DAY)
  // Compares the sequence too: `rankBy` keeps the incoming order within a group.
  expect(orders.filter(order => daysBetween(day, day)(order.paidAt))).toEqual(rankBy(orders, order => dateOf(order.paidAt)).find(row => row.key === day)?.orders)
})

test('everybody sees their own part of the same orders', () => {
  const all = seenBy(founder)
  // Sorts as text, which is right while all ids have four digits.
  const members = (user: typeof founder) => [...new Set(seenBy(user).map(order => order.user))].sort()
  // The leader of group 11 sees the groups below it as well, but neither the founder nor 1003 in
  // group 12.
  expect(members(staff)).toEqual([1002, 1004, 1011, 1012, 1013, 1019])

  const own = all.filter(order => order.user === staffOnBrokerage.id)
  expect(seenBy(staffOnBrokerage).map(({ id, amount, commission }) => [id, amount, commission]))
    .toEqual(own.map(({ id, amount, commission }) => [id, amount, Math.floor(commission * 0.4)]))
  expect([...seenBy(newcomer), ...seenBy(founderWithoutAccounts)]).toEqual([])
})

test('orders are plausible: unique, from the account\'s showcase, in authorised times, and some of them today on every platform', () => {
  const orders = seenBy(founder)
  expect(new Set(orders.map(order => order.id)).size).toBe(orders.length)
  // `includes` compares by reference, so orders must hold the catalogue's own objects.
  expect(orders.every(order => showcaseOf(order.account).includes(order.goods) && order.paidAt <= Date.now())).toBe(true)
  // Negative days tell how long ago the authorisation ended: with -10, nothing may be paid in the
  // last ten days.
  const lapsed = world.accounts.filter(account => account.validDays < 0)
  expect(orders.some(order => lapsed.some(({ id, validDays }) => id === order.account && order.paidAt > Date.now() + validDays * DAY))).toBe(false)
  const today = orders.filter(order => dateOf(order.paidAt) === dateOf(Date.now()))
  // Holds even just after midnight, because a day's first four orders come one from each platform
  // within its first milliseconds. Sorted as text, 10 would come before 8.
  expect([...new Set(today.map(order => order.platform))].sort((a, b) => a - b)).toEqual([1, 8, 9, 10])
})
