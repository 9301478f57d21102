/*
 * Maps page routes to functions that import the page's component, so its code is loaded only when
 * the function is called. `satisfies` checks the map against `PageMap` without replacing its own
 * type.
 */
import type { PageMap } from '@/runtime/types'
import { coverRoutes, ILLUSTRATIONS, novelRoutes, VIDEO_TO_LIVE } from './routes'

export default {
  [coverRoutes.text]: () => import('./cover/TuwenCoverPage.vue'),
  [coverRoutes.settings]: () => import('./cover/TuwenCoverSetPage.vue'),
  [novelRoutes.text]: () => import('./novel/TuwenNovelPage.vue'),
  [novelRoutes.settings]: () => import('./novel/TuwenNovelSetPage.vue'),
  [novelRoutes.preview]: () => import('./novel/TuwenNovelPreviewPage.vue'),
  [ILLUSTRATIONS]: () => import('./illustrations/NovelIllustrationsPage.vue'),
  [VIDEO_TO_LIVE]: () => import('./video-to-live/VideoToLivePage.vue'),
} satisfies PageMap
