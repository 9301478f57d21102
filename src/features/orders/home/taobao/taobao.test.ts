/*
 * Checks the conversions of the Taobao screens without sending a request: queries to filters, raw
 * numbers to texts, and rows made from nearly empty answers. The first two are tables of input and
 * expected output, so a new rule is covered by adding a row.
 */
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, test } from 'vitest'
import { toTaobaoSaasFilter } from './filter'
import { formatAvgHesitation, formatBasisPointsPercent, formatCentsAsYuan, formatDurationSeconds } from './formats'
import { mapTaobaoOrder, mapTaobaoStatRow, mapTaobaoSummaryMetrics } from './rows'

// Each test gets a fresh Pinia, so store state can't pass from one to the next.
beforeEach(() => setActivePinia(createPinia()))

// Each row lists just the fields it is about, since toMatchObject ignores the others. Among the
// cases are a space in a status list, a status of 0, and -1 next to a real id.
test.each([
  [{}, { date_range: 'all' }],
  [{ time_type: 'current_month' }, { date_range: 'this_month' }],
  [{ time_type: 'quick_week', start_date: '2026-01-05 10:00:00', end_date: '2026-01-11' }, { date_range: 'custom', start_date: '2026-01-05', end_date: '2026-01-11' }],
  [{ order_status: '0, 3' }, { status: ['paid', 'refunded'] }],
  [{ order_status: 0, status: 'settled' }, { status: ['paid'] }],
  [{ status: 7 }, { status: [] }],
  [{ user_id: [5, -1] }, { owner_ids: [5], owner_filter: 'unassigned' }],
  [{ user_id: -1, group_id: 0, adzone_id: '-1' }, { owner_ids: [], adzone_ids: [], group_id: 0, owner_filter: 'unassigned,ungrouped,no_adzone' }],
  [{ join_field: 'account', account_id: 12, adzone_id: 7 }, { adzone_ids: [7, 12] }],
])('%j is sent as %j', (query, filter) => {
  expect(toTaobaoSaasFilter(query)).toMatchObject(filter)
})

test.each([
  [formatCentsAsYuan, [[0, '0.00'], ['', '0.00'], [9_999_999, '99,999.99'], [12_345_678, '123,457'], [-123_450, '-1,234.50']]],
  [formatBasisPointsPercent, [[0, '0%'], [1234, '12.34%'], [1250, '12.5%'], [-250, '2.5%']]],
  [formatDurationSeconds, [[undefined, ''], [0, '0秒'], [59, '59秒'], [3600, '1时0分'], [3660, '1时1分'], [86_400, '1天0时'], [950_400, '11天']]],
  [formatAvgHesitation, [[undefined, '0秒'], [120, '2分'], [3600, '1时'], [3660, '1时1分'], [86_400, '1天0时'], [950_400, '11天']]],
] as [(value: unknown) => string, [unknown, string][]][])('%o', (format, cases) => {
  // All cases of a formatter are compared as one list, so a failure shows its results together.
  expect(cases.map(([value]) => format(value))).toEqual(cases.map(([, text]) => text))
})

test('an answer without data shows no sales', () => {
  expect(mapTaobaoSummaryMetrics({})).toMatchObject({ order_sales: { value: '0.00', ratio: '-', trend: '3' }, order_cnt: { value: '0' }, refund_ratio: { value: '0%' } })
  expect(mapTaobaoStatRow({}, 'operator')).toMatchObject({ order_sales: '0.00', refund_ratio: 0, nick_name: '无运营人' })
  // 4 is the position of "invalid" in the list of status names.
  expect(mapTaobaoOrder({ status: 'invalid', settled_at: 0, commission_rate_bps: 2000 })).toMatchObject({ status: 4, selement_time: '', commit_rate: '20.00%' })
})
