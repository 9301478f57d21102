/** The back end said no in an answer that HTTP itself calls a success. `data` is that answer. */
export class Refused extends Error {
  override name = 'Refused'

  constructor(readonly data: { code?: number, http?: number, data?: unknown }) {
    super(`${data.http}: ${data.code}`)
  }
}

/** What the older APIs call a success. */
export const ACCEPTED = 1000

/**
 * Whether an older API did what was asked. A refusal is an answer like any other there: `requestLegacy` always hands it over,
 * and so does `requestV2` where the caller tells of failures itself. Who only wants the data asks with `askV2`.
 */
export const isAccepted = (answer: { code: number } | undefined): boolean => answer?.code === ACCEPTED

const textFields = ['msg', 'showMsg', 'message']

/** All that the back end says of a request that it refused, in the answer itself or in its data. */
function reasonsOf(failure: unknown): string[] {
  // Any other error's message is for developers.
  const answer = failure instanceof Refused ? failure.data : failure
  if (!answer || answer instanceof Error)
    return []
  const places = [answer, (answer as { data?: unknown }).data] as (Record<string, unknown> | null | undefined)[]
  return places
    .flatMap(place => textFields.map(name => place?.[name]))
    .filter((text): text is string => typeof text === 'string' && text.trim() !== '')
    .map(text => text.trim())
}

/** Why the back end refused, as it says so: often in words for developers. Empty when it gives no reason. */
export const refusalReason = (failure: unknown): string => reasonsOf(failure)[0] ?? ''

/** Users read Chinese. Everything else, such as "rpc error: code = Unknown", is for developers. */
export const isForUsers = (text: string): boolean => /[\u4E00-\u9FFF]/.test(text)

/** Why the back end refused, for the screen; empty when it has nothing to say to users. */
export const refusalText = (failure: unknown): string => reasonsOf(failure).find(isForUsers) ?? ''

/** A gateway gave up waiting: the back end may still do the work. */
const GATEWAY_FAILURES = [408, 502, 503, 504]

/** The HTTP status, or the one that the answer itself names. */
export function statusOf(failure: unknown): number {
  const { statusCode, http, code } = (failure instanceof Refused ? failure.data : failure ?? {}) as { statusCode?: number, http?: number, code?: number }
  return Number(statusCode ?? http ?? (code ? 200 : 500))
}

/** True when the back end itself refused. After other failures the request may still have worked. */
export function isRefused(failure: unknown): boolean {
  const status = statusOf(failure)
  return !GATEWAY_FAILURES.includes(status) && (status < 500 || !!refusalReason(failure))
}

const told = new WeakSet<object>()

/** Marks a failure as shown, so that `tellFailure` doesn't repeat it. */
export function markTold<Failure>(failure: Failure): Failure {
  if (typeof failure === 'object' && failure)
    told.add(failure)
  return failure
}

export const wasTold = (failure: unknown): boolean => typeof failure === 'object' && !!failure && told.has(failure)

const TOO_OFTEN = 429

/** True for a real "no"; false for rate limits, expired logins and failures the user has already read. */
export const saysNo = (failure: unknown): boolean => isRefused(failure) && !wasTold(failure) && statusOf(failure) !== TOO_OFTEN
