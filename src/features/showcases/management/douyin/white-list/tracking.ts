/*
 * Reports the products added to or taken from the white list, leaving out blank ids and sending
 * nothing when none remain.
 */
import { getTracker, safeTrack } from '@/core/analytics/tracker'

interface Listed { product?: { product_id?: string | number } }

export function trackWhiteListAction(action_type: 'add' | 'remove', items: Listed[]): void {
  const goods_ids = items.map(({ product }) => String(product?.product_id ?? '').trim()).filter(Boolean)
  if (goods_ids.length)
    safeTrack(getTracker(), 'click_whitelist_action', { action_type, goods_ids, goods_count: goods_ids.length })
}
