/*
 * Maps each route to a function that imports its page, so a page's code is loaded only when the
 * route is opened.
 */
import type { PageMap } from '@/runtime/types'

export default {
  'subpackages/packageForWxZevo/home-page/main': () => import('./WxZevoHomePage.vue'),
  'subpackages/packageForWxZevo/zevo-goods-detail/main': () => import('./detail/WxSelectionDetail.vue'),
  'subpackages/packageForWxZevo/selection-search/main': () => import('./search/WxSelectSearch.vue'),
  'subpackages/packageForWXHome/main': () => import('./WxHomeRedirectPage.vue'),
} satisfies PageMap
