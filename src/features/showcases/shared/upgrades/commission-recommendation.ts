import { computed, shallowReactive, shallowRef } from 'vue'

/** The steps from a manual upgrade to the dialog that recommends the automatic one. */
export type ManualCommissionRecommendationStatus
  = | 'idle'
    | 'submitted'
    | 'result-visible'
    | 'recommendation-pending'
    | 'recommendation-visible'
    | 'handled'

const RECOMMENDED_AFTER = 3000

/**
 * After a manual upgrade the automatic one is recommended: 3 s later, or, if the result is shown by then, after it is
 * closed. Only one recommendation is shown at a time, and no result together with it.
 */
export function createCommissionRecommendations() {
  const manualCommissionRecommendations = shallowReactive(new Map<string, ManualCommissionRecommendationStatus>())
  const activeManualCommissionRecommendationTaskId = shallowRef('')
  const timers = new Map<string, ReturnType<typeof setTimeout>>()

  const statusOf = (taskId: string) => manualCommissionRecommendations.get(taskId) ?? 'idle'
  const isOneOf = (taskId: string, ...statuses: ManualCommissionRecommendationStatus[]) => statuses.includes(statusOf(taskId))

  function enter(taskId: string, status: ManualCommissionRecommendationStatus) {
    clearTimeout(timers.get(taskId))
    timers.delete(taskId)
    if (activeManualCommissionRecommendationTaskId.value === taskId)
      activeManualCommissionRecommendationTaskId.value = ''
    if (status === 'idle')
      manualCommissionRecommendations.delete(taskId)
    else
      manualCommissionRecommendations.set(taskId, status)
  }

  function requestManualCommissionRecommendation(taskId: string) {
    if (isOneOf(taskId, 'submitted', 'result-visible'))
      enter(taskId, 'recommendation-pending')
  }

  /** The first task that waits for its dialog. */
  const pendingManualCommissionRecommendationTaskId = computed(() =>
    [...manualCommissionRecommendations].find(([, status]) => status === 'recommendation-pending')?.[0] ?? '')

  return {
    activeManualCommissionRecommendationTaskId,
    pendingManualCommissionRecommendationTaskId,
    /** While it is true, results wait. */
    hasManualCommissionRecommendationBlocking: computed(() =>
      activeManualCommissionRecommendationTaskId.value !== '' || pendingManualCommissionRecommendationTaskId.value !== ''),

    registerManualCommissionTask(taskId: string) {
      enter(taskId, 'submitted')
      timers.set(taskId, setTimeout(requestManualCommissionRecommendation, RECOMMENDED_AFTER, taskId))
    },
    markManualCommissionResultVisible(taskId: string) {
      if (isOneOf(taskId, 'idle', 'submitted', 'result-visible'))
        enter(taskId, 'result-visible')
    },
    requestManualCommissionRecommendation,
    /** False when the dialog for this task isn't due, or another one is open. */
    startManualCommissionRecommendation(taskId: string): boolean {
      if (activeManualCommissionRecommendationTaskId.value || !isOneOf(taskId, 'recommendation-pending'))
        return false
      enter(taskId, 'recommendation-visible')
      activeManualCommissionRecommendationTaskId.value = taskId
      return true
    },
    completeManualCommissionRecommendation(taskId: string) {
      if (!isOneOf(taskId, 'idle'))
        enter(taskId, 'handled')
    },
    /** Without an id all tasks are cleared. */
    clearManualCommissionRecommendation(taskId = '') {
      for (const id of taskId ? [taskId] : [...manualCommissionRecommendations.keys()])
        enter(id, 'idle')
    },
  }
}
