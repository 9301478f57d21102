import type { KocApplication } from './koc-application'
import { back, getPages, redirect } from '@/runtime/navigation'
import { APPLY_PATH, BIND_PATH, FOUR_PIECE_PATH, PROGRESS_PATH, withQuery } from '../routes'
import { KocApplicationState as State } from './koc-application'

/** States that an application waits in on its own page. */
export const followedStates: readonly number[] = [
  State.WAIT_COMBINED_AUDIT,
  State.COOPERATED,
  State.INTENT_CONFIRM,
  State.IP_REVIEW,
  State.FOUR_PIECE_REVIEW,
  State.UID_BIND,
  State.WAIT_SAMPLE_AUDIT,
  State.WAIT_IP_MENTOR,
]
/** Accounts are being bound. */
export const bindingStates: readonly number[] = [State.WAIT_BIND, State.WAIT_ACCOUNT_BIND, State.WAIT_SETTLEMENT_BIND]

/** The page on which an application goes on; by default the list of all. */
export function kocApplicationPageUrl({ state, application_id: id }: Pick<KocApplication, 'state' | 'application_id'>): string {
  if (bindingStates.includes(state))
    return withQuery(BIND_PATH, { apply_id: id })
  if (state === State.FOUR_PIECE_EDIT)
    return withQuery(FOUR_PIECE_PATH, { applicationId: id })
  if (followedStates.includes(state))
    return withQuery(APPLY_PATH, { applicationId: id })
  return withQuery(PROGRESS_PATH, { apply_id: id })
}

/** Leaves the page for the list of applications, which may lie just below. */
export function openApplyProgress(applicationId: string): Promise<unknown> {
  const below = getPages().at(-2)
  return below && `/${below.route}` === PROGRESS_PATH ? back() : redirect(withQuery(PROGRESS_PATH, { apply_id: applicationId }))
}
