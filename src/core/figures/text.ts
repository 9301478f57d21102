/** A mainland mobile number. */
export const isMobilePhone = (text = ''): boolean => /^1[3-9]\d{9}$/.test(text)

/** The digits of a number. Also reads the wide digits of Chinese keyboards: "１２ 3" → "123". */
export const digitsOf = (text: string): string => text.normalize('NFKC').replace(/\D/g, '')

/** Address books write "+86 138 0000 0001"; the result is "13800000001". */
export const phoneDigits = (text: string): string => digitsOf(text).replace(/^(?:00)?86(?=1)/, '')

/**
 * Reads a number as Chinese keyboards and clipboards write it: "１，２３４。５" → "1234.5". A comma is a decimal point only
 * before the last one or two digits, as in a pasted "100,50". Any other comma separates thousands.
 */
export const plainDecimal = (text: string): string =>
  text.normalize('NFKC').replace(/。/g, '.').replace(/,(?!\d{1,2}(?![\d,.]))/g, '').replace(/,/g, '.')

/** The user may type a limit with its unit: "¥ 12。5" → "12.5", "20%" → "20". */
export const typedBound = (text = ''): string => plainDecimal(text).replace(/[¥元%\s]/g, '')

/** Cuts a text as `maxlength` does while typing: an emoji is never cut in half. */
export const cutText = (text: string, longest: number): string => text.slice(0, longest).replace(/[\uD800-\uDBFF]$/, '')

/** Cuts a name that is longer than this. */
export const shorten = (name: string, longest: number): string => name.length > longest ? `${cutText(name, longest)}...` : name

/** "photo.of.me.jpg" → "jpg"; empty when the file name has no dot. */
export const getFileExtension = (name: string): string => /\.([^./\\]*)$/.exec(name)?.[1] ?? ''

/** A unique name: "uuid-1766448000000-417". */
export const makeUniqueId = (prefix = 'uuid'): string =>
  `${prefix}-${Date.now()}-${100 + Math.floor(Math.random() * 900)}`

/** 32 hexadecimal digits that can't be guessed. */
export const randomId = (): string =>
  Array.from(crypto.getRandomValues(new Uint8Array(16)), byte => byte.toString(16).padStart(2, '0')).join('')

/** A file name that can't be guessed: anyone who knows the address of a stored photo, such as an identity card, can open it. */
export const secretName = (prefix: string): string => `${prefix}-${randomId()}`

const FIRST_HANZI = 0x4E00
const LAST_HANZI = 0x9FA5

/** A random Chinese character, for names that are kept secret. */
export const randomHanzi = (): string =>
  String.fromCodePoint(FIRST_HANZI + Math.floor(Math.random() * (LAST_HANZI - FIRST_HANZI + 1)))
