/*
 * Declares the setting for the showcase's share image, under imageBaseUrl.
 */
import { imageBaseUrl, setting } from '@/app/settings'

export const showcaseShareImage = setting('SHOWCASE_SHARE_IMAGE', `${imageBaseUrl}/share/showcase.png`)
