/*
 * Checks the pure functions of the home model with fixed inputs: splitting prices, wording the
 * change, and building the address of a reminder.
 */
import { expect, test } from 'vitest'
import { changeText, reminderAddress, splitPrice } from './home-model'

// A percentage is found anywhere in the text, other figures only at its start; a bare figure gets
// the ¥ added.
test.each([
  ['¥ 12.50起', ['¥', '12.50', '起']],
  ['分成 30%', ['分成 ', '30%', '']],
  ['8.8元', ['¥', '8.8', '元']],
  ['面议', ['', '面议', '']],
])('the price "%s" has its figure found', (price, parts) => {
  expect(splitPrice(price)).toEqual(parts)
})

// Without earlier income the rate is ignored. A fall loses its sign: -1200 gives 12%.
test.each([[0, 5, 0, '100%'], [0, 0, 0, '0%'], [9, 1, 1234, '12.34%'], [9, 1, -1200, '12%'], [9, 1, Number.NaN, '--']])('after %i cents, %i at %i basis points are %s', (previous_income_amount, income_amount, change_rate_basis_points, text) => {
  expect(changeText({ previous_income_amount, income_amount, change_rate_basis_points })).toBe(text)
})

test('a reminder opens what it is about: one report, one project, or all of a month', () => {
  const of = { project_id: '7', p_from: '3', keyword: '锦 书', record_id: '9' }
  // Thirty days are 2,592,000 seconds, so the range starts at 100.
  const at = 2_592_100
  expect([[1, 1], [1, 2], [2, 1], [2, 4]].map(([type, count]) => reminderAddress({ ...of, type: type as 1, count: count! }, at))).toEqual([
    '/subpackages/packageForPromotion/backfill-detail/main?id=7&pFrom=3&keyword=%E9%94%A6%20%E4%B9%A6&status=3',
    '/subpackages/packageForPromotion/promotion-manage/main?tab=refill&status=3&start_at=100&end_at=2592100',
    '/subpackages/packageForPromotion/task-detail/main?id=7&open_backfill=1&record_id=9&apply_status=3&has_refill=2&start_at=100&end_at=2592100',
    '/subpackages/packageForPromotion/promotion-manage/main?tab=credential&apply_status=3&has_refill=2&start_at=100&end_at=2592100',
  ])
})
