/*
 * Pins down two texts about extra earnings: the period that a service fee covers, and an amount
 * kept in millionths of a yuan.
 */
import { expect, test } from 'vitest'
import { officialServiceFeePeriodText } from '@/features/people/shared/upgrade-gain/service-fee'
import { extraEarningsText } from '@/features/people/shared/upgrade-gain/upgrade-gain'

/**
 * Without an offset the text is read as local time, so the date holds in whatever zone the tests
 * run.
 */
const at = (date: string) => Date.parse(`${date}T12:00`)

// Start and end are in seconds, today in milliseconds. With a start of 0 the period follows from
// today and turns on the 9th: 12/08 still gives 11/09 - 12/08.
test.each([
  [at('2025-03-01') / 1000, at('2025-04-02') / 1000, '2025-06-01', '03/01 - 04/02'],
  [0, 0, '2025-12-20', '12/09 - 01/08'],
  [0, 0, '2025-12-09', '12/09 - 01/08'],
  [0, 1, '2025-12-08', '11/09 - 12/08'],
])('a service fee from %d to %d is, on %s, that of %s', (start, end, today, text) => {
  expect(officialServiceFeePeriodText(start, end, at(today))).toBe(text)
})

// 99.99 yuan is not rounded up to 100 but becomes 99+.
test.each([[99_990_000, '99+'], [100_000_000, '100'], [123_400_000, '123.4'], [150_005_000, '150.01']])('%d millionths of a yuan are shown as %s', (micros, text) => {
  expect(extraEarningsText(micros)).toBe(text)
})
