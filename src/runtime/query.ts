import type { Query } from './types'

/** Decodes once; what is no valid escape (a lone "%") stays as it is. */
export function decodeText(text: string): string {
  return text.replace(/(?:%[0-9a-f]{2})+/gi, (escapes) => {
    try {
      return decodeURIComponent(escapes)
    }
    catch {
      return escapes
    }
  })
}

interface QueryRules {
  /** Of a name that comes twice. */
  keep?: 'first' | 'last'
  /** A value ends at a second "=". */
  cutAtSecondEquals?: boolean
}

/** "a=1&b=2" → { a: '1', b: '2' }. */
export function parseQuery(text: string, { keep = 'last', cutAtSecondEquals = false }: QueryRules = {}): Query {
  const query: Query = {}
  for (const pair of text.split('&')) {
    const [rawName = '', ...rest] = pair.split('=')
    const name = decodeText(rawName)
    if (name && !(keep === 'first' && name in query))
      query[name] = decodeText(cutAtSecondEquals ? rest[0] ?? '' : rest.join('='))
  }
  return query
}

/** What stands between the first "?" of an address and a second one. */
export const queryText = (address: string): string => address.split('?')[1] ?? ''

/** { a: 1, b: undefined, c: 'x&y' } → "a=1&c=x%26y". */
export function buildQuery(values: Record<string, string | number | boolean | undefined>): string {
  return Object.entries(values)
    .filter(([, value]) => value !== undefined)
    .map(([name, value]) => `${encodeURIComponent(name)}=${encodeURIComponent(String(value))}`)
    .join('&')
}

/** An address inside the app, cut into its route (no leading slash) and its query. Blanks around it were copied along. */
export function parseAddress(address: string): { route: string, fullPath: string, options: Query } {
  const fullPath = `/${address.trim().replace(/^\/+/, '')}`
  const cut = fullPath.indexOf('?')
  return {
    route: fullPath.slice(1, cut < 0 ? undefined : cut),
    fullPath,
    options: cut < 0 ? {} : parseQuery(fullPath.slice(cut + 1)),
  }
}
