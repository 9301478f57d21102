import { apiV2Base, apiV3Base, appClientKey, h5PageBaseUrl, imageBaseUrl, ownCookieDomains, webEditionUrl } from '@/settings'

const trackCookieParam = 'track_ck'

/** The host as browsers read it: even "/\\elsewhere.example" has one. Undefined when the address isn't a web address. */
function hostOf(url: string): string | undefined {
  try {
    const { protocol, hostname } = new URL(url, location.href)
    return /^https?:$/.test(protocol) ? hostname : undefined
  }
  catch {
    return undefined
  }
}

/** True for addresses of the app itself or its operator. */
export function isOwnAddress(url: string): boolean {
  const host = hostOf(url)
  return host !== undefined && (host === location.hostname || ownCookieDomains.some(domain => domain && (host.endsWith(domain) || host === domain.slice(1))))
}

/** The host of a page that the operator doesn't run; otherwise empty. */
export const foreignHost = (url: string): string => isOwnAddress(url) ? '' : hostOf(url) ?? ''

const ownHosts = [h5PageBaseUrl, webEditionUrl, imageBaseUrl, apiV2Base, apiV3Base].filter(Boolean).map(hostOf)

/** Only the operator's pages open inside the app; all others open in the phone's browser. */
export const mayStandInside = (url: string): boolean => isOwnAddress(url) || (hostOf(url) !== undefined && ownHosts.includes(hostOf(url)))

/** The operator's own pages learn from the address that the app has opened them. */
export function decorateWebViewUrl(url: string): string {
  if (!url || typeof url !== 'string' || !appClientKey || !isOwnAddress(url))
    return url
  const cut = url.indexOf('#')
  const [address, fragment] = cut < 0 ? [url, ''] : [url.slice(0, cut), url.slice(cut)]
  if (new RegExp(`[?&]${trackCookieParam}=`).test(address))
    return url
  return `${address}${address.includes('?') ? '&' : '?'}${trackCookieParam}=${encodeURIComponent(appClientKey)}${fragment}`
}
