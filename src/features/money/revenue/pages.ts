/*
 * Maps three page addresses to their components; each is imported only when its function is
 * called.
 */
import type { PageMap } from '@/runtime/types'

export default {
  'subpackages/packageFormine/revenue/main': () => import('./RevenuePage.vue'),
  'subpackages/packageFormine/revenue-analysis/main': () => import('./RevenueAnalysisPage.vue'),
  'subpackages/packageFormine/revenue-share/main': () => import('./RevenueSharePage.vue'),
} satisfies PageMap
