/** Field names, wherever in the answer they stand. */
export interface Sparse {
  /** Records and lists that the back end may leave out although there is something to tell. */
  lacks?: string[]
  /** Figures that come as texts to be shown: 12800 as "1.3w", and "--" for 0. */
  shown?: string[]
  /** Comes even when it is empty. */
  keeps?: string[]
}

const isEmpty = (value: unknown) =>
  value === undefined || value === null || value === '' || value === 0 || value === false
  || (typeof value === 'object' && !Object.keys(value).length)

function shownText(value: number): string {
  return value === 0 ? '--' : value >= 10_000 ? `${(value / 10_000).toFixed(1)}w` : String(value)
}

/** The same answer from a service that says no more than it must. */
export function thinned(value: unknown, { lacks = [], shown = [], keeps = [] }: Sparse = {}): unknown {
  function thin(value: unknown): unknown {
    if (Array.isArray(value))
      return value.map(thin)
    if (typeof value !== 'object' || !value)
      return value
    return Object.fromEntries(Object.entries(value)
      .filter(([name]) => !lacks.includes(name))
      .map(([name, inner]) => [name, shown.includes(name) && typeof inner === 'number' ? shownText(inner) : thin(inner)] as const)
      .filter(([name, inner]) => keeps.includes(name) || !isEmpty(inner)))
  }
  const thinnedValue = thin(value)
  return isEmpty(thinnedValue) ? null : thinnedValue
}
