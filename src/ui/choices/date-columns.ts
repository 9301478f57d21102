/** The first and the last day that can be chosen, in ms. */
export interface DateBounds { minDate?: number, maxDate: number }
/** The month counts from 1. */
export interface PickedDate { year: number, month: number, day: number }

const FIRST_YEAR = 2015

const range = (from: number, to: number) => Array.from({ length: Math.max(to - from + 1, 0) }, (_, index) => from + index)

export function partsOf(time: number): PickedDate {
  const date = new Date(time)
  return { year: date.getFullYear(), month: date.getMonth() + 1, day: date.getDate() }
}

/** The options of the wheels, for the year and month chosen so far. */
export function dateColumns({ year, month }: Pick<PickedDate, 'year' | 'month'>, { minDate, maxDate }: DateBounds) {
  const min = minDate ? partsOf(minDate) : { year: FIRST_YEAR, month: 1, day: 1 }
  const max = partsOf(maxDate)
  const isFirst = year === min.year
  const isLast = year === max.year
  return {
    years: range(min.year, max.year),
    months: range(isFirst ? min.month : 1, isLast ? max.month : 12),
    days: range(
      isFirst && month === min.month ? min.day : 1,
      isLast && month === max.month ? max.day : new Date(year, month, 0).getDate(),
    ),
  }
}

const held = (column: number[], wanted: number | undefined) => column.find(entry => entry === wanted) ?? column[0] ?? 1

/** The wheels' first positions. A value outside the bounds is replaced by the column's first option. */
export function presetDate(value: number | undefined, bounds: DateBounds): PickedDate {
  const wanted = value ? partsOf(value) : undefined
  const year = held(dateColumns({ year: 0, month: 0 }, bounds).years, wanted?.year)
  const month = held(dateColumns({ year, month: 0 }, bounds).months, wanted?.month)
  return { year, month, day: held(dateColumns({ year, month }, bounds).days, wanted?.day) }
}

/** After a turn: another year starts with its first month, and the day stays within its month. */
export function turnedDate(from: PickedDate, to: PickedDate, bounds: DateBounds): PickedDate {
  const { year } = to
  const month = year === from.year ? to.month : held(dateColumns({ year, month: 0 }, bounds).months, undefined)
  const { days } = dateColumns({ year, month }, bounds)
  return { year, month, day: Math.min(Math.max(to.day, days[0] ?? 1), days.at(-1) ?? 1) }
}
