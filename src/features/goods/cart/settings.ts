import { imageBaseUrl, setting } from '@/settings'

/** Pictures of the selection officer's page: the background and the WeChat QR code. */
export const officerBackground = setting('SELECTION_OFFICER_BACKGROUND', `${imageBaseUrl}/selection/officer-background.png`)
export const officerQr = setting('SELECTION_OFFICER_QR', `${imageBaseUrl}/selection/officer-qr.png`)
