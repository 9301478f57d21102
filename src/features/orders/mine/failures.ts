import { fields } from '@/core/requests/answer'
import { refusalText } from '@/core/requests/refusal'

const NOT_FOR_STAFF = 403_710

/** The account has an id that can't be sent. */
export class InvalidAccount extends Error {}

const bodyOf = (failure: unknown) => {
  try {
    return fields(fields(failure).data)
  }
  catch {
    return {}
  }
}

/** Not every member of an institution may see its orders. */
export function isForbidden(failure: unknown): boolean {
  const { http, code } = bodyOf(failure)
  return (failure as { statusCode?: number } | undefined)?.statusCode === 403
    || Number(http) === 403
    || Number(code) === NOT_FOR_STAFF
    || (failure instanceof Error && /^403|: 403710$/.test(failure.message))
}

/** The back end's or the app's own message about a failure, but never a bare code. */
export function failureText(failure: unknown, otherwise: string): string {
  return failure instanceof InvalidAccount ? failure.message : refusalText(failure) || otherwise
}
