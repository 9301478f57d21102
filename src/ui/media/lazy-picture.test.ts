import { expect, test } from 'vitest'
import { webpStyle, webpUrl } from './lazy-picture'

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

test.each([
  [`background: url('a'), url(b) no-repeat`, `background: url('a${WEBP}'), url(b${WEBP}) no-repeat`],
  [`background: url("a"), url(b?c)`, `background: url("a"), url(b?c)`],
  ['color: red', 'color: red'],
])('the style %s becomes %s', (style, drawn) => {
  expect(webpStyle(style)).toBe(drawn)
})
