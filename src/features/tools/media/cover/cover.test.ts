import { expect, test } from 'vitest'
import { centredCrop, coverLines, coverRatios, coverTextLayout } from './cover'

test('the text of a cover gets smaller as it gets longer', () => {
  const [portrait] = coverRatios
  const sizes = [8, 9, 28, 29].map(length => coverTextLayout(portrait!, '字'.repeat(length)))
  expect(sizes.map(({ fontSize, lineHeight }) => [fontSize, lineHeight])).toEqual([[40, 48], [26, 39], [26, 39], [16, 24]])
})

test('a picture is cut to the format from its middle', () => {
  const wide = centredCrop({ width: 4000, height: 1000 }, 1242 / 1660)
  expect(wide.height).toBe(1000)
  expect(wide.width).toBeCloseTo(748.2, 1)
  expect(wide.x).toBeCloseTo((4000 - 748.2) / 2, 1)
  expect(centredCrop({ width: 100, height: 400 }, 1)).toEqual({ x: 0, y: 150, width: 100, height: 100 })
})

test('a line keeps the character that fills it, and no character is cut in two', () => {
  expect(coverLines('好物😀推荐官', line => [...line].length >= 3)).toEqual(['好物😀', '推荐官'])
})
