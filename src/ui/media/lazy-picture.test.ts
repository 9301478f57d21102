/*
 * Pins down which addresses get the WebP query: the plain PNG does, while one with a query, a GIF,
 * a data address and an empty one come back unchanged.
 */
import { expect, test } from 'vitest'
import { webpUrl } from './lazy-picture'

const WEBP = '?x-oss-process=image/format,webp'

test.each([
  ['https://a.example/b.png', `https://a.example/b.png${WEBP}`],
  ['https://a.example/b.png?w=1', 'https://a.example/b.png?w=1'],
  ['https://a.example/b.gif', 'https://a.example/b.gif'],
  ['data:image/svg+xml,%3csvg/%3e', 'data:image/svg+xml,%3csvg/%3e'],
  ['', ''],
])('the picture %s is asked for as %s', (address, asked) => {
  expect(webpUrl(address)).toBe(asked)
})
