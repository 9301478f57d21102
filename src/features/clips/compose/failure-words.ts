import { refusalText } from '@/core/requests/refusal'

/** What a failure has to say to the user, in the back end's words or ours; empty when it speaks to developers. */
export function failureWords(failure: unknown): string {
  const told = refusalText(failure) || (failure instanceof Error ? failure.message : '')
  return /[\u4E00-\u9FFF]/.test(told) ? told : ''
}
