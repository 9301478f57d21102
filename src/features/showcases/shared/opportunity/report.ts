/*
 * Sends one event about the opportunity card to the back end's tracking. The scene, place and
 * action are turned into a page and a point, which are looked up in the list of events loaded from
 * the server. Only a listed event is sent, together with the figures of the opportunity.
 */
import type { Opportunity } from './opportunity'
import type { OpportunityPlace } from '@/trade/showcases/showcase-opportunity'
import { appClientKey, cleanupFloatEventIds } from '@/settings'
import { useGoodsShareReportStore } from '@/trade/goods/goods-share-report'
import { reportTrackEvents } from '@/trade/operator/track-events'
import { showcaseGuidePoint } from '@/trade/showcases/showcase-opportunity'

export interface GuideEvent {
  /** A new id each time the card is shown. */
  instanceId: string
  placement: OpportunityPlace
  action: string
  opportunity: Opportunity
  closeType?: string
  actionTarget?: string
}

/**
 * Listed tags may start with a slash, which would keep them from matching `url`.
 */
const withoutSlash = (route: string) => route.replace(/^\//, '')

/** True when the back end has accepted the event; events that it doesn't list aren't sent. */
export async function reportOpportunityGuideEvent({ instanceId, placement, action, opportunity, closeType = '', actionTarget = '' }: GuideEvent): Promise<boolean> {
  const { scene } = opportunity
  const { url, point, eventKey } = showcaseGuidePoint(scene, placement, action)
  const events = useGoodsShareReportStore()
  try {
    // The search below reads the store's list, so loading has to finish first.
    await events.loadEvents()
    // The clean-up float on the orders page is recognised by a configured event id; other cases
    // need both the page and the point to match.
    const isFloat = placement === 'order_float' && scene === 'cleanup'
    const event = events.serverEventList.find(listed => isFloat
      ? listed.event_id === cleanupFloatEventIds[action]
      : withoutSlash(listed.point.tag) === url && listed.point.point === point)
    if (!event)
      return false
    await reportTrackEvents([{
      event_id: event.event_id,
      event_time: String(Math.floor(Date.now() / 1000)),
      data_id: instanceId,
      url,
      stack_paylode: JSON.stringify({
        event_key: eventKey,
        guide_instance_id: instanceId,
        guide_scene: scene,
        display_position: placement,
        client_key: appClientKey,
        close_type: closeType,
        action_target: actionTarget,
        upgrade_product_count: opportunity.upgradeProductCount,
        estimated_amount: opportunity.estimatedAmount,
        failed_count: opportunity.failedCount,
        failed_account_count: opportunity.failedAccountCount,
        suggest_product_count: opportunity.suggestProductCount,
      }),
    }])
    return true
  }
  catch {
    // Failures end as `false` and never reject, so a caller may ignore the promise.
    return false
  }
}
