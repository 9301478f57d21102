/*
 * Checks the texts and numbers beside the overview's charts: the tip of a touched point, parsed
 * shares, totals and shortened names.
 */
import { expect, test } from 'vitest'
import { parseNumericText, shortName, totalText } from './composition'
import { trendTip } from './trend'

const yesterday = [{ label: '00:00', value: 80 }, { label: '01:00', value: 25_000 }]
/**
 * There are two labels but one point, as on a day that isn't over: place 1 has only yesterday's
 * value.
 */
const day = { metric: '全部销售额', labels: ['00:00', '01:00'], names: ['今日', '昨日'] as const, points: [{ label: '00:00', value: 120 }], compared: yesterday }

test.each([
  ['both days', day, 0, '00:00\n今日-全部销售额：120\n昨日-全部销售额：80'],
  ['only yesterday for hours to come', day, 1, '01:00\n昨日-全部销售额：2.50w'],
  ['the metric alone without a comparison', { metric: '全部单数', points: yesterday }, 0, '00:00\n全部单数：80'],
])('a tap on the trend shows %s', (_what, trend, place, text) => {
  expect(trendTip(trend, place)).toBe(text)
})

test.each([['1,234.5', 1234.5], ['12%', 12], ['--', 0], ['', 0]])('the share "%s" counts as %d', (text, value) => {
  expect(parseNumericText(text)).toBe(value)
})

// A formatted text stays as it is, and a number gets separators and two decimals.
test.each([[1_234_567.8, '1,234,567.80'], ['9.8w', '9.8w'], [undefined, '0.00']])('the total %s is shown as "%s"', (total, text) => {
  expect(totalText(total)).toBe(text)
})

// Eight characters fit, and a ninth is cut.
test.each([['家居生活日用百货', '家居生活日用百货'], ['家居生活日用百货类', '家居生活日用百货...']])('the name %s is shown as %s', (name, text) => {
  expect(shortName(name)).toBe(text)
})
