/*
 * Maps the page paths of one subpackage to functions that import their Vue components, so a
 * component is loaded only when its function is called. `satisfies` checks the map against
 * `PageMap` without widening the type of its keys.
 */
import type { PageMap } from '@/runtime/types'

export default {
  'subpackages/packageForZevo/selection-library/main': () => import('./SelectionLibraryPage.vue'),
  'subpackages/packageForZevo/selection-search/main': () => import('./search/SelectionSearchPage.vue'),
  'subpackages/packageForZevo/goods-class-selection/main': () => import('./pallets/GoodsClassSelectionPage.vue'),
  'subpackages/packageForZevo/goods-recommend-setting/main': () => import('./pallets/GoodsRecommendSettingPage.vue'),
  'subpackages/packageForZevo/browse-log/main': () => import('./history/BrowseLogPage.vue'),
  'subpackages/packageForZevo/collect-main/main': () => import('./collect/CollectMainPage.vue'),
  'subpackages/packageForZevo/settled/main': () => import('./settled/SettledPage.vue'),
} satisfies PageMap
