// @vitest-environment jsdom
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { daysOfPeriod, emptyFilter, periodOfLink, periodOfRange, queryOf, specialState } from './income-filter'

// Months count from 0, so the clock stands at 10 March 2025, 15:00. That is why 7d ends on 9
// March, leaving out today, while current_month reaches the 10th.
beforeEach(() => void vi.useFakeTimers({ now: new Date(2025, 2, 10, 15) }))
afterEach(() => void vi.useRealTimers())

test.each([
  ['7d', ['2025-03-03', '2025-03-09']],
  ['current_month', ['2025-03-01', '2025-03-10']],
  ['last_month', ['2025-02-01', '2025-02-28']],
  ['all', undefined],
])('%s covers %o', (name, days) => {
  const period = periodOfRange(name)
  expect(period && daysOfPeriod(period)).toEqual(days)
  // Days alone would hide a wrong time, so this also checks that the start falls in hour 0 and the
  // end on second 59.
  if (period)
    expect([new Date(period[0] * 1000).getHours(), new Date(period[1] * 1000).getSeconds()]).toEqual([0, 59])
})

test('a link\'s period counts only when it makes sense', () => {
  expect(periodOfLink(100, 200)).toEqual([100, 200])
  expect(periodOfLink(0, 200)).toBeUndefined()
  expect(periodOfLink(200, 100)).toBeUndefined()
})

test('only chosen filters are sent', () => {
  const asked = queryOf({ ...emptyFilter(), flow_point: 'settle', settle_time: [1, 2] })
  // The round trip through JSON drops the undefined parameters, leaving what a JSON body would
  // hold.
  expect(JSON.parse(JSON.stringify(asked))).toEqual({ flow_point: 'settle', settle_time_start: 1, settle_time_end: 2 })
})

// The first order meets both conditions and shows that the mark wins; the last has the reason
// without the status, which isn't enough.
test.each([
  [{ special_mark: [3, 1], enter_status: 2, can_not_enter_reason: 5 }, '退款后结算'],
  [{ special_mark: [], enter_status: 2, can_not_enter_reason: 5 }, '结算后退款'],
  [{ special_mark: [], enter_status: 1, can_not_enter_reason: 5 }, undefined],
])('an order with %o shows %s', (order, state) => {
  expect(specialState(order)).toBe(state)
})
