import type { Sent } from './takes'
import { shown } from './takes'
import { randomOf } from './world/random'
import { DAY, midnightOf } from './world/time'

/** Dates are replaced by their distance from today, so that the same request takes as long tomorrow. */
const sinceToday = (day: string) => String((Date.parse(`${day}T00:00:00+08:00`) - midnightOf(Date.now())) / DAY)

/** The delay of an answer on a real network, in ms. The same request always has the same delay, so that faults can be reproduced. */
export const delayOf = (seed: string, endpoint: string, sent: Sent): number =>
  randomOf(`${seed} ${endpoint} ${shown(sent).replace(/\d{4}-\d\d-\d\d/g, sinceToday)}`).between(150, 1500)
