import { eventId, h5PageBaseUrl, imageBaseUrl, setting } from '@/settings'

export const showcaseShareImage = setting('SHOWCASE_SHARE_IMAGE', `${imageBaseUrl}/share/showcase.png`)
/** Explains how to follow the operator's service account, which tells of finished upgrades. */
export const followArticleUrl = setting('FOLLOW_ARTICLE_URL', `${h5PageBaseUrl}/help/follow`)

/** The back end's ids of what is done with idle products. */
export const cleanupEventIds = {
  suggest_page_visit: eventId('IDLE_PRODUCTS_VISIT_EVENT_ID', '1c5e7a9b3d2f48608b4a6c8e0f1d3b57'),
  selected_clean_submit: eventId('IDLE_PRODUCTS_CLEANED_EVENT_ID', '2d6f8bac4e3059719c5b7d9f102e4c68'),
  all_clean_submit: eventId('ALL_IDLE_PRODUCTS_CLEANED_EVENT_ID', '3e709cbd5f416a82ad6c8ea0213f5d79'),
}

/** How an upgrade is done, step by step. */
export const tutorialPictures = [1, 2, 3, 4].map(step => `${imageBaseUrl}/showcase/tutorial-${step}.png`)
