const textFields = ['msg', 'showMsg', 'message']

/** What the back end says of a request that it refused, in the answer itself or in its data; empty when it says nothing. */
export function refusalText(failure: unknown): string {
  // An error's message is for developers.
  if (!failure || failure instanceof Error)
    return ''
  const places = [failure, (failure as { data?: unknown }).data] as (Record<string, unknown> | null | undefined)[]
  return places
    .flatMap(place => textFields.map(name => place?.[name]))
    .find((text): text is string => typeof text === 'string' && text.trim() !== '')
    ?.trim() ?? ''
}

/** Something on the way gave up waiting for the back end, whatever it says. */
const GATEWAY_FAILURES = [408, 502, 503, 504]

/** The HTTP status, or what an answer without a text says in its place: "200: 5". */
function statusOf(failure: unknown): number {
  const status = failure instanceof Error
    ? /^(\d+): -?[1-9]/.exec(failure.message)?.[1]
    : (failure as { statusCode?: number } | undefined)?.statusCode
  return Number(status ?? 500)
}

/** Whether the back end itself said no. Any other failure leaves open what became of the request. */
export function isRefused(failure: unknown): boolean {
  const status = statusOf(failure)
  return !GATEWAY_FAILURES.includes(status) && (status < 500 || !!refusalText(failure))
}
