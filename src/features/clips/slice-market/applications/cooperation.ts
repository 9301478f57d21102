import type { KocApplication } from './koc-application'
import { computed, shallowRef } from 'vue'
import { LoginTokenStore } from '@/core/login/login-token'
import { listAllKocApplications } from './api'
import { KocApplicationState as State } from './koc-application'

/** Nothing comes of these any more. */
const ended: readonly number[] = [State.REJECTED, State.UNBOUND, State.BIND_FAILED]
/** Nothing is to be done for these. */
const settled: readonly number[] = [...ended, State.COOPERATED, State.WAIT_CLEAR]
const working: readonly number[] = [State.BOUND, State.COOPERATED]

export const openApplicationOf = (applications: KocApplication[]): KocApplication | undefined =>
  applications.find(({ state }) => !ended.includes(state))

/** The user has applied, and works for nobody yet. */
export const isUnfinished = (applications: KocApplication[]): boolean =>
  !applications.some(({ state }) => working.includes(state)) && !!openApplicationOf(applications)

/** The application whose progress the user should look at. */
export const movingApplicationOf = (applications: KocApplication[]): KocApplication | undefined =>
  applications.find(({ state }) => !settled.includes(state))

/** How far the user is on the way to slicing: the workbench is for those who have arrived. */
export function useCooperation() {
  /** Nothing as long as nobody knows. */
  const applications = shallowRef<KocApplication[]>()
  let running: Promise<KocApplication[]> | undefined

  async function ask() {
    applications.value = undefined
    try {
      return applications.value = await listAllKocApplications()
    }
    finally {
      running = undefined
    }
  }

  return {
    applications,
    isLocked: computed(() => LoginTokenStore.getLoginStatus() && (!applications.value || isUnfinished(applications.value))),
    /** Those who ask at the same time get the same answer. */
    load: () => running ??= ask(),
  }
}
export type Cooperation = ReturnType<typeof useCooperation>
