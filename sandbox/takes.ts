/** Response header: what is wrong with the request's parameters. */
export const MISFIT = 'x-sandbox-misfit'
/** Request header: only check the parameters, without any effect. */
export const CHECK_ONLY = 'x-sandbox-check-only'

/** Says what is wrong with a value, or returns undefined. `spelled`: the value comes from a query or a form, where everything is text. */
type Kind = (value: unknown, spelled: boolean) => string | undefined
/** A kind of value, a fixed value, a list of allowed forms, or a record. */
export type Form = Kind | string | number | boolean | readonly Form[] | Shape
/** A name that ends in "?" may be left out. */
export interface Shape { [name: string]: Form }

/** As JSON, with long numbers. */
export const shown = (value: unknown): string => JSON.stringify(value, (_name, part: unknown) => typeof part === 'bigint' ? `${part}n` : part)
const kind = (what: string, fits: (value: unknown, spelled: boolean) => boolean): Kind =>
  (value, spelled) => fits(value, spelled) ? undefined : ` is ${shown(value)}, not ${what}`

/** Texts like "undefined" come from a mistake: a missing value or an object was converted to a text. */
const isSlip = (value: unknown) => /^(?:undefined|null|NaN|.*\[object \w+\].*)$/.test(String(value))
const isText = (value: unknown): value is string => typeof value === 'string' && !isSlip(value)
const isId = (value: unknown) => typeof value === 'number' ? Number.isSafeInteger(value) && value !== 0 : isText(value) && !/^(?:0?|\d\.?\d*e\+\d+)$/.test(value)
const isAmount = (value: unknown) => typeof value === 'string' && /^-?\d+(?:\.\d+)?$/.test(value)

export const anything: Kind = () => undefined
export const text = kind('a text', isText)
/** Texts that users write, like searches and posts; "null" is allowed here. */
export const words = kind('words', value => typeof value === 'string' && !/\[object \w+\]/.test(value))
/** A whole number: in JSON a number, not its text. */
export const int = kind('a whole number', (value, spelled) => spelled ? isAmount(value) && Number.isInteger(Number(value)) : Number.isSafeInteger(value))
/** A whole number of up to 64 bits, not a text. A number that was converted to a float has lost its last digits and is refused. */
export const int64 = kind('a whole number with all its digits', (value, spelled) =>
  spelled ? isAmount(value) && Number.isInteger(Number(value)) : Number.isSafeInteger(value) || (typeof value === 'bigint' && String(value) !== String(Number(value))))
export const num = kind('a number', (value, spelled) => spelled ? isAmount(value) : typeof value === 'number')
export const flag = kind('true or false', (value, spelled) => spelled ? value === 'true' || value === 'false' : typeof value === 'boolean')
/** An id as the app received it, a number or a text. A long id must be a text, as a number would lose digits. */
export const id = kind('a whole id', isId)
/** 0 and the empty text mean "none". */
export const idOrNone = kind('a whole id or none', value => value === 0 || value === '0' || value === '' || isId(value))
export const day = kind('a day like 2026-01-31', value => isText(value) && /^\d{4}-\d\d-\d\d$/.test(value))
export const moment = kind('a time like 2026-01-31 08:00:00', value => isText(value) && /^\d{4}-\d\d-\d\d \d\d:\d\d:\d\d$/.test(value))
export const file = kind('a file', value => value instanceof File)

function parsed(value: unknown): unknown {
  try {
    return JSON.parse(String(value))
  }
  catch {
    return value
  }
}

const inside = (place: string, flaw: string | undefined) => flaw && place + flaw

/** In a query a list is sent as JSON, or by repeating the name. */
export const listOf = (item: Form): Kind => (value, spelled) => {
  const isRepeated = Array.isArray(value)
  const list = spelled && !isRepeated ? parsed(value) : value
  if (!Array.isArray(list))
    return ` is ${shown(value)}, not a list`
  return list.map((one, place) => inside(`[${place}]`, flawOf(item, one, spelled && isRepeated))).find(Boolean)
}

/** A text with commas between its parts. */
export const commaList = (item: Form): Kind => value =>
  isText(value) ? value.split(',').map(part => flawOf(item, part, true)).find(Boolean) : ` is ${shown(value)}, not a text with commas`

function flawOf(form: Form, value: unknown, spelled: boolean): string | undefined {
  if (typeof form === 'function')
    return form(value, spelled)
  if (Array.isArray(form)) {
    const flaws = (form as readonly Form[]).map(choice => flawOf(choice, value, spelled))
    return flaws.includes(undefined) ? undefined : ` is ${shown(value)}, none of ${flaws.length} choices:${flaws.join(',')}`
  }
  if (typeof form !== 'object')
    return value === (spelled ? String(form) : form) ? undefined : ` is ${shown(value)}, not ${JSON.stringify(form)}`
  const record = spelled ? parsed(value) : value
  if (typeof record !== 'object' || !record || Array.isArray(record))
    return ` is ${shown(value)}, not a record`
  return inside('.', misfitOf(form as Shape, { body: record as Record<string, unknown> }))
}

export interface Sent { query?: Record<string, unknown>, form?: Record<string, unknown>, body?: Record<string, unknown> }

/** The first wrong parameter of a request, with the reason; undefined if all are right. */
export function misfitOf(shape: Shape, { query = {}, form = {}, body = {} }: Sent): string | undefined {
  const spelled = { ...query, ...form }
  const forms = new Map(Object.entries(shape).map(([name, form]) => [name.replace('?', ''), { form, mayLack: name.endsWith('?') }]))
  for (const [name, { form, mayLack }] of forms) {
    const isSpelled = !(name in body)
    const value = isSpelled ? spelled[name] : body[name]
    const isMissing = value === undefined || value === null
    const flaw = isMissing ? mayLack ? undefined : ' is missing' : flawOf(form, value, isSpelled)
    if (flaw)
      return name + flaw
  }
  const unknown = Object.keys({ ...spelled, ...body }).find(name => !forms.has(name))
  return unknown && `${unknown} is unknown here`
}
