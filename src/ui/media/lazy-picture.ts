const WEBP = '?x-oss-process=image/format,webp'

/** The picture server can convert pictures whose address has no query yet. A converted GIF would lose its animation. */
const isFinal = (text: string) => /\?|\.gif|^(?:data|blob):/.test(text)

export const webpUrl = (address: string): string => address && !isFinal(address) ? address + WEBP : address

/** Does the same for each `url(…)` of a style. If one of them can't be converted, the whole style stays unchanged. */
export const webpStyle = (style: string): string =>
  isFinal(style) ? style : style.replace(/url\((['"]?)([^'")]+)\1\)/g, (_, quote: string, address: string) => `url(${quote}${webpUrl(address)}${quote})`)
