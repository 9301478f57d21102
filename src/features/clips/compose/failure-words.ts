import { isForUsers, refusalText } from '@/core/requests/refusal'

/** What a failure has to say to the user, in the back end's words or ours; empty when it speaks to developers. */
export function failureWords(failure: unknown): string {
  const own = failure instanceof Error ? failure.message : ''
  return refusalText(failure) || (isForUsers(own) ? own : '')
}
