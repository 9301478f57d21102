/** Pictures and pages always come over https; an address without a scheme gets it. */
export function toHttpsUrl(address: string | undefined): string {
  const given = (address ?? '').trim()
  if (!given || given.startsWith('https://'))
    return given
  if (given.startsWith('http://'))
    return given.replace('http://', 'https://')
  return given.includes('://') ? given : `https://${given}`
}

/** As `toHttpsUrl`, but addresses of the app's own pictures stay unchanged. */
export const pictureUrl = (address: string): string =>
  /^(?:\/(?!\/)|data:|blob:)/.test(address) || address.startsWith(`${location.origin}/`) ? address : toHttpsUrl(address.replace(/^\/\//, ''))

/** The absolute address, for use outside the app. */
export const wholeAddress = (address: string): string => new URL(address, location.href).href

/** As a CSS background; "none" for an address that can't be read. Escaped characters aren't escaped again. */
export function backgroundOf(address: string): string {
  try {
    return `url(${JSON.stringify(wholeAddress(pictureUrl(address)))})`
  }
  catch {
    return 'none'
  }
}
