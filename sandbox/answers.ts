import type { Given } from './given'
import type { Sparse } from './sparse'
import type { Shape } from './takes'
import type { Person } from './world/people'
import type { World } from './world/world'

/** A request, as an answer function gets it. */
export interface Call extends Given {
  world: World
  /** The user who sent the request. */
  user: Person
  /** Returns a header of the request, or an empty text. */
  header: (name: string) => string
}
type OpenCall = Omit<Call, 'user'> & { user?: Person }

export type Answer = (call: Call) => unknown
export type Endpoint = `${'GET' | 'POST' | 'PUT' | 'DELETE'} /${string}`
/** The endpoints of a feature. An answer function returns the answer's `data`, or a `Response`, which is sent unchanged. */
export type Answers = Record<Endpoint, Answer>
/** An endpoint and its parameters: the query for GET, else the JSON body, written as a text if a number has more than 53 bits. */
export type Taken = [Endpoint, object | string]

export class Refusal { constructor(readonly code: number, readonly message: string, readonly data: unknown) {} }

/** Refuses the request with a code and a reason. */
export function refuse(code: number, message: string, data: unknown = null): never {
  throw new Refusal(code, message, data)
}

/** The properties of an endpoint beside its answer. */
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

/** Declares the parameters of an endpoint. A request with any others is refused, and fails the test that sent it. */
export const takes = (shape: Shape, answer: Answer): Answer => withFacts(answer, { takes: shape })

/** Declares how the sparse mode changes the answer, in addition to leaving out all empty values. */
export const sparse = (how: Sparse, answer: Answer): Answer => withFacts(answer, { sparse: how })
