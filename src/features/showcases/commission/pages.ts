/*
 * Maps the routes of the commission pages to functions that import their components, so a
 * component is loaded when its function is called and not together with this map.
 */
import type { PageMap } from '@/runtime/types'

/**
 * The tests open these pages by the same paths, and a `jumplink` carries them with a leading
 * slash, so a renamed key has to be changed there too. `satisfies` checks the entries against
 * `PageMap` but keeps the exact paths in the exported type.
 */
export default {
  'subpackages/packageForWorkBox/up-log/main': () => import('./UpLogPage.vue'),
  'subpackages/packageForWorkBox/shopwindow-reduce-list/main': () => import('./ShopwindowReduceListPage.vue'),
  'subpackages/packageForWorkBox/white-list/main': () => import('./white-list/WhiteListPage.vue'),
  'subpackages/packageForWorkBox/add-white-list/main': () => import('./white-list/AddWhiteListPage.vue'),
  'subpackages/packageForWorkBox/shopwindow-increase-auto-setting/main': () => import('./guide/AutoUpgradeSettingPage.vue'),
  'subpackages/packageForWorkBox/shopwindow-increase-landing-page/main': () => import('./guide/ShopwindowIncreaseLandingPage.vue'),
  'subpackages/packageForWorkBox/up-log-course/main': () => import('./guide/UpLogCoursePage.vue'),
  'subpackages/packageForWorkBox/selling-goods/main': () => import('./guide/SellingGoodsPage.vue'),
  'subpackages/packageForWorkBox/high-commission/main': () => import('./check/HighCommissionPage.vue'),
  'subpackages/packageForWorkBox/product-selection/main': () => import('./goods/ProductSelectionPage.vue'),
  'subpackages/packageForWorkBox/search-commission/main': () => import('./search/SearchCommissionPage.vue'),
} satisfies PageMap
