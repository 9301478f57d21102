/*
 * Maps the showcase routes to their pages, each behind a function that imports the component when
 * called.
 */
import type { PageMap } from '@/runtime/types'

export default {
  'subpackages/packageForWorkBox/shopwindow-increase/main': () => import('./ShowcaseManagementPage.vue'),
  'subpackages/packageForWorkBox/shopwindow-increase/use-tutorial': () => import('./tutorial/UpgradeTutorialPage.vue'),
  'subpackages/packageForWxZevo/showcase-page/main': () => import('./weixin/WxShowcasePage.vue'),
} satisfies PageMap
