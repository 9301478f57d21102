/*
 * Checks the functions behind the order page directly, without opening a page: date ranges,
 * queries, formatted figures, Kuaishou orders and the look of rankings. Each test gets a fresh
 * store with the same brokerage settings, and real time is restored afterwards, so no test depends
 * on another.
 */
import type { CooperationFilters } from './cooperation'
import { createPinia, setActivePinia } from 'pinia'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { useUserStore } from '@/trade/people/user'
import { kuaishouOverview } from './api'
import { beijingDates, beijingMinute } from './beijing'
import { douyinQuery } from './douyin'
import { kuaishouOrder, kuaishouQuery, kuaishouTotals } from './kuaishou'
import { hundredthsText, integerText, metricTexts } from './metrics'
import { defaultLook, followersText, readLook } from './rank'

const filters: CooperationFilters = { date: '近7天', time_type: 'pay_time', order_status: 0, accounts: [] }
const account = (id: string) => ({ id, name: '' })

beforeEach(() => {
  // The new Pinia must be active before useUserStore is called, or the settings would not land in
  // this test's store.
  setActivePinia(createPinia())
  useUserStore().setInfo({ brokerage_off: 1, brokerage_rate: 100 })
})
afterEach(() => void vi.useRealTimers())

// 02:00 on 1 March in Beijing is still 18:00 on 28 February in UTC, so ranges computed in UTC
// would be a day behind.
test.each([
  ['今天', '2026-03-01', '2026-03-01'],
  ['昨天', '2026-02-28', '2026-02-28'],
  ['近7天', '2026-02-22', '2026-02-28'],
  ['本月', '2026-03-01', '2026-03-01'],
  ['上月', '2026-02-01', '2026-02-28'],
])('%s in Beijing, where March has already begun', (label, startTime, endTime) => {
  expect(beijingDates(label, Date.parse('2026-03-01T02:00:00+08:00'))).toEqual({ startTime, endTime })
})

test('a time is shown in Beijing\'s time zone', () => {
  // Midnight UTC is 08:00 in Beijing; 0 stands for no time at all, not for 1970.
  expect([beijingMinute(Date.parse('2026-03-01T00:00:00Z') / 1000), beijingMinute(0)]).toEqual(['03-01 08:00', '--'])
})

test('each Douyin account is sent once, and none without a valid id', () => {
  // The repeated 12 is dropped and the order of first appearance kept.
  expect(douyinQuery({ ...filters, time_type: 'settle_time', accounts: ['12', '12', '7'].map(account) }, 'orders')).toMatchObject({ time_type: 2, author_ids: ['12', '7'] })
  // A leading zero makes an id invalid, and the query throws instead of leaving that account out.
  expect(() => douyinQuery({ ...filters, accounts: [account('012')] }, 'orders')).toThrow('存在无效的账号ID')
})

test('requests to Kuaishou contain whole seconds of local days, or no times at all', () => {
  // Months count from 0, so this is noon on 9 March. The expected moments are built from local
  // dates too, which makes the test hold in any time zone.
  vi.useFakeTimers({ now: new Date(2026, 2, 9, 12) })
  const span = (date: string) => kuaishouQuery({ ...filters, date }).dates
  expect(span('近7天')).toEqual([+new Date(2026, 2, 2), +new Date(2026, 2, 8, 23, 59, 59)])
  expect(span('本月')).toEqual([+new Date(2026, 2, 1), +new Date(2026, 2, 9, 23, 59, 59)])
  expect(span('全部')).toEqual([])
})

// Leading zeros disappear and undefined counts as 0, but an empty text, a sign or a decimal point
// makes the value unknown.
test.each([['007', '0.07', '7'], [123456, '1234.56', '123456'], [undefined, '0.00', '0'], ['-5', '--', '--'], ['12.5', '--', '--'], ['', '--', '--']])('%j as an amount and as a count', (value, amount, count) => {
  expect([hundredthsText(value), integerText(value)]).toEqual([amount, count])
})

test('without any figures all are unknown; a single missing one is 0', () => {
  expect(metricTexts(undefined).refund_sales_rate).toBe('--')
  expect(metricTexts({})).toMatchObject({ order_sales: '0.00', all_count: '0', refund_sales_rate: '0.00%' })
})

test('lost sales on Kuaishou are computed if the answer lacks them', () => {
  const lossOf = (given: Record<string, string | number>) => kuaishouTotals(given).find(({ name }) => name === '销售额失效率')?.value
  expect([lossOf({ refund_order_sales: 250, order_sales: 1000 }), lossOf({ sales_loss_ratio: '3%', order_sales: 1000 }), lossOf({})]).toEqual(['25.00%', '3%', '0%'])
})

test('totals on Kuaishou are read whatever other fields the answer has', () => {
  // kuaishouOverview first reduces the object with value and trend to 12_345; the absent
  // commission then becomes "0.00".
  const totals = kuaishouTotals(kuaishouOverview({ order_sales: { value: 12_345, trend: 1 }, order_cnt: 7, trend: [{ time: 1 }] }))
  expect(totals.slice(0, 3).map(({ value }) => value)).toEqual(['123.45', '7', '0.00'])
})

const kuaishouFigures = (given: Record<string, unknown>) => kuaishouOrder(given).order.figures.map(({ value }) => value)

// The second case is recognised by its rate of -1, the third by its negative income. A missing
// paid amount still reads ￥0, and "5%" is kept as already formatted.
test.each([
  ['known', { pay_amount: 12345, settlement_amount: '12000', commission_rate: 1234, estimated_income: 1481 }, ['￥123.45', '￥120.00', '12.34%', '￥14.81']],
  ['not computed yet', { pay_amount: 12345, settlement_amount: 12345, share_rate: -1, estimated_income: 0 }, ['￥123.45', '快手计算中', '--', '快手计算中']],
  ['computed without a rate', { commission_rate: '5%', estimated_income: -1 }, ['￥0', '快手计算中', '5%', '快手计算中']],
])('a Kuaishou order whose earnings are %s', (_, given, figures) => {
  expect(kuaishouFigures(given)).toEqual(figures)
})

// 15432 is 1.5432 times ten thousand and is rounded to one decimal; 10000 loses its ".0".
test.each([[undefined, '--'], ['-1', '--'], ['9999', '9999'], ['10000', '1万'], ['15432', '1.5万']])('%s followers', (count, shown) => {
  expect(followersText(count)).toBe(shown)
})

test('a table shows known figures only, in their own order; without any it has the default look', () => {
  expect(readLook({ show_fields: ['all_count', 'gone', 'order_sales'], data_show_style: 'list' })).toEqual({ fields: ['order_sales', 'all_count'], isCard: false })
  // The default look replaces the style as well: "list" was asked for, yet cards are shown.
  expect(readLook({ show_fields: ['gone'], data_show_style: 'list' })).toEqual(defaultLook)
})
