import { fields } from '@/core/requests/answer'
import { refusalText } from '@/core/requests/refusal'

const NOT_FOR_STAFF = 403_710

/** An account's id that no request can carry. */
export class InvalidAccount extends Error {}

const bodyOf = (failure: unknown) => {
  try {
    return fields(fields(failure).data)
  }
  catch {
    return {}
  }
}

/** The orders of an institution are not for everybody in it. */
export function isForbidden(failure: unknown): boolean {
  const { http, code } = bodyOf(failure)
  return (failure as { statusCode?: number } | undefined)?.statusCode === 403
    || Number(http) === 403
    || Number(code) === NOT_FOR_STAFF
    || (failure instanceof Error && /^403|: 403710$/.test(failure.message))
}

/** What the back end, or the app itself, says about it; codes are no words for people. */
export function failureText(failure: unknown, otherwise: string): string {
  return failure instanceof InvalidAccount ? failure.message : refusalText(failure) || otherwise
}
