/*
 * Maps the coin page paths to their components. Each entry is a function around a dynamic import,
 * so a page's code loads when its route is first opened.
 */
import type { PageMap } from '@/runtime/types'

/**
 * The keys equal the values of coinRoutes without the leading slash. `satisfies` checks the map
 * against PageMap but keeps the exact keys in its type.
 */
export default {
  'subpackages/packageForIntegrationCenter/integration-center/main': () => import('./home/IntegrationCenterPage.vue'),
  'subpackages/packageForIntegrationCenter/integration-center/access-denied': () => import('./AccessDenied.vue'),
  'subpackages/packageForIntegrationCenter/integration-shop/main': () => import('./shop/IntegrationShop.vue'),
  'subpackages/packageForIntegrationCenter/integration-lottery/main': () => import('./lottery/IntegrationLottery.vue'),
  'subpackages/packageForIntegrationCenter/integration-lottery-record/main': () => import('./lottery/IntegrationLotteryRecord.vue'),
  'subpackages/packageForIntegrationCenter/integration-record/main': () => import('./records/IntegrationRecord.vue'),
  'subpackages/packageForIntegrationCenter/integration-buy-record/main': () => import('./exchanges/IntegrationBuyRecord.vue'),
  'subpackages/packageForIntegrationCenter/integration-buy-record-detail/main': () => import('./exchanges/IntegrationBuyRecordDetail.vue'),
} satisfies PageMap
