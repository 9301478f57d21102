/*
 * Checks how a report is turned into a pool of views and into compared figures.
 */
import { expect, test } from 'vitest'
import { metricsOf, poolOf } from './report'

test('a report is compared with the trade; missing figures never pass', () => {
  // 30 and 3 lie exactly on a limit, which counts as reached; NaN and absent fields must both be
  // shown as -- and fail.
  const report = { author_id: '1', weight_level: 'a', finish_rate: 30, interact_rate: 3, stay_duration: Number.NaN }
  expect(poolOf(report)).toMatchObject({ level: 'A', title: 'A级推荐池' })
  expect(poolOf({ author_id: '1' })).toEqual({ level: '--', title: '--', range: '--', advice: '--' })
  expect(metricsOf(report).map(({ name, value, isPassed, isExcellent }) => [name, value, isPassed, isExcellent])).toEqual([
    ['完播率', '30%', true, false],
    ['互动率', '3%', true, true],
    ['转粉率', '--', false, false],
    ['停留时长', '--', false, false],
    ['分享率', '--', false, false],
  ])
})
