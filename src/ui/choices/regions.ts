import type { AreaList } from '@/trade/people/locations'

export interface Region { name: string, code: string }

const lists = ['province_list', 'city_list', 'county_list'] as const

/**
 * The wheels for provinces, the chosen province's cities and the chosen city's counties, with the selected region of
 * each. A code that its wheel doesn't contain is replaced by the wheel's first region.
 */
export function regionWheels(areas: Partial<AreaList>, codes: readonly string[], count: number): { wheels: Region[][], chosen: Region[] } {
  const wheels: Region[][] = []
  const chosen: Region[] = []
  for (const [level, list] of lists.slice(0, count).entries()) {
    const above = chosen[level - 1]
    const isBelow = ([code]: [string, string]) => !level || (!!above && code.startsWith(above.code.slice(0, 2 * level)))
    const wheel = Object.entries(areas[list] ?? {}).filter(isBelow).map(([code, name]) => ({ code, name }))
    wheels.push(wheel)
    const region = wheel.find(({ code }) => code === codes[level]) ?? wheel[0]
    if (region)
      chosen.push(region)
  }
  return { wheels, chosen }
}

/** "330106" → the codes of its province, its city and itself; an empty code gives an empty list. */
export const codesAbove = (code: string | number): string[] =>
  code ? lists.map((_, level) => String(code).slice(0, 2 * (level + 1)).padEnd(6, '0')) : []
