/*
 * Maps the order page's route to a component loaded on demand.
 */
import type { PageMap } from '@/runtime/types'

export default {
  'subpackages/packageForZevo/my-order/main': () => import('./MyOrderPage.vue'),
} satisfies PageMap
