/*
 * Maps the address of each writing page to the import that loads it; the tools share the same
 * components for input, result and records.
 */
import type { WritingRoutes } from './routes'
import type { PageMap } from '@/runtime/types'
import { IDEA_DETAIL, IDEAS } from './ideas/ideas'
import { writingRoutes } from './routes'

export default {
  ...Object.fromEntries(Object.values(writingRoutes).flatMap(({ main, detail, records }: WritingRoutes) => [
    [main, () => import('./WritingToolPage.vue')],
    [detail, () => import('./WritingResultPage.vue')],
    ...records ? [[records, () => import('./WritingRecordsPage.vue')]] : [],
  ])),
  // Must follow the spread, because it replaces the shared result page under the same address.
  [writingRoutes.rewrite.detail]: () => import('./RewritePage.vue'),
  [IDEAS]: () => import('./ideas/IdeaCreatorPage.vue'),
  [IDEA_DETAIL]: () => import('./ideas/IdeaCreatorDetailPage.vue'),
} satisfies PageMap
