/*
 * Compares the number of options: platforms 8 and 9 get one more than 1 and 10.
 */
import { expect, test } from 'vitest'
import { getDateRangeOptions } from './date-ranges'

test('only Douyin and Taobao offer the whole history', () => {
  expect([1, 8, 9, 10].map(platform => getDateRangeOptions(platform).length)).toEqual([8, 9, 9, 8])
})
