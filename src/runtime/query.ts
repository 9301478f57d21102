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

/** "a=1&b=2" → { a: '1', b: '2' }. A name that comes twice keeps its last value. */
export function parseQuery(text: string): Query {
  const query: Query = {}
  for (const pair of text.split('&')) {
    const cut = pair.indexOf('=')
    const name = decodeText(cut < 0 ? pair : pair.slice(0, cut))
    if (name)
      query[name] = cut < 0 ? '' : decodeText(pair.slice(cut + 1))
  }
  return query
}

/** { a: 1, b: undefined, c: 'x&y' } → "a=1&c=x%26y". */
export function buildQuery(values: Record<string, string | number | boolean | undefined>): string {
  return Object.entries(values)
    .filter(([, value]) => value !== undefined)
    .map(([name, value]) => `${encodeURIComponent(name)}=${encodeURIComponent(String(value))}`)
    .join('&')
}

/** An address inside the app, cut into its route (no leading slash) and its query. */
export function parseAddress(address: string): { route: string, fullPath: string, options: Query } {
  const fullPath = `/${address.replace(/^\/+/, '')}`
  const cut = fullPath.indexOf('?')
  return {
    route: fullPath.slice(1, cut < 0 ? undefined : cut),
    fullPath,
    options: cut < 0 ? {} : parseQuery(fullPath.slice(cut + 1)),
  }
}
