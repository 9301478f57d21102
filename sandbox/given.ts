import { daysBetween } from './world/time'

/** The parameters of a request, from its query and body. Reading never throws, whatever was sent. */
export interface Given {
  /** Also true for an empty text. */
  has: (name: string) => boolean
  text: (name: string) => string
  /** 0 if it isn't a number. */
  number: (name: string) => number
  /** Reads a list, or a text with commas. */
  list: (name: string) => string[]
  /** Reads a list of records; a single record counts as a list of one. */
  records: (name: string) => Given[]
  /** An uploaded file. */
  file: (name: string) => File | undefined
  /** Returns a filter for times between the days in these two parameters. */
  days: (first?: string, last?: string) => (time: number) => boolean
  /** The rows of the requested page, by number or cursor, with the total and the next cursor. */
  page: <T>(rows: T[]) => { list: T[], total: number, has_more: boolean, next_cursor: string }
}

const isRecord = (value: unknown): value is Record<string, unknown> => typeof value === 'object' && value !== null

export function givenOf(values: Record<string, unknown>): Given {
  const text = (name: string) => isRecord(values[name]) ? '' : String(values[name] ?? '')
  const number = (name: string) => Number.isFinite(Number(text(name))) ? Number(text(name)) : 0
  const listOf = (value: unknown): unknown[] => Array.isArray(value) ? value : isRecord(value) ? [value] : []

  return {
    has: name => values[name] !== undefined,
    text,
    number,
    list: name => Array.isArray(values[name]) ? values[name].map(String) : text(name).split(',').filter(Boolean),
    records: name => listOf(values[name]).filter(isRecord).map(givenOf),
    file: name => values[name] instanceof File ? values[name] : undefined,
    days: (first = 'start_date', last = 'end_date') => daysBetween(text(first), text(last)),
    page(rows) {
      const size = Math.max(Math.floor(number('paginate') || number('page_size') || number('pageSize') || number('pagesize') || number('limit')), 0) || 20
      const start = Math.max(Math.floor(text('cursor') ? number('cursor') : (number('page') - 1) * size), 0)
      const end = start + size
      const has_more = end < rows.length
      return { list: rows.slice(start, end), total: rows.length, has_more, next_cursor: has_more ? String(end) : '' }
    },
  }
}
