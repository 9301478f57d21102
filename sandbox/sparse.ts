/** Names of fields, at any depth of the answer. */
export interface Sparse {
  /** Records and lists that the back end may leave out even if they aren't empty. */
  lacks?: string[]
  /** Figures that are sent as formatted texts: 12800 as "1.3w", and 0 as "--". */
  shown?: string[]
  /** Sent even when they are empty. */
  keeps?: string[]
}

const isEmpty = (value: unknown) =>
  value === undefined || value === null || value === '' || value === 0 || value === false
  || (typeof value === 'object' && !Object.keys(value).length)

function shownText(value: number): string {
  return value === 0 ? '--' : value >= 10_000 ? `${(value / 10_000).toFixed(1)}w` : String(value)
}

/** The same answer with as few fields as the back end may send. */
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
