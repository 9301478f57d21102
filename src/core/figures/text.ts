/** A mainland mobile number. */
export const isMobilePhone = (text = ''): boolean => /^1[3-9]\d{9}$/.test(text)

/** The digits of a number, also as Chinese keyboards write them: "１２ 3" → "123". */
export const digitsOf = (text: string): string => text.normalize('NFKC').replace(/\D/g, '')

/** "+86 138 0000 0001", as address books write it → "13800000001". */
export const phoneDigits = (text: string): string => digitsOf(text).replace(/^(?:00)?86(?=1)/, '')

/**
 * A number as Chinese keyboards and clipboards write it: "１，２３４。５" → "1234.5". A comma is the decimal point only where
 * one or two digits end the number, as in a pasted "100,50". Any other separates thousands, also one that was just typed.
 */
export const plainDecimal = (text: string): string =>
  text.normalize('NFKC').replace(/。/g, '.').replace(/,(?!\d{1,2}(?![\d,.]))/g, '').replace(/,/g, '.')

/** A bound that was typed with its unit: "¥ 12。5" → "12.5", "20%" → "20". */
export const typedBound = (text = ''): string => plainDecimal(text).replace(/[¥元%\s]/g, '')

/** As `maxlength` cuts a text that is typed, which leaves no half of an emoji. */
export const cutText = (text: string, longest: number): string => text.slice(0, longest).replace(/[\uD800-\uDBFF]$/, '')

/** A name that has room for so many characters. */
export const shorten = (name: string, longest: number): string => name.length > longest ? `${cutText(name, longest)}...` : name

/** "photo.of.me.jpg" → "jpg"; empty without a dot in the name itself. */
export const getFileExtension = (name: string): string => /\.([^./\\]*)$/.exec(name)?.[1] ?? ''

/** A name for something new: "uuid-1766448000000-417". */
export const makeUniqueId = (prefix = 'uuid'): string =>
  `${prefix}-${Date.now()}-${100 + Math.floor(Math.random() * 900)}`

/** 32 hexadecimal digits that nobody guesses. */
export const randomId = (): string =>
  Array.from(crypto.getRandomValues(new Uint8Array(16)), byte => byte.toString(16).padStart(2, '0')).join('')

/** Names a file that the operator stores: who knows the address of an identity card's photo can open it. */
export const secretName = (prefix: string): string => `${prefix}-${randomId()}`

const FIRST_HANZI = 0x4E00
const LAST_HANZI = 0x9FA5

/** For names that are kept secret. */
export const randomHanzi = (): string =>
  String.fromCodePoint(FIRST_HANZI + Math.floor(Math.random() * (LAST_HANZI - FIRST_HANZI + 1)))
