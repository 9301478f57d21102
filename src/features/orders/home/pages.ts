/*
 * Maps the page path to a loader that imports its component only when called.
 */
import type { PageMap } from '@/runtime/types'

export default {
  'pages/index/main': () => import('./OrderTabPage.vue'),
} satisfies PageMap
