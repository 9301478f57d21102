/*
 * Maps the paths of the cart, the shared recommendation and the selection officer to dynamic
 * imports, run on demand.
 */
import type { PageMap } from '@/runtime/types'

export default {
  'subpackages/packageForZevo/zevo-car-list/main': () => import('./SelectionCartPage.vue'),
  'subpackages/packageForZevo/share-recommendation/main': () => import('./share/ShareRecommendationPage.vue'),
  'subpackages/packageForZevo/zevo-kf-page/main': () => import('./SelectionOfficerPage.vue'),
} satisfies PageMap
