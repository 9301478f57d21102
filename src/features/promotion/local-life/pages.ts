/*
 * Ties each local-life page path to a function that imports its Vue component, so a module loads
 * only when its function is called. Goods and activities have separate paths but share the same
 * query and results components.
 */
import type { PageMap } from '@/runtime/types'

/**
 * `satisfies` checks the shape and still keeps the exact paths as keys.
 */
export default {
  'subpackages/packageForMeituan/home/main': () => import('./MeituanHome.vue'),
  'subpackages/packageForMeituan/order-page/main': () => import('./income/MeituanOrderPage.vue'),
  'subpackages/packageForMeituan/selectCity/main': () => import('./city/MeituanSelectCity.vue'),
  'subpackages/packageForMeituan/queryGoods/main': () => import('./search/QueryPage.vue'),
  'subpackages/packageForMeituan/queryGoods/subMain': () => import('./search/ResultsPage.vue'),
  'subpackages/packageForMeituan/queryActivity/main': () => import('./search/QueryPage.vue'),
  'subpackages/packageForMeituan/queryActivity/subMain': () => import('./search/ResultsPage.vue'),
  'subpackages/packageForMeituan/relink/main': () => import('./MeituanRelink.vue'),
  'subpackages/packageForMeituan/up-page/main': () => import('./income/MeituanUpPage.vue'),
} satisfies PageMap
