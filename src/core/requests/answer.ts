/**
 * Readers convert the back end's answers into the types that the app uses.
 *
 * The back end leaves out values that are empty or 0, even whole records. It sometimes sends numbers as texts, also
 * formatted ones; readers accept all of these. A value that the back end doesn't know ("--") becomes NaN, which the
 * formats of `numbers.ts` and `money.ts` write as "--".
 *
 * An unreadable value makes the request fail, so that a broken answer never shows as "0.00". In a list, only its row is
 * lost.
 */
export type Reader<T> = (value: unknown) => T
export type Read<R> = R extends Reader<infer T> ? T : never

export class MalformedAnswer extends Error {}

const isMissing = (value: unknown): value is undefined | null => value === undefined || value === null

/** An amount that the user pays or receives: anything but a plain number fails. */
export const amount: Reader<number> = (value) => {
  const read = isMissing(value) ? 0 : typeof value === 'object' ? Number.NaN : Number(value)
  if (Number.isNaN(read))
    throw new MalformedAnswer(`no number: ${JSON.stringify(value)}`)
  return read
}

/** A formatted number: "1,234.5", "1.2w+", "12%". */
const writtenFigure = /^([+-]?(?:[\d,]*\.\d+|[\d,]*\d))(w|万)?[+%]?$/i
const unknownFigure = /^[-—/]+$/

/** A number for display; also reads formatted ones. */
export const number: Reader<number> = (value) => {
  const written = typeof value === 'string' ? value.trim() : ''
  if (unknownFigure.test(written))
    return Number.NaN
  const [, digits, wan] = writtenFigure.exec(written) ?? []
  // "e4" moves the decimal point exactly: 1.13 * 10000 would be a little less than 11300.
  return digits ? Number(digits.replaceAll(',', '') + (wan ? 'e4' : '')) : amount(value)
}

export const text: Reader<string> = (value) => {
  if (typeof value === 'object' && value)
    throw new MalformedAnswer('no text')
  return isMissing(value) ? '' : String(value)
}

/** An id that is sent back unchanged, as some services treat 1 and "1" as different. */
export const key: Reader<string | number> = value => typeof value === 'number' ? value : text(value)

/** For ids and times, where 0 means none: it becomes an empty text. Use it as `orNone(key)` or `orNone(text)`. */
export const orNone = <T extends string | number>(reader: Reader<T>): Reader<T | ''> => value => Number(value) === 0 ? '' : reader(value)

/** A required text: the answer is useless without it. */
export const neededText: Reader<string> = (value) => {
  const read = text(value)
  if (!read)
    throw new MalformedAnswer('an empty text')
  return read
}

/** Reads true, 1 and "1" as true. */
export const flag: Reader<boolean> = value => value === true || Number(value) === 1

/** Leaves out rows that can't be read. It fails only when no row can be read. */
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
  // An empty record may be missing; some services send an empty list or text instead.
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

/** For answers whose content doesn't matter: the record only has to be there to confirm success. */
export const neededRecord: Reader<object> = (value) => {
  if (typeof value !== 'object' || !value)
    throw new MalformedAnswer('no record')
  return value
}

/** Reads only the fields that were sent, for example to update known data. A missing field in a template string reads "undefined". */
export const patchOf = <S extends Shape>(shape: S): Reader<Partial<Shaped<S>>> => (value) => {
  const given = fields(value)
  return Object.fromEntries(Object.entries(shape)
    .filter(([name]) => !isMissing(given[name]))
    .map(([name, reader]) => [name, reader(given[name])])) as Partial<Shaped<S>>
}
