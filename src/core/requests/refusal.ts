/** The back end refused the request, although the HTTP status says success. `data` is the answer. */
export class Refused extends Error {
  override name = 'Refused'

  constructor(readonly data: { code?: number, http?: number, data?: unknown }) {
    super(`${data.http}: ${data.code}`)
  }
}

/** The success code of the older APIs. */
export const ACCEPTED = 1000

/**
 * Whether an older API did what was asked. `requestLegacy`, and `requestV2` with `ignoreDefaultErrorToast`, return a
 * refusal like any other answer. If you only need the data, use `askV2`.
 */
export const isAccepted = (answer: { code: number } | undefined): boolean => answer?.code === ACCEPTED

const textFields = ['msg', 'showMsg', 'message']

/** All reasons that the back end gives for a refusal, from the answer itself and from its data. */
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

/** The back end's reason for a refusal, often written for developers. Empty when there is none. */
export const refusalReason = (failure: unknown): string => reasonsOf(failure)[0] ?? ''

/** Users read Chinese. Everything else, such as "rpc error: code = Unknown", is for developers. */
export const isForUsers = (text: string): boolean => /[\u4E00-\u9FFF]/.test(text)

/** The text if users can read it, else an empty one: a success often comes with "ok". */
export const wordsForUsers = (text = ''): string => isForUsers(text) ? text : ''

/** The back end's reason, if it is written for users; otherwise empty. */
export const refusalText = (failure: unknown): string => reasonsOf(failure).find(isForUsers) ?? ''

const REQUEST_TIMEOUT = 408

/** The HTTP status, or the status inside the answer. 500 when there was no answer, or half of one. */
export function statusOf(failure: unknown): number {
  const answer = failure instanceof Refused ? failure.data : failure instanceof Error ? {} : failure ?? {}
  const { statusCode, http, code } = answer as { statusCode?: number, http?: number, code?: number }
  return Number(statusCode ?? http ?? (code ? 200 : 500))
}

/**
 * True when the back end has decided against the request. From status 500 on it has decided nothing, whatever its text
 * says: the request may still have worked.
 */
export function isRefused(failure: unknown): boolean {
  const status = statusOf(failure)
  return status < 500 && status !== REQUEST_TIMEOUT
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

/** True for a final refusal; false for rate limits, expired logins and failures that the user has already read. */
export const saysNo = (failure: unknown): boolean => isRefused(failure) && !wasTold(failure) && statusOf(failure) !== TOO_OFTEN
