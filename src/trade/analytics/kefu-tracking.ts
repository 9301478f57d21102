import { getTracker, safeTrack } from '@/core/analytics/tracker'

/** Where a customer service's QR code stood. */
export const KEFU_ENTRY_POPUP = 'popup'
export const KEFU_ENTRY_PAGE = 'page'

const track = (event: string) => (position: number | string | undefined, entry: string): void =>
  safeTrack(getTracker(), event, { kefu_position: Number(position) || 0, entry })

export const trackKefuExpose = track('expose_kefu')
/** A long press: the code is saved or recognised. */
export const trackKefuClick = track('click_kefu')
export const trackKefuClose = track('close_kefu')
