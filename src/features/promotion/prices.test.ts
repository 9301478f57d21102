/*
 * Checks the price texts of projects and of single tasks.
 */
import { expect, test } from 'vitest'
import { formatTaskPrice, projectPrice } from './prices'

const task = (price: number | undefined, isShare = false) => ({ task_name: '', price, isShare })

// Yuan win over shares: 8 is shown although a share of 30 is there. A task without a price is left
// out of the maximum.
test.each([
  [{ tasks: [task(5), task(8), task(30, true)] }, '¥8'],
  [{ tasks: [task(10, true), task(12.5, true), task(undefined)] }, '分成 12.5%'],
  [{ tasks: [] }, '0'],
  [{ price: 1250 }, '¥12.5'],
  [{ project_kind: 1, price: 1250 }, '按付费分佣'],
])('a project with %j pays %s', (given, text) => {
  // Each row overrides these defaults.
  expect(projectPrice({ project_kind: 2, price: 0, ...given })).toBe(text)
})

test('a task pays yuan or a share', () => {
  expect([task(12), task(7.5, true), task(undefined)].map(formatTaskPrice)).toEqual(['12元', '7.5%', '0'])
})
