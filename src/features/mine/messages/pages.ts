/*
 * Connects the paths of the message centre's list and detail pages with components loaded on
 * demand.
 */
import type { PageMap } from '@/runtime/types'

export default {
  'subpackages/packageForMessageCenter/home/main': () => import('./MessageCenterHome.vue'),
  'subpackages/packageForMessageCenter/detail/main': () => import('./MessageCenterDetail.vue'),
} satisfies PageMap
