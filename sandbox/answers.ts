import type { Given } from './given'
import type { Person } from './world/people'
import type { World } from './world/world'

/** What an answer is computed from. */
export interface Call extends Given {
  world: World
  /** Who asks. */
  user: Person
  /** One of the request's headers; empty without it. */
  header: (name: string) => string
}
type OpenCall = Omit<Call, 'user'> & { user?: Person }

export type Answer = (call: Call) => unknown
export type Endpoint = `${'GET' | 'POST' | 'PUT' | 'DELETE'} /${string}`
/** A feature's file: endpoint → what the answer's `data` holds. A `Response` goes out as it is. */
export type Answers = Record<Endpoint, Answer>

export class Refusal { constructor(readonly code: number, readonly message: string, readonly data: unknown) {} }

/** The back end says no: a code, and why. */
export function refuse(code: number, message: string, data: unknown = null): never {
  throw new Refusal(code, message, data)
}

const openAnswers = new WeakSet<Answer>()
export const isOpen = (answer: Answer): boolean => openAnswers.has(answer)
/** Needs no login. */
export function open(answer: (call: OpenCall) => unknown): Answer {
  openAnswers.add(answer)
  return answer
}
