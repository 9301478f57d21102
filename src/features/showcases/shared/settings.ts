import { eventId, h5PageBaseUrl, imageBaseUrl, setting } from '@/settings'

export const showcaseShareImage = setting('SHOWCASE_SHARE_IMAGE', `${imageBaseUrl}/share/showcase.png`)
/** Explains how to follow the operator's service account, which reports finished upgrades. */
export const followArticleUrl = setting('FOLLOW_ARTICLE_URL', `${h5PageBaseUrl}/help/follow`)

/** The back end's ids for actions with idle products. */
export const cleanupEventIds = {
  suggest_page_visit: eventId('IDLE_PRODUCTS_VISIT_EVENT_ID'),
  selected_clean_submit: eventId('IDLE_PRODUCTS_CLEANED_EVENT_ID'),
  all_clean_submit: eventId('ALL_IDLE_PRODUCTS_CLEANED_EVENT_ID'),
}

/** Pictures that explain an upgrade step by step. */
export const tutorialPictures = [1, 2, 3, 4].map(step => `${imageBaseUrl}/showcase/tutorial-${step}.png`)
