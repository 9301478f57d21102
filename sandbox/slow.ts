import type { Sent } from './takes'
import { shown } from './takes'
import { randomOf } from './world/random'
import { DAY, midnightOf } from './world/time'

/** Days count from today: what a page asks when it opens takes as long tomorrow. */
const sinceToday = (day: string) => String((Date.parse(`${day}T00:00:00+08:00`) - midnightOf(Date.now())) / DAY)

/** How long an answer takes on a real line, in ms: the same for the same request, so that a fault can be brought about again. */
export const delayOf = (seed: string, endpoint: string, sent: Sent): number =>
  randomOf(`${seed} ${endpoint} ${shown(sent).replace(/\d{4}-\d\d-\d\d/g, sinceToday)}`).between(150, 1500)
