import type { WaimaiCity } from '../api'

export interface SpelledCity extends WaimaiCity { /** The initials of its short name, in lower case. */ initials: string }

/** Adds the pinyin initials. Their table is large, so it is loaded only when needed. */
export async function spell(cities: readonly WaimaiCity[]): Promise<SpelledCity[]> {
  const { pinyin } = await import('pinyin-pro')
  return cities.map(city => ({ ...city, initials: pinyin(city.alias, { pattern: 'first', toneType: 'none', type: 'array' }).join('').toLowerCase() }))
}

/** Grouped by first letter; cities without one come last. */
export function byLetter(cities: readonly SpelledCity[]): { letter: string, cities: SpelledCity[] }[] {
  const groups = new Map<string, SpelledCity[]>()
  for (const city of cities) {
    const first = city.initials.charAt(0).toUpperCase()
    const letter = /[A-Z]/.test(first) ? first : '#'
    groups.set(letter, [...groups.get(letter) ?? [], city])
  }
  const rank = (letter: string) => letter === '#' ? 'Z#' : letter
  return [...groups]
    .map(([letter, cities]) => ({ letter, cities: cities.sort((a, b) => a.name.localeCompare(b.name, 'zh')) }))
    .sort((a, b) => rank(a.letter) < rank(b.letter) ? -1 : 1)
}

/** By the name, or by the first letters of the short one. */
export function findCities(cities: readonly SpelledCity[], typed: string): SpelledCity[] {
  const wanted = typed.trim()
  return cities.filter(({ name, alias, initials }) => alias.includes(wanted) || name.includes(wanted) || initials.includes(wanted.toLowerCase()))
}
