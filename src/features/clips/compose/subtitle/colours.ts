/** `hue` in degrees, the others from 0 to 1. */
export interface Hsv { hue: number, saturation: number, value: number }

/**
 * If `least` exceeds `most`, `most` wins, because the upper bound is applied last.
 */
export const clamp = (value: number, least: number, most: number): number => Math.min(Math.max(value, least), most)

/** "0c2" → "#00CC22"; empty when the text is no colour. */
export function normalizeHexColor(text: string): string {
  const digits = text.trim().replace(/^#/, '')
  if (!/^(?:[0-9a-f]{3}|[0-9a-f]{6})$/i.test(digits))
    return ''
  return `#${digits.length === 3 ? digits.replace(/./g, '$&$&') : digits}`.toUpperCase()
}

/** Takes a colour in the form of `normalizeHexColor`. */
export function hexToHsv(colour: string): Hsv {
  // Places 1, 3 and 5 skip the "#", so a text without it would be read one digit off.
  const [r, g, b] = [1, 3, 5].map(place => Number.parseInt(colour.slice(place, place + 2), 16) / 255) as [number, number, number]
  const value = Math.max(r, g, b)
  const spread = value - Math.min(r, g, b)
  // Red with more blue than green gives a negative sixth: #FF0080 has −0.502, which the next line
  // turns into 329.88 degrees.
  const sixth = !spread ? 0 : value === r ? (g - b) / spread : value === g ? (b - r) / spread + 2 : (r - g) / spread + 4
  // Black has the value 0; `value &&` returns that 0 instead of dividing 0 by 0.
  return { hue: (sixth * 60 + 360) % 360, saturation: value && spread / value, value }
}

export function hsvToHex({ hue, saturation, value }: Hsv): string {
  const channel = (shift: number) => {
    // For hue 0, red (shift 5) gets place 5, clamped to 0, and keeps the full value; green (3) and
    // blue (1) are clamped to 1 and lose the saturated part.
    const place = (shift + hue / 60) % 6
    const part = value - value * saturation * clamp(Math.min(place, 4 - place), 0, 1)
    return Math.round(part * 255).toString(16).padStart(2, '0')
  }
  return `#${channel(5)}${channel(3)}${channel(1)}`.toUpperCase()
}
