/*
 * Tests the random pick by properties that hold for every draw, and by a list shorter than the
 * wanted size.
 */
import { expect, test } from 'vitest'
import { sample } from './sample'

test('a sample keeps the order, has its size and can hold any row', () => {
  const rows = Array.from({ length: 50 }, (_, index) => index)
  const samples = Array.from({ length: 200 }, () => sample(rows, 20))
  expect(samples.every(taken => taken.length === 20 && taken.every((row, place) => !place || row > taken[place - 1]!))).toBe(true)
  // One draw misses a given row with a chance of 0.6, so 200 draws practically never all miss it.
  expect(new Set(samples.flat()).size).toBe(50)
  expect(sample([1, 2, 3], 20)).toEqual([1, 2, 3])
})
