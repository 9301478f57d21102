/*
 * Draws an SVG landscape as a string, with every random choice taken from one generator seeded by
 * the name. A mood supplies the colours, and the shapes are sized as shares of the width and
 * height, so the same design fits any format.
 */
import { randomOf } from './world/random'

/** Sky, light, and three hills from far to near. */
const moods = [
  ['#fde3c8', '#ff9a62', '#d98a78', '#a5606b', '#5d3b56'],
  ['#cfe6f5', '#ffffff', '#93bcd4', '#5f93ad', '#2f5d77'],
  ['#16203f', '#f4efc9', '#2b3a66', '#1f2b4e', '#0e152b'],
  ['#e4f0d7', '#fff6c9', '#b4d096', '#7fa868', '#4d7443'],
  ['#f3dce6', '#fff', '#dba5bd', '#b0708f', '#6e4060'],
  ['#e9e5da', '#fff8e6', '#c9bda2', '#a08f70', '#655741'],
] as const

/** A landscape that depends on the name, plain enough to put text on it. */
export function sceneryOf(name: string, width: number, height: number, mood?: number): string {
  // The draws share one sequence, so adding, removing or reordering one changes the pictures after
  // it. Passing `mood` skips the first draw, which shifts the others too.
  const random = randomOf(name)
  const [sky, light, ...hills] = moods[mood ?? random.between(0, moods.length - 1)]!
  const at = (share: number) => Math.round(height * share)
  // The crest has six points, a fifth of the width apart, each up to 6% of the height off `top`:
  // at height 500, `ridge(0.6)` stays between 270 and 330.
  const ridge = (top: number) => {
    const points = Array.from({ length: 6 }, (_, place) => `${Math.round(width * place / 5)} ${at(top + random.between(-6, 6) / 100)}`)
    return `M0 ${height}L${points.join('L')}L${width} ${height}z`
  }
  const radius = Math.round(Math.min(width, height) * random.between(8, 16) / 100)
  const things = random.pick([
    // A house with a light in its window, a tree, birds.
    `<path fill="${hills[2]}" d="M0 60h80v60H0zM-12 60 40 14l52 46z"/><path fill="${light}" d="M30 80h20v22H30z"/>`,
    `<path fill="${hills[2]}" d="M36 60h10v60H36z"/><circle cx="41" cy="40" r="38" fill="${hills[1]}"/>`,
    `<path fill="none" stroke="${hills[2]}" stroke-width="5" d="M0 20q12-14 22 0 10-14 22 0M60-14q10-12 18 0 8-12 18 0"/>`,
  ])
  // The things are drawn for a shorter side of 500, with their foot at 120.
  const scale = Math.min(width, height) / 500
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}" width="${width}" height="${height}"><rect width="${width}" height="${height}" fill="${sky}"/><circle cx="${Math.round(width * random.between(20, 80) / 100)}" cy="${at(random.between(16, 34) / 100)}" r="${radius}" fill="${light}"/><path fill="${hills[0]}" d="${ridge(0.6)}"/><path fill="${hills[1]}" d="${ridge(0.72)}"/><g transform="translate(${Math.round(width * random.between(20, 65) / 100)} ${at(0.86) - Math.round(120 * scale)}) scale(${scale})">${things}</g><path fill="${hills[2]}" d="${ridge(0.88)}"/></svg>`
}
