import dayjs from 'dayjs'

const REGIONS = new Set([11, 12, 13, 14, 15, 21, 22, 23, 31, 32, 33, 34, 35, 36, 37, 41, 42, 43, 44, 45, 46, 50, 51, 52, 53, 54, 61, 62, 63, 64, 65, 71, 81, 82, 91])
const OLDEST = 150
/** GB 11643-1999: the weight of each digit, and the check character for each remainder of the weighted sum. */
const WEIGHTS = [7, 9, 10, 5, 8, 4, 2, 1, 6, 3, 7, 9, 10, 5, 8, 4, 2]
const CHECKS = '10X98765432'

/** The older numbers of 15 digits leave out the century. */
const birthOf = (number: string) => number.length === 18
  ? number.slice(6, 14)
  : `${number[6] === '0' ? 20 : 19}${number.slice(6, 12)}`

function isBirthday(digits: string): boolean {
  const date = `${digits.slice(0, 4)}-${digits.slice(4, 6)}-${digits.slice(6)}`
  const day = dayjs(date)
  // The date library turns a day that doesn't exist into another one.
  return day.format('YYYY-MM-DD') === date && !day.isAfter(dayjs()) && dayjs().year() - day.year() <= OLDEST
}

function hasRightEnd(number: string): boolean {
  const sum = WEIGHTS.reduce((sum, weight, place) => sum + weight * Number(number[place]), 0)
  return number[17] === CHECKS[sum % CHECKS.length]
}

/** Cleans a typed or pasted identity number; an "x" at the end becomes "X". */
export const limitIdCard = (typed: string): string => typed.normalize('NFKC').toUpperCase().replace(/[^\dX]/g, '').slice(0, 18)

/** Checks the number of a mainland identity card, which has 15 or 18 characters. */
export function isIdCard(number: string): boolean {
  return /^[1-9]\d{14}$|^[1-9]\d{5}[1-9]\d{10}[\dX]$/.test(number)
    && REGIONS.has(Number(number.slice(0, 2)))
    && isBirthday(birthOf(number))
    && (number.length === 15 || hasRightEnd(number))
}
