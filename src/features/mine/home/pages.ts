/*
 * Connects the path of one page with its component, which is loaded when first needed.
 */
import type { PageMap } from '@/runtime/types'

export default {
  'pages/mine/main': () => import('./MinePage.vue'),
} satisfies PageMap
