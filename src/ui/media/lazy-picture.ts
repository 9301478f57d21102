const WEBP = '?x-oss-process=image/format,webp'

/** The picture server can convert pictures whose address has no query yet. A converted GIF would lose its animation. */
export const webpUrl = (address: string): string => !address || /\?|\.gif|^(?:data|blob):/.test(address) ? address : address + WEBP
