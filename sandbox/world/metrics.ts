/*
 * Turns orders into the texts that the order services answer with. `totalsOf` adds up cents, and
 * only the last step formats them as yuan or percentages; `sortedBy` reads such texts back as
 * numbers to rank rows.
 */
import type { Order } from './orders'
import type { World } from './world'
import { totalsOf } from './sales'

/**
 * 3290 becomes "32.90", without a currency sign.
 */
export const yuan = (cents: number): string => (cents / 100).toFixed(2)
/**
 * An empty whole gives "0.0%" instead of NaN; 1 of 8 gives "12.5%".
 */
export const percent = (part: number, whole: number): string => `${(whole ? part / whole * 100 : 0).toFixed(1)}%`

/** The figures of some orders, by the names that most order services give them. */
export function metricsOf(orders: Order[]) {
  // Valid means not refunded, so it includes the settled orders, and valid and refunded add up to
  // all.
  const { all, valid, settled, refunded } = totalsOf(orders)
  return {
    order_sales: yuan(all.amount),
    order_cnt: all.count,
    commission: yuan(all.commission),
    platform_service_fee: yuan(all.fee),
    valid_order_sales: yuan(valid.amount),
    valid_order_cnt: valid.count,
    valid_commission: yuan(valid.commission),
    valid_commission_deduct: yuan(valid.commission - valid.fee),
    valid_platform_service_fee: yuan(valid.fee),
    settlement_order_sales: yuan(settled.amount),
    settlement_order_cnt: settled.count,
    settlement_commission: yuan(settled.commission),
    actual_settlement_commission: yuan(settled.commission - settled.fee),
    refund_order_sales: yuan(refunded.amount),
    refund_order_cnt: refunded.count,
    refund_commission: yuan(refunded.commission),
    refund_ratio: percent(refunded.count, all.count),
    refund_sales_ratio: percent(refunded.amount, all.amount),
    sales_loss_ratio: percent(refunded.amount, all.amount),
    refund_order_sales_rate: percent(refunded.amount, all.amount),
    average_order_price: yuan(all.count ? all.amount / all.count : 0),
  }
}

/** Rows by the metric that was asked for, the highest first. */
export function sortedBy<Row extends object>(rows: Row[], field: string, ascending = false): Row[] {
  // Reads "32.90" as 32.9 and "12.5%" as 12.5; a missing field counts as 0. Compared as text,
  // "9.00" would rank above "10.00".
  const valueOf = (row: object) => Number.parseFloat(String((row as Record<string, unknown>)[field] ?? 0))
  // Sorts the caller's own array and returns it.
  return rows.sort((a, b) => (valueOf(b) - valueOf(a)) * (ascending ? -1 : 1))
}

/**
 * Gives the world's own copy of the person, or undefined for an unknown id.
 */
export const personIn = (world: World) => (id: number) => world.people.find(person => person.id === id)
export const accountIn = (world: World) => (id: number) => world.accounts.find(account => account.id === id)
