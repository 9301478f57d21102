import { appClientKey, ownCookieDomains } from '@/settings'

const trackCookieParam = 'track_ck'
const SCHEME = /^[a-z][a-z0-9+.-]*:/i
const AUTHORITY = /^(?:[a-z][a-z0-9+.-]*:)?\/\/([^/?#]*)/i

/** Of the app or its operator; other paths within the app count too. */
export function isOwnAddress(url: string): boolean {
  const authority = AUTHORITY.exec(url)?.[1]
  if (authority === undefined)
    return !SCHEME.test(url)
  const host = authority.slice(authority.lastIndexOf('@') + 1).split(':')[0]!.toLowerCase()
  return ownCookieDomains.some(domain => domain && (host.endsWith(domain) || host === domain.slice(1)))
}

/** Tells the operator's own pages which client opened them. */
export function decorateWebViewUrl(url: string): string {
  if (!url || typeof url !== 'string' || !appClientKey || !isOwnAddress(url))
    return url
  const cut = url.indexOf('#')
  const [address, fragment] = cut < 0 ? [url, ''] : [url.slice(0, cut), url.slice(cut)]
  if (new RegExp(`[?&]${trackCookieParam}=`).test(address))
    return url
  return `${address}${address.includes('?') ? '&' : '?'}${trackCookieParam}=${encodeURIComponent(appClientKey)}${fragment}`
}
