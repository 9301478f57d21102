/**
 * Readers bring what the back end sends into the types that the app works with.
 * The back end leaves out what is empty or 0, be it a figure or a whole record, and sends figures as texts here and
 * there, also as it would show them: all that is read. What it doesn't know itself ("--") is NaN, which the formats of
 * `numbers.ts` and `money.ts` write as "--".
 * What can't be read makes the request fail, so that a broken answer never shows as "0.00"; in a list, only its row is lost.
 */
export type Reader<T> = (value: unknown) => T
export type Read<R> = R extends Reader<infer T> ? T : never

export class MalformedAnswer extends Error {}

const isMissing = (value: unknown): value is undefined | null => value === undefined || value === null

/** What somebody pays or is paid: anything but a plain number fails. */
export const amount: Reader<number> = (value) => {
  const read = isMissing(value) ? 0 : typeof value === 'object' ? Number.NaN : Number(value)
  if (Number.isNaN(read))
    throw new MalformedAnswer(`no number: ${JSON.stringify(value)}`)
  return read
}

/** "1,234.5", "1.2w+", "12%". */
const writtenFigure = /^([+-]?(?:[\d,]*\.\d+|[\d,]*\d))(w|万)?[+%]?$/i
const unknownFigure = /^[-—/]+$/

/** A figure that is shown. */
export const number: Reader<number> = (value) => {
  const written = typeof value === 'string' ? value.trim() : ''
  if (unknownFigure.test(written))
    return Number.NaN
  const [, digits, wan] = writtenFigure.exec(written) ?? []
  // "e4" moves the point: 1.13 * 10000 is a little less than 11300.
  return digits ? Number(digits.replaceAll(',', '') + (wan ? 'e4' : '')) : amount(value)
}

export const text: Reader<string> = (value) => {
  if (typeof value === 'object' && value)
    throw new MalformedAnswer('no text')
  return isMissing(value) ? '' : String(value)
}

/** What goes back to the back end as it came: some services tell 1 and "1" apart. */
export const key: Reader<string | number> = value => typeof value === 'number' ? value : text(value)

/** Where 0 stands for none, as with ids and times: then it is empty. `orNone(key)`, `orNone(text)`. */
export const orNone = <T extends string | number>(reader: Reader<T>): Reader<T | ''> => value => Number(value) === 0 ? '' : reader(value)

/** A text without which the answer is worth nothing. */
export const neededText: Reader<string> = (value) => {
  const read = text(value)
  if (!read)
    throw new MalformedAnswer('an empty text')
  return read
}

/** true, 1 and "1" count as yes. */
export const flag: Reader<boolean> = value => value === true || Number(value) === 1

/** A row that can't be read leaves the others in the list; when none can be, the list is broken. */
export const listOf = <T>(item: Reader<T>): Reader<T[]> => (value) => {
  if (isMissing(value) || value === '')
    return []
  if (!Array.isArray(value))
    throw new MalformedAnswer('no list')
  const rows: T[] = []
  let failure: unknown
  for (const row of value) {
    try {
      rows.push(item(row))
    }
    catch (reason) {
      failure = reason
    }
  }
  if (failure && !rows.length)
    throw failure
  return rows
}

/** Undefined when the back end left it out. */
export const optional = <T>(reader: Reader<T>): Reader<T | undefined> => value => isMissing(value) ? undefined : reader(value)

type Shape = Record<string, Reader<unknown>>
type Shaped<S extends Shape> = { [Name in keyof S]: Read<S[Name]> }

export function fields(value: unknown): Record<string, unknown> {
  // Left out while it holds nothing; from some services an empty list or text.
  if (isMissing(value) || value === '' || (Array.isArray(value) && !value.length))
    return {}
  if (typeof value !== 'object' || !value || Array.isArray(value))
    throw new MalformedAnswer('no record')
  return value as Record<string, unknown>
}

export const record = <S extends Shape>(shape: S): Reader<Shaped<S>> => (value) => {
  const given = fields(value)
  return Object.fromEntries(Object.entries(shape).map(([name, reader]) => [name, reader(given[name])])) as Shaped<S>
}

/** The record itself, whatever it holds, where only its being there says that something was done. */
export const neededRecord: Reader<object> = (value) => {
  if (typeof value !== 'object' || !value)
    throw new MalformedAnswer('no record')
  return value
}

/** Only the fields that were sent: to lay over what is already known. */
export const patchOf = <S extends Shape>(shape: S): Reader<Partial<Shaped<S>>> => (value) => {
  const given = fields(value)
  return Object.fromEntries(Object.entries(shape)
    .filter(([name]) => !isMissing(given[name]))
    .map(([name, reader]) => [name, reader(given[name])])) as Partial<Shaped<S>>
}
