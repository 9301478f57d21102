const WEBP = '?x-oss-process=image/format,webp'

/** The picture store makes the smaller form of what has no query yet; moving pictures would lose their movement. */
const isFinal = (text: string) => /\?|\.gif|^(?:data|blob):/.test(text)

export const webpUrl = (address: string): string => address && !isFinal(address) ? address + WEBP : address

/** The same for each `url(…)` of a style; one that is final leaves the whole as it is. */
export const webpStyle = (style: string): string =>
  isFinal(style) ? style : style.replace(/url\((['"]?)([^'")]+)\1\)/g, (_, quote: string, address: string) => `url(${quote}${webpUrl(address)}${quote})`)
