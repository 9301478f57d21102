/*
 * Links the routes of the sample pages to loaders that import each page's component only when
 * called; `satisfies` checks the map against `PageMap` without widening its keys.
 */
import type { PageMap } from '@/runtime/types'

export default {
  'subpackages/packageForZevo/application-inspection/main': () => import('./application/SampleApplicationPage.vue'),
  'subpackages/packageForSample/sample-manage/main': () => import('./SampleManagePage.vue'),
  'subpackages/packageForSample/sample-detail/main': () => import('./detail/SampleDetailPage.vue'),
  'subpackages/packageForSample/sample-cancel/main': () => import('./forms/SampleCancelPage.vue'),
  'subpackages/packageForSample/sample-homework/main': () => import('./forms/SampleHomeworkPage.vue'),
} satisfies PageMap
