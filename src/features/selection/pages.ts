/*
 * Maps the routes of goods selection to their pages. The values are functions, so importing this
 * map doesn't load the page components themselves.
 */
import type { PageMap } from '@/runtime/types'

export default {
  'subpackages/packageForZevo/selection-library/main': () => import('./SelectionLibraryPage.vue'),
  'subpackages/packageForZevo/selection-search/main': () => import('./search/SelectionSearchPage.vue'),
  'subpackages/packageForZevo/goods-class-selection/main': () => import('./pallets/GoodsClassSelectionPage.vue'),
  'subpackages/packageForZevo/goods-recommend-setting/main': () => import('./pallets/GoodsRecommendSettingPage.vue'),
} satisfies PageMap
