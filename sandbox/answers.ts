import type { World } from './world/index'
import type { Person } from './world/people'

/** What an answer is computed from. */
export interface Call {
  world: World
  /** Who asks; on open endpoints also somebody who is not logged in. */
  user: Person
  /** Query and body in one. */
  given: Record<string, unknown>
  /** One given value as text, as number, or as a list; never throws. */
  text: (name: string) => string
  number: (name: string) => number
  list: (name: string) => string[]
  /** The rows of the asked page, by `page` and `paginate` or `page_size`. */
  page: <T>(rows: T[]) => { list: T[], total: number }
}

export type Answer = (call: Call) => unknown
/** A feature's file: "METHOD /path" → what the answer's `data` holds. */
export type Answers = Record<string, Answer>

export class Refusal { constructor(readonly code: number, readonly message: string, readonly data: unknown = null) {} }
export class Plain { constructor(readonly body: unknown) {} }

/** The back end says no: a code, and why. */
export function refuse(code: number, message: string, data?: unknown): never {
  throw new Refusal(code, message, data)
}

/** An answer without the usual envelope. */
export const plain = (body: unknown) => new Plain(body)

const openAnswers = new WeakSet<Answer>()
export const isOpen = (answer: Answer): boolean => openAnswers.has(answer)
/** Needs no login. */
export function open(answer: Answer): Answer {
  openAnswers.add(answer)
  return answer
}

/** "demo-1001-…" is a login of person 1001: it outlives a restart, and a test can write it by itself. */
export const tokenOf = (person: Person): string => `demo-${person.id}-${Math.random().toString(36).slice(2)}`
