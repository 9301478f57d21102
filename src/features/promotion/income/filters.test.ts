/*
 * Checks what a link to the income page leads to: the type tabs it brings up, and the days and
 * date tab it ends with. The functions are called directly, with days passed as texts of Unix
 * seconds, as in a query.
 */
import { expect, test, vi } from 'vitest'
import { buildIncomeTabs, datesFromQuery, timeOf } from './filters'

/**
 * The space in '64 ' is trimmed, '83' shows only when linked, '87' drops out for want of a name,
 * and '88' stays hidden even when linked, so it counts as missing.
 */
const types = [{ tag_id: '64 ', tag_name: '小说', status: 1 }, { tag_id: '83', tag_name: '拉新', status: 2 }, { tag_id: '87', tag_name: '', status: 1 }, { tag_id: '88', tag_name: '漫剧', status: 3 }]
test.each([
  ['', ['', '64'], '', false],
  ['64', ['', '64'], '64', false],
  ['83', ['', '64', '83'], '83', false],
  ['88', ['', '64'], '', true],
])('for a link to type "%s"', (id, values, wanted, isMissing) => {
  const built = buildIncomeTabs(types, id)
  expect([built.tabs.map(({ value }) => value), built.wanted, built.isMissing]).toEqual([values, wanted, isMissing])
})

test('the days of a link are used, and its tab is only a label', () => {
  vi.setSystemTime('2026-03-10T12:00:00')
  const at = (day: string) => String(new Date(`${day}T15:00:00+08:00`).getTime() / 1000)
  const days = { start_at: at('2026-03-01'), end_at: at('2026-03-07') }
  const linked = datesFromQuery({ range_type: '7d', ...days })
  expect(linked).toMatchObject({ type: '7d', days: ['2026-03-01', '2026-03-07'] })
  expect(timeOf(linked)).toEqual([Number(days.start_at) * 1000, new Date('2026-03-07T00:00:00+08:00').getTime()])
  expect(datesFromQuery({ range_type: 'odd', ...days })).toMatchObject({ type: '' })
  const oneDay = (range_type: string, day: string) => datesFromQuery({ range_type, start_at: at(day), end_at: at(day) }).type
  // A single day keeps the tab only for 'today'; under '7d' the label would promise seven days.
  expect([oneDay('7d', '2026-03-08'), oneDay('today', '2026-03-10')]).toEqual(['', 'today'])
  expect(datesFromQuery({ range_type: 'all' })).toEqual({ type: 'all', days: undefined })
  expect(timeOf(datesFromQuery({}))).toEqual([new Date('2026-03-10T00:00:00').getTime(), new Date('2026-03-10T00:00:00').getTime()])
  vi.useRealTimers()
})
