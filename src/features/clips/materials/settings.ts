import { eventId, imageBaseUrl, setting } from '@/settings'

/** The picture on share cards of materials until their own one is drawn. */
export const materialShareImage = setting('MATERIAL_SHARE_IMAGE', `${imageBaseUrl}/materials/share.png`)
/** The customer service for failed downloads. */
export const materialServiceQr = setting('MATERIAL_SERVICE_QR', `${imageBaseUrl}/materials/service-qr.png`)

export const beginnersVideo = setting('MATERIAL_TUTORIAL_VIDEO', `${imageBaseUrl}/materials/tutorial.mp4`)
export const getLinkVideo = setting('VIDEO_LINK_TUTORIAL_VIDEO', `${imageBaseUrl}/materials/get-link.mp4`)

/** The base addresses for Douyin's videos and their covers; a path with an id is added. */
const videoPlayBase = setting('VIDEO_PLAY_BASE', imageBaseUrl)
const videoCoverBase = setting('VIDEO_COVER_BASE', imageBaseUrl)
export const playUrlOf = (awemeId: string): string => `${videoPlayBase}/douyin/play_by_aweme_id/${awemeId}`
export const coverUrlOf = (awemeId: string): string => `${videoCoverBase}/douyin/${awemeId}`

/** The analytics ids for extracting and rewriting the lines of hot videos. */
export const hotVideoTextEventIds = {
  extract: eventId('HOT_VIDEO_EXTRACT_EVENT_ID'),
  imitate: eventId('HOT_VIDEO_IMITATE_EVENT_ID'),
}
