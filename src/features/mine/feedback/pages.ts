/*
 * Maps the routes of the feedback form, its records and the media preview to lazily imported
 * pages.
 */
import type { PageMap } from '@/runtime/types'

export default {
  'subpackages/packageFormine/feedback/main': () => import('./FeedbackPage.vue'),
  'subpackages/packageFormine/feedback-record/main': () => import('./FeedbackRecordPage.vue'),
  'subpackages/packageFormine/feedback-preview/main': () => import('./FeedbackPreviewPage.vue'),
} satisfies PageMap
