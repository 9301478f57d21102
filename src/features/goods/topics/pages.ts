/*
 * Maps the two topic routes to pages that load when first opened.
 */
import type { PageMap } from '@/runtime/types'

export default {
  'subpackages/packageForActivity/theme-activity/main': () => import('./ThemeActivityPage.vue'),
  'subpackages/packageForActivity/theme-detail/main': () => import('./ThemeDetailPage.vue'),
} satisfies PageMap
