import type { KocApplication } from './koc-application'
import { computed, shallowRef } from 'vue'
import { LoginTokenStore } from '@/core/login/login-token'
import { listAllKocApplications } from './api'
import { KocApplicationState as State } from './koc-application'

/** Applications in these states have ended. */
const ended: readonly number[] = [State.REJECTED, State.UNBOUND, State.BIND_FAILED]
/** In these states the user has nothing to do. */
const settled: readonly number[] = [...ended, State.COOPERATED, State.WAIT_CLEAR]
const working: readonly number[] = [State.BOUND, State.COOPERATED]

export const openApplicationOf = (applications: KocApplication[]): KocApplication | undefined =>
  applications.find(({ state }) => !ended.includes(state))

/** The user has applied, but doesn't work with a streamer yet. */
export const isUnfinished = (applications: KocApplication[]): boolean =>
  !applications.some(({ state }) => working.includes(state)) && !!openApplicationOf(applications)

/** The application whose progress the user should look at. */
export const movingApplicationOf = (applications: KocApplication[]): KocApplication | undefined =>
  applications.find(({ state }) => !settled.includes(state))

/** The user's applications; the workbench is locked until one has led to a cooperation. */
export function useCooperation() {
  /** Undefined until they are loaded. */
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
    /** Calls at the same time share one request. */
    load: () => running ??= ask(),
  }
}
export type Cooperation = ReturnType<typeof useCooperation>
