/*
 * Maps the route paths of this area to functions that import their page component, so a
 * component's code is fetched when its function is called; `satisfies` checks the table without
 * widening its keys.
 */
import type { PageMap } from '@/runtime/types'

export default {
  'subpackages/packageForRank/selection-detail/main': () => import('./GoodsDetailPage.vue'),
  'subpackages/packageForRank/shop-details/main': () => import('./shop/ShopDetailsPage.vue'),
  'subpackages/packageForRank/operation-log/main': () => import('./operations/StoreOperationLogPage.vue'),
  'subpackages/packageForRank/operation-log/detail/main': () => import('./operations/StoreOperationDetailPage.vue'),
  'subpackages/packageForRank/daihuo-order-detail/main': () => import('./DaihuoOrderDetailRedirect.vue'),
  'subpackages/packageForZevo/live-hand-card/main': () => import('./LiveHandCardPage.vue'),
} satisfies PageMap
