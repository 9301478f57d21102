/*
 * Connects the path of each page of this feature with the component that shows it. Every entry is
 * a function around a dynamic import, so a page's code is loaded only when the page is first asked
 * for, and later calls get the same module.
 */
import type { PageMap } from '@/runtime/types'

/**
 * The paths don't always match the folders: appearance and clean both come from looks, and
 * user-guide from guide. `satisfies` checks the entries against PageMap but keeps the exact paths
 * in the type of the export.
 */
export default {
  'subpackages/packageForLiveSlice/one-key-compose/main': () => import('./home/OneKeyComposeHome.vue'),
  'subpackages/packageForLiveSlice/one-key-compose/create/main': () => import('./create/ComposeCreatePage.vue'),
  'subpackages/packageForLiveSlice/one-key-compose/material/main': () => import('./material/ComposeMaterialPage.vue'),
  'subpackages/packageForLiveSlice/one-key-compose/subtitle/main': () => import('./subtitle/ComposeSubtitlePage.vue'),
  'subpackages/packageForLiveSlice/one-key-compose/music/main': () => import('./music/ComposeMusicPage.vue'),
  'subpackages/packageForLiveSlice/one-key-compose/appearance/main': () => import('./looks/ComposeAppearancePage.vue'),
  'subpackages/packageForLiveSlice/one-key-compose/clean/main': () => import('./looks/ComposeCleanPage.vue'),
  'subpackages/packageForLiveSlice/one-key-compose/template/main': () => import('./template/ComposeTemplatePage.vue'),
  'subpackages/packageForLiveSlice/one-key-compose/history/main': () => import('./history/ComposeHistoryPage.vue'),
  'subpackages/packageForLiveSlice/one-key-compose/history/detail/main': () => import('./history/ComposeJobDetailPage.vue'),
  'subpackages/packageForLiveSlice/one-key-compose/points/main': () => import('./points/ComposePointsPage.vue'),
  'subpackages/packageForLiveSlice/one-key-compose/points/transactions/main': () => import('./points/PointsTransactionsPage.vue'),
  'subpackages/packageForLiveSlice/one-key-compose/user-guide/list': () => import('./guide/ComposeGuideListPage.vue'),
  'subpackages/packageForLiveSlice/one-key-compose/user-guide/detail': () => import('./guide/ComposeGuideDetailPage.vue'),
} satisfies PageMap
