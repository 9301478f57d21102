import type { Query } from './types'

/** Decodes once; an invalid escape, such as a single "%", stays unchanged. */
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
  /** Which value to keep when a name comes twice. */
  keep?: 'first' | 'last'
  /** True: a value ends at a second "=". */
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

/** The part of an address after the first "?", up to a second one. */
export const queryText = (address: string): string => address.split('?')[1] ?? ''

/** { a: 1, b: undefined, c: 'x&y' } → "a=1&c=x%26y". */
export function buildQuery(values: Record<string, string | number | boolean | undefined>): string {
  return Object.entries(values)
    .filter(([, value]) => value !== undefined)
    .map(([name, value]) => `${encodeURIComponent(name)}=${encodeURIComponent(String(value))}`)
    .join('&')
}

/**
 * Splits an address inside the app into its route, without a leading slash, and its query. Copied addresses may have
 * spaces around them.
 */
export function parseAddress(address: string): { route: string, fullPath: string, options: Query } {
  const fullPath = `/${address.trim().replace(/^\/+/, '')}`
  const cut = fullPath.indexOf('?')
  return {
    route: fullPath.slice(1, cut < 0 ? undefined : cut),
    fullPath,
    options: cut < 0 ? {} : parseQuery(fullPath.slice(cut + 1)),
  }
}
