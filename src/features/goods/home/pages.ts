/*
 * Maps the goods tab's path to its page, imported on demand.
 */
import type { PageMap } from '@/runtime/types'

export default {
  'pages/inspection/main': () => import('./GoodsTabPage.vue'),
} satisfies PageMap
