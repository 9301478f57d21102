/*
 * Maps page paths to functions that import a page component when called, so that loading the map
 * doesn't load the pages themselves. Both operation-log paths lead to one component, and
 * `satisfies` checks the entries against `PageMap` without widening the object's own type.
 */
import type { PageMap } from '@/runtime/types'

export default {
  'subpackages/packageForWorkBox/shopwindow-increase/main': () => import('./ShowcaseManagementPage.vue'),
  'subpackages/packageForWorkBox/shopwindow-increase/use-tutorial': () => import('./tutorial/UpgradeTutorialPage.vue'),
  'subpackages/packageForWorkBox/kuaishou-shelf-management/main': () => import('./kuaishou/KuaishouShelfManagementPage.vue'),
  'subpackages/packageForWorkBox/kuaishou-shelf-management/setting': () => import('./kuaishou/KuaishouShelfSettingPage.vue'),
  'subpackages/packageForKsZevo/operation-log/main': () => import('./kuaishou/OperationLogPage.vue'),
  'subpackages/packageForWxZevo/operation-log/main': () => import('./kuaishou/OperationLogPage.vue'),
  'subpackages/packageForWxZevo/showcase-page/main': () => import('./weixin/WxShowcasePage.vue'),
} satisfies PageMap
