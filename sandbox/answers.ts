import type { Given } from './given'
import type { Sparse } from './sparse'
import type { Shape } from './takes'
import type { Person } from './world/people'
import type { World } from './world/world'

/** What an answer is computed from. */
export interface Call extends Given {
  world: World
  /** The user who asks. */
  user: Person
  /** One of the request's headers; empty without it. */
  header: (name: string) => string
}
type OpenCall = Omit<Call, 'user'> & { user?: Person }

export type Answer = (call: Call) => unknown
export type Endpoint = `${'GET' | 'POST' | 'PUT' | 'DELETE'} /${string}`
/** A feature's file: endpoint → what the answer's `data` holds. A `Response` goes out as it is. */
export type Answers = Record<Endpoint, Answer>
/** An endpoint and what it is asked with: in its address for GET, else as its JSON, or as that JSON's text where a number has more than 53 bits. */
export type Taken = [Endpoint, object | string]

export class Refusal { constructor(readonly code: number, readonly message: string, readonly data: unknown) {} }

/** The back end says no: a code, and why. */
export function refuse(code: number, message: string, data: unknown = null): never {
  throw new Refusal(code, message, data)
}

/** What is said beside an answer. */
interface Facts {
  /** Needs no login. */
  isOpen?: boolean
  takes?: Shape
  sparse?: Sparse
}
const facts = new WeakMap<Answer, Facts>()
export const factsOf = (answer: Answer): Facts => facts.get(answer) ?? {}

function withFacts(answer: Answer, more: Facts): Answer {
  const told: Answer = call => answer(call)
  facts.set(told, { ...factsOf(answer), ...more })
  return told
}

/** Needs no login. */
export const open = (answer: (call: OpenCall) => unknown): Answer => withFacts(answer, { isOpen: true })

/** What the back end takes: a request with anything else is refused, and fails the test that sent it. */
export const takes = (shape: Shape, answer: Answer): Answer => withFacts(answer, { takes: shape })

/** What the sparse mood makes of the answer, beyond leaving out all that is empty. */
export const sparse = (how: Sparse, answer: Answer): Answer => withFacts(answer, { sparse: how })
