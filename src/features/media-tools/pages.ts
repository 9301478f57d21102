/*
 * Maps the routes of the cover, novel and illustration tools to lazily imported pages. The paths
 * come from the routes module, so a change there applies here too.
 */
import type { PageMap } from '@/runtime/types'
import { coverRoutes, ILLUSTRATIONS, novelRoutes } from './routes'

export default {
  [coverRoutes.text]: () => import('./cover/TuwenCoverPage.vue'),
  [coverRoutes.settings]: () => import('./cover/TuwenCoverSetPage.vue'),
  [novelRoutes.text]: () => import('./novel/TuwenNovelPage.vue'),
  [novelRoutes.settings]: () => import('./novel/TuwenNovelSetPage.vue'),
  [novelRoutes.preview]: () => import('./novel/TuwenNovelPreviewPage.vue'),
  [ILLUSTRATIONS]: () => import('./illustrations/NovelIllustrationsPage.vue'),
} satisfies PageMap
