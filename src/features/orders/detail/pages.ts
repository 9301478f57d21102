/*
 * Ties the page's route to a dynamic import, so its code loads on demand.
 */
import type { PageMap } from '@/runtime/types'

export default {
  'subpackages/packageForAsyncForDIZE/order-detail/main': () => import('./OrderDetailPage.vue'),
} satisfies PageMap
