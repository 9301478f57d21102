/*
 * Checks that typed colours are completed or refused, and that the conversion to hue, saturation
 * and value loses nothing at 8 bits a channel.
 */
import { expect, test } from 'vitest'
import { hexToHsv, hsvToHex, normalizeHexColor } from './colours'

test.each([['abc', '#AABBCC'], [' #00c261 ', '#00C261'], ['0c2', '#00CC22'], ['#12345', ''], ['', ''], ['##123456', '']])('%o is the colour %o', (text, colour) => {
  expect(normalizeHexColor(text)).toBe(colour)
})

test('colours survive the way to hue, saturation and value and back', () => {
  expect(hexToHsv('#FF0080')).toMatchObject({ saturation: 1, value: 1, hue: expect.closeTo(329.88, 1) })
  for (const colour of ['#000000', '#FFFFFF', '#808080', '#FF0000', '#00C261', '#2361FF', '#FF00FE', '#FEDC01', '#010203'])
    expect(hsvToHex(hexToHsv(colour))).toBe(colour)
  // `hexToHsv` stays below 360, so the round trips above don't reach this upper end; it must be
  // the same red as 0.
  expect(hsvToHex({ hue: 360, saturation: 1, value: 1 })).toBe('#FF0000')
})
