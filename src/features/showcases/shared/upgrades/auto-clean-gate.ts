import type { Page } from '@/runtime/page'
import { shallowReactive } from 'vue'
import { makeUniqueId } from '@/core/figures/text'
import { frontPage } from '@/runtime/navigation'
import { listTrackEvents, reportTrackEvents } from '@/trade/operator/track-events'
import { getStoreBaseConfig } from '@/trade/showcases/showcase'

/** An id for each time the automatic upgrade is switched on; the clean-up guide is shown at most once for each. */
export const newAutoCommissionOperationId = (): string => makeUniqueId('auto-commission-operation')

/** Where the automatic upgrade can be switched on. */
export const autoCleanGuideEntrySources = [
  'mini_commission_recommendation',
  'mini_task_result_upgrade_guide',
  'mini_manual_commission_auto_guide',
  'mini_showcase_settings',
  'mini_commission_landing',
  'mini_up_log',
] as const

export interface AutoCleanContext {
  operationId: string
  entrySource: (typeof autoCleanGuideEntrySources)[number]
}
export interface PreparedAutoClean extends AutoCleanContext { guideInstanceId: string }

const CLEANUP_OFF = 2
const seen = new Set<string>()

/** Allows the guide only when the company's clean-up is off. */
export const autoCleanGuideGate = {
  async prepare(context: AutoCleanContext): Promise<PreparedAutoClean | undefined> {
    const { operationId, entrySource } = context
    if (!operationId || !autoCleanGuideEntrySources.includes(entrySource) || seen.has(operationId))
      return
    seen.add(operationId)
    const config = await getStoreBaseConfig().catch(() => undefined)
    if (config?.auto_clean_status === CLEANUP_OFF)
      return { ...context, guideInstanceId: makeUniqueId('auto-clean-guide') }
  },
}

/** The guides that are open or may open in a moment. A task's result on the same page waits for them. */
export const cleanUpOffers = shallowReactive(new Set<{ page: Page }>())

// --- Reports ----------------------------------------------------------------------------------

const eventTag = 'showcase/auto-clean-guide-after-auto-commission'
export const autoCleanGuideEventKeys = {
  exposure: 'auto_clean_guide_exposure',
  decline: 'auto_clean_guide_decline',
  enable: 'auto_clean_guide_enable',
}

let eventIds: Promise<Map<string, string>> | undefined

export const autoCleanGuideReporter = {
  /** The back end's ids by event key, loaded once. */
  loadEventIds: () => eventIds ??= listTrackEvents().then(
    ({ list }) => new Map(list.filter(({ point }) => point.tag === eventTag).map(({ event_id, point }) => [point.point, event_id])),
    () => new Map(),
  ),

  async report(action: keyof typeof autoCleanGuideEventKeys, { guideInstanceId, entrySource }: PreparedAutoClean): Promise<void> {
    const event_key = autoCleanGuideEventKeys[action]
    const event_id = (await this.loadEventIds()).get(event_key)
    if (!event_id)
      return
    await reportTrackEvents([{
      event_id,
      event_time: Math.floor(Date.now() / 1000),
      data_id: guideInstanceId,
      url: `/${frontPage()?.route ?? ''}`,
      stack_paylode: JSON.stringify({ event_key, guide_instance_id: guideInstanceId, entry_source: entrySource, client_key: 'app', action }),
    }]).catch(() => {})
  },
}
