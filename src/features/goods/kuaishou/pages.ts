/*
 * Maps page paths to functions that import their components, so a component is requested only when
 * its function is called. Two paths lead to the same redirect component.
 */
import type { PageMap } from '@/runtime/types'

/**
 * `satisfies` checks the entries but keeps the exact paths in the exported type.
 */
export default {
  'subpackages/packageForKsZevo/home-page/main': () => import('./KsZevoHomePage.vue'),
  'subpackages/packageForKsZevo/zevo-goods-detail/main': () => import('./detail/KsSelectionDetail.vue'),
  'subpackages/packageForKsZevo/selection-search/main': () => import('./KsSelectSearch.vue'),
  'subpackages/packageForKsZevo/selection-library/main': () => import('./GoodsTabRedirect.vue'),
  'subpackages/packageForKsZevo/focus-list/main': () => import('./topics/KsFocusListPage.vue'),
  'subpackages/packageForKsZevo/focus-detail/main': () => import('./topics/KsFocusDetailPage.vue'),
  'subpackages/packageForWxZevo/selection-library/main': () => import('./GoodsTabRedirect.vue'),
} satisfies PageMap
