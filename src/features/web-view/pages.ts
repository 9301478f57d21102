/*
 * Maps a page's path to a loader that imports its component on demand.
 */
import type { PageMap } from '@/runtime/types'

export default {
  'subpackages/packageForspecial/web-view/main': () => import('./WebViewPage.vue'),
} satisfies PageMap
