/*
 * Maps each page's address to a function that imports the page's component only when it is called.
 */
import type { PageMap } from '@/runtime/types'

export default {
  'subpackages/packageForWorkBox/team-introduce-page/main': () => import('./TeamIntroducePage.vue'),
  'subpackages/packageForWorkBox/team-manage-page/auth': () => import('./TeamManageAuthPage.vue'),
  'subpackages/packageForWorkBox/team-manage-page/main': () => import('./TeamManagePage.vue'),
} satisfies PageMap
