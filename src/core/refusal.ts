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
