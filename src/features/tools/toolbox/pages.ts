/*
 * Maps the routes of the tools tab and the toolbox to pages loaded on demand.
 */
import type { PageMap } from '@/runtime/types'

export default {
  'pages/tools/main': () => import('./ToolsTabPage.vue'),
  'subpackages/packageForWorkBox/toolbox/main': () => import('./ToolboxPage.vue'),
} satisfies PageMap
