import { getTracker, safeTrack } from '@/core/analytics/tracker'

/** Where the customer-service QR code is shown. */
export const KEFU_ENTRY_POPUP = 'popup'
export const KEFU_ENTRY_PAGE = 'page'

const track = (event: string) => (position: number | string | undefined, entry: string): void =>
  safeTrack(getTracker(), event, { kefu_position: Number(position) || 0, entry })

export const trackKefuExpose = track('expose_kefu')
/** A long press, with which the user saves or scans the code. */
export const trackKefuClick = track('click_kefu')
export const trackKefuClose = track('close_kefu')
