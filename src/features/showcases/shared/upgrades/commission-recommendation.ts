import { computed, shallowReactive, shallowRef } from 'vue'

/** Where a manual upgrade stands on its way to the dialog that recommends the automatic one. */
export type ManualCommissionRecommendationStatus
  = | 'idle'
    | 'submitted'
    | 'result-visible'
    | 'recommendation-pending'
    | 'recommendation-visible'
    | 'handled'

const RECOMMENDED_AFTER = 3000

/**
 * After a manual upgrade the automatic one is recommended: 3 s later, or, when the result is on the screen by then,
 * once that is closed. One recommendation at a time, and no result beside it.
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

  /** The first that waits for its dialog. */
  const pendingManualCommissionRecommendationTaskId = computed(() =>
    [...manualCommissionRecommendations].find(([, status]) => status === 'recommendation-pending')?.[0] ?? '')

  return {
    manualCommissionRecommendations,
    activeManualCommissionRecommendationTaskId,
    pendingManualCommissionRecommendationTaskId,
    /** Results wait meanwhile. */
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
    /** False: not this one, or not now. */
    startManualCommissionRecommendation(taskId: string): boolean {
      if (activeManualCommissionRecommendationTaskId.value || !isOneOf(taskId, 'recommendation-pending'))
        return false
      enter(taskId, 'recommendation-visible')
      activeManualCommissionRecommendationTaskId.value = taskId
      return true
    },
    shouldRecommendAfterManualCommissionResult: (taskId: string): boolean =>
      isOneOf(taskId, 'submitted', 'result-visible', 'recommendation-pending'),
    completeManualCommissionRecommendation(taskId: string) {
      if (!isOneOf(taskId, 'idle'))
        enter(taskId, 'handled')
    },
    /** Without an id: all of them. */
    clearManualCommissionRecommendation(taskId = '') {
      for (const id of taskId ? [taskId] : [...manualCommissionRecommendations.keys()])
        enter(id, 'idle')
    },
  }
}
