/**
 * Readers bring what the back end sends into the types that the app works with.
 * The back end leaves out what is empty or 0, and sends numbers as texts here and there: both are read.
 * What can't be read makes the request fail, so that a broken answer never shows as "0.00".
 */
export type Reader<T> = (value: unknown) => T
export type Read<R> = R extends Reader<infer T> ? T : never

export class MalformedAnswer extends Error {}

const isMissing = (value: unknown): value is undefined | null => value === undefined || value === null

export const number: Reader<number> = (value) => {
  const read = isMissing(value) ? 0 : typeof value === 'object' ? Number.NaN : Number(value)
  if (Number.isNaN(read))
    throw new MalformedAnswer(`no number: ${JSON.stringify(value)}`)
  return read
}

export const text: Reader<string> = (value) => {
  if (typeof value === 'object' && value)
    throw new MalformedAnswer('no text')
  return isMissing(value) ? '' : String(value)
}

/** What goes back to the back end as it came: some services tell 1 and "1" apart. */
export const key: Reader<string | number> = value => typeof value === 'number' ? value : text(value)

/** A text without which the answer is worth nothing. */
export const neededText: Reader<string> = (value) => {
  const read = text(value)
  if (!read)
    throw new MalformedAnswer('an empty text')
  return read
}

/** true, 1 and "1" count as yes. */
export const flag: Reader<boolean> = value => value === true || Number(value) === 1

export const listOf = <T>(item: Reader<T>): Reader<T[]> => (value) => {
  if (isMissing(value))
    return []
  if (!Array.isArray(value))
    throw new MalformedAnswer('no list')
  return value.map(item)
}

/** Undefined when the back end left it out. */
export const optional = <T>(reader: Reader<T>): Reader<T | undefined> => value => isMissing(value) ? undefined : reader(value)

/** A record that the back end leaves out as a whole while it holds nothing. */
export const part = <T>(reader: Reader<T>): Reader<T> => value => reader(value ?? {})

type Shape = Record<string, Reader<unknown>>
type Shaped<S extends Shape> = { [Name in keyof S]: Read<S[Name]> }

export function fields(value: unknown): Record<string, unknown> {
  // An empty record comes as an empty list from some services.
  if (Array.isArray(value) && !value.length)
    return {}
  if (typeof value !== 'object' || !value || Array.isArray(value))
    throw new MalformedAnswer('no record')
  return value as Record<string, unknown>
}

export const record = <S extends Shape>(shape: S): Reader<Shaped<S>> => (value) => {
  const given = fields(value)
  return Object.fromEntries(Object.entries(shape).map(([name, reader]) => [name, reader(given[name])])) as Shaped<S>
}

/** Only the fields that were sent: to lay over what is already known. */
export const patchOf = <S extends Shape>(shape: S): Reader<Partial<Shaped<S>>> => (value) => {
  const given = fields(value)
  return Object.fromEntries(Object.entries(shape)
    .filter(([name]) => !isMissing(given[name]))
    .map(([name, reader]) => [name, reader(given[name])])) as Partial<Shaped<S>>
}
