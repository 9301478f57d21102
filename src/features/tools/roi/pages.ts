/*
 * Maps the route of the calculators to their page, loaded on demand.
 */
import type { PageMap } from '@/runtime/types'

export default {
  'subpackages/packageForToolbox/roi-compute/main': () => import('./RoiPage.vue'),
} satisfies PageMap
