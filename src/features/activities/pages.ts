/*
 * Maps the route paths of four activity pages to functions that import their Vue components, so
 * that a page's code is loaded only when its function is called.
 */
import type { PageMap } from '@/runtime/types'

export default {
  'subpackages/packageForActivity/activity-sell-king/main': () => import('./sell-king/ActivitySellKing.vue'),
  'subpackages/packageForActivity/activity-sell-king-goods/main': () => import('./sell-king/ActivitySellKingGoods.vue'),
  'subpackages/packageForActivity/activity-strategy/main': () => import('./strategy/ActivityStrategy.vue'),
  'subpackages/packageForActivity/activity-strategy-video/main': () => import('./strategy/ActivityStrategyVideo.vue'),
} satisfies PageMap
