/*
 * Checks the page sizes: 16 entries give 5, 10 and 1, and no entries still give one empty page.
 */
import { expect, test } from 'vitest'
import { menuPages } from './menu-pages'

test.each([[0, [0]], [1, [1]], [6, [5, 1]], [16, [5, 10, 1]], [23, [5, 10, 8]]])('%i menu entries fill pages of %j', (count, sizes) => {
  expect(menuPages(Array.from({ length: count }, () => ({}))).map(({ length }) => length)).toEqual(sizes)
})
