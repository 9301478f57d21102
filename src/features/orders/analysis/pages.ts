/*
 * Maps the two overview routes to their pages, each imported when its function runs.
 */
import type { PageMap } from '@/runtime/types'

export default {
  'subpackages/packageForAsyncForDIZE/order-overview/index': () => import('./OrderOverviewPage.vue'),
  'subpackages/packageForAsyncForDIZE/order-30d-overview/index': () => import('./Order30dOverviewPage.vue'),
} satisfies PageMap
