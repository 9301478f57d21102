/*
 * Maps the two board paths to dynamic imports, so a page's code is fetched when its loader runs.
 */
import type { PageMap } from '@/runtime/types'

export default {
  'subpackages/packageForRank/business/main': () => import('./BusinessPage.vue'),
  'subpackages/packageForKsZevo/hot-selling-list/main': () => import('./KsBusinessPage.vue'),
} satisfies PageMap
