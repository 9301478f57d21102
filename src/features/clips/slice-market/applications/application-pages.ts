import type { KocApplication } from './koc-application'
import { back, getPages, redirect } from '@/runtime/navigation'
import { APPLY_PATH, BIND_PATH, FOUR_PIECE_PATH, PROGRESS_PATH, withQuery } from '../routes'
import { KocApplicationState as State } from './koc-application'

/** The states in which an application is shown on its own page. */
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

/** The page where an application continues; by default the list of applications. */
export function kocApplicationPageUrl({ state, application_id: id }: Pick<KocApplication, 'state' | 'application_id'>): string {
  if (bindingStates.includes(state))
    return withQuery(BIND_PATH, { apply_id: id })
  if (state === State.FOUR_PIECE_EDIT)
    return withQuery(FOUR_PIECE_PATH, { applicationId: id })
  if (followedStates.includes(state))
    return withQuery(APPLY_PATH, { applicationId: id })
  return withQuery(PROGRESS_PATH, { apply_id: id })
}

/** Opens the list of applications; goes back when the list is the page below. */
export function openApplyProgress(applicationId: string): Promise<unknown> {
  const below = getPages().at(-2)
  return below && `/${below.route}` === PROGRESS_PATH ? back() : redirect(withQuery(PROGRESS_PATH, { apply_id: applicationId }))
}
