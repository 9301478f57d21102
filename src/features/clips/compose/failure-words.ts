import { isForUsers, refusalText } from '@/core/requests/refusal'

/** The text of a failure for the user, from the back end or from the app; empty when the text is meant for developers. */
export function failureWords(failure: unknown): string {
  const own = failure instanceof Error ? failure.message : ''
  return refusalText(failure) || (isForUsers(own) ? own : '')
}
