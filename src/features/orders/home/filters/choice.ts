import type { FilterField } from '../order-home-store'
import { PlatformId } from '@/trade/platforms/platforms'
import { useOrderZsStore } from '../order-home-store'

/** The choices of the orders tab's filters. Each platform's requests have their own names for them, and some need a list with one entry. */

const filters = {
  [PlatformId.KUAISHOU]: 'homeOrderFilterKS',
  [PlatformId.DOUYIN]: 'homeOrderFilterDY',
  [PlatformId.TAOBAO]: 'homeOrderFilterTB',
  [PlatformId.WEIXIN]: 'homeOrderFilterWXDHZS',
} as const

const filterOf = (platformId: number) => filters[platformId as keyof typeof filters] as typeof filters[keyof typeof filters] | undefined

/** Empty when nothing is chosen; 0 is a choice. */
export function chosenIn(platformId: number, field: FilterField): string | number {
  const filter = filterOf(platformId)
  const value = filter && (useOrderZsStore()[filter] as Record<string, unknown>)[field]
  return ([value].flat()[0] as string | number | undefined) ?? ''
}

export function choose(platformId: number, choice: Partial<Record<FilterField, string | number>>): void {
  const filter = filterOf(platformId)
  if (!filter)
    return
  const store = useOrderZsStore()
  const present = store[filter] as Record<string, unknown>
  store.patchFilter(filter, Object.fromEntries(Object.entries(choice).map(([field, value]) =>
    [field, Array.isArray(present[field]) ? [value].filter(entry => entry !== '') : value])))
}

/** Returns the choice if the complete list still contains it, and clears it otherwise. */
export function chosenAmong(platformId: number, field: FilterField, offered: readonly (string | number)[]): string | number {
  const chosen = chosenIn(platformId, field)
  if (chosen === '' || offered.includes(chosen))
    return chosen
  choose(platformId, { [field]: '' })
  return ''
}

export function clearChoices(): void {
  Object.values(filters).forEach(filter => useOrderZsStore().patchFilter(filter))
}
