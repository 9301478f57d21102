/*
 * Defines the teleprompter's settings and turns whatever the back end sends into a complete, valid
 * set. Each value is checked on its own, so one bad value doesn't discard the others. The script's
 * text is read along with them, since both come in one answer.
 */
import { fields, text } from '@/core/requests/answer'

export const textColors = ['#FFFFFF', '#8C93A2', '#20262A', '#2361FF', '#FF7700', '#00C261', '#F53F3F']
/**
 * The indexes match those of `textColors`, so the default background 2 is "#20262A".
 */
export const backgroundColors = textColors.slice(0, 3)

/** The user's settings, shared by all scripts. */
export interface AutocueSettings {
  /** px */
  font_size: number
  /** Indexes in the lists above. */
  font_color: number
  background_color: number
  /** px in a tenth of a second. */
  scroll_speed: number
  /** Seconds before the text moves. */
  countdown: number
  /** For reading in a mirror. */
  text_mirror: boolean
}

export const defaultSettings: AutocueSettings = { font_size: 36, font_color: 0, background_color: 2, scroll_speed: 3, countdown: 3, text_mirror: false }

const numberFrom = (value: unknown, least: number, fallback: number): number => {
  // `Number` would turn null and an empty string into 0, which is a valid countdown and color
  // index, so they are ruled out first.
  const read = value === undefined || value === null || value === '' ? Number.NaN : Number(value)
  return Number.isFinite(read) && read >= least ? read : fallback
}
const placeIn = (value: unknown, list: readonly string[], fallback: number): number => {
  const place = numberFrom(value, 0, fallback)
  // `in` asks whether the list has this index: with seven colors 6 passes, while 7 and 1.5 don't.
  // The fallback must itself be a valid index.
  return place in list ? place : fallback
}

/** Replaces invalid values by the defaults. */
export function normalizeAutocueSettings(value: unknown): AutocueSettings {
  // A missing answer is read as an empty one and gives the defaults.
  const given = fields(value ?? {})
  return {
    font_size: numberFrom(given.font_size, 1, defaultSettings.font_size),
    font_color: placeIn(given.font_color, textColors, defaultSettings.font_color),
    background_color: placeIn(given.background_color, backgroundColors, defaultSettings.background_color),
    scroll_speed: numberFrom(given.scroll_speed, 1, defaultSettings.scroll_speed),
    countdown: numberFrom(given.countdown, 0, defaultSettings.countdown),
    text_mirror: Number(given.text_mirror) === 2,
  }
}

export interface ScriptDetail extends AutocueSettings { content: string }
export const readScriptDetail = (value: unknown): ScriptDetail =>
  ({ ...normalizeAutocueSettings(value), content: text(fields(value ?? {}).content) })
