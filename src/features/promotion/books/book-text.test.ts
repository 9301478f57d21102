/*
 * Checks the line of facts under a book: rounding, the step to 万, and parts left out when unknown.
 */
import { expect, test } from 'vitest'
import { bookFacts } from './book-text'

test.each([
  ['1', 12_345, 8.56, '已完结 · 1.2万字 · 8.6分'],
  ['STATUS_SERIALIZING', 20_000, 8, '连载中 · 2万字 · 8分'],
  ['', 9999, 0, '9999字'],
])('status "%s", %i characters, score %f', (creation_status, word_num, score, text) => {
  expect(bookFacts({ creation_status, word_num, score })).toBe(text)
})
