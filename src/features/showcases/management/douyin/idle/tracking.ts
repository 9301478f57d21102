/*
 * Sends one tracking event per call, with the details as JSON text; a failed report is dropped
 * silently, so callers needn't wait or catch.
 */
import { cleanupEventIds } from '@/features/showcases/shared/settings'
import { reportTrackEvents } from '@/trade/operator/track-events'

/** The back end counts the users' actions with idle products. */
export function reportCleanup(event_key: keyof typeof cleanupEventIds, more: Record<string, string | number>): void {
  // `more` is spread last: an `event_key` in it would win in the JSON, but not change `event_id`.
  reportTrackEvents([{
    event_id: cleanupEventIds[event_key],
    event_time: Math.floor(Date.now() / 1000),
    data_id: '',
    url: 'subpackages/packageForWorkBox/shopwindow-increase/main',
    stack_paylode: JSON.stringify({ event_key, ...more }),
  }]).catch(() => {})
}
