import { imageBaseUrl, setting } from '@/settings'

/** The selection officer's page: what stands behind, and the WeChat QR code. */
export const officerBackground = setting('SELECTION_OFFICER_BACKGROUND', `${imageBaseUrl}/selection/officer-background.png`)
export const officerQr = setting('SELECTION_OFFICER_QR', `${imageBaseUrl}/selection/officer-qr.png`)
