/*
 * Checks how raw rows, prices and task counts are turned into what the shelf pages show, mostly at
 * the borders of rounding and with fields left out.
 */
import { expect, test } from 'vitest'
import { mostUrgent, shelfPrice, shelfProduct, shelfProgress } from './shelf'

// Rates are rounded to whole percents before a product is judged: 49 becomes 0, which makes an
// unlisted product invalid, and 1550 becomes 16.
test.each([
  ['on sale without a commission', { is_online: 1, commission_rate: 0 }, { isInvalid: false, upgradeable: false }],
  ['not listed, and less than half a percent', { is_online: 0, commission_rate: 49 }, { isInvalid: true, commission_rate: 0 }],
  ['a better offer', { is_online: 1, commission_rate: 1550, platform_commission_rate: '2000', can_upgrade: true }, { upgradeable: true, commission_rate: 16, platform_commission_rate: 20 }],
  ['no offer', { is_online: 1, can_upgrade: 1 }, { upgradeable: false }],
  ['an offer for what is invalid', { platform_commission_rate: 900, can_upgrade: 1 }, { isInvalid: true, upgradeable: false }],
  ['on one of several shelves', { kuaishou_uid: 7, product_id: 12 }, { id: '7_12', activity_id: '' }],
])('a product: %s', (_, row, product) => {
  expect(shelfProduct(row)).toMatchObject(product)
})

// Only an exact multiple of 100 loses its decimal: 1999 is rounded to 200 tenths and stays "20.0".
test.each([[2000, '20'], [1990, '19.9'], [1999, '20.0'], [1995, '20.0'], [0, '0']])('%d cents are ¥%s', (cents, price) => {
  expect(shelfPrice(cents)).toBe(price)
})

// A total of 0 is replaced by the sum of the outcomes, 3 + 1 + 1 = 5.
test.each([
  ['ended, not counted', { total_count: 0, succeed_count: 3, failed_count: 1, need_recover_count: 1 }, 5, 5, 'failed_pending_list'],
  ['under way', { total_count: 10, succeed_count: 4, processing_count: 6 }, 4, 10, 'running'],
  ['ended with failures', { total_count: 10, succeed_count: 8, failed_count: 2 }, 10, 10, 'failed'],
  ['not begun', {}, 0, 0, 'success'],
])('progress: %s', (_, answer, processed, total, urgent) => {
  const { processedCount, totalCount, counts } = shelfProgress(answer)
  expect([processedCount, totalCount, mostUrgent(counts)]).toEqual([processed, total, urgent])
})
