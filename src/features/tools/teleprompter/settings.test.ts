/*
 * Checks that settings given as text or numbers are read, and that each unusable value falls back
 * by itself, such as a size of 0, index 7 in a list of seven, or index 1.5.
 */
import { expect, test } from 'vitest'
import { defaultSettings, normalizeAutocueSettings } from './settings'

test.each([
  [{}, {}],
  [{ font_size: '0', countdown: 0, scroll_speed: '5' }, { countdown: 0, scroll_speed: 5 }],
  [{ font_size: 100, font_color: 7, background_color: '1' }, { font_size: 100, background_color: 1 }],
  [{ font_color: 1.5, text_mirror: '2' }, { text_mirror: true }],
])('settings %j are used as %j', (given, used) => {
  expect(normalizeAutocueSettings(given)).toEqual({ ...defaultSettings, ...used })
})
