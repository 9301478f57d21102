/*
 * Maps the learning centre's routes to functions that import their pages, so a page's code is
 * loaded only when its function is called.
 */
import type { PageMap } from '@/runtime/types'

export default {
  'subpackages/packageForLearningCenter/home/main': () => import('./LearningCenterHome.vue'),
  'subpackages/packageForLearningCenter/course/main': () => import('./CourseDetailPage.vue'),
  'subpackages/packageForLearningCenter/section/main': () => import('./CourseSectionPage.vue'),
  'subpackages/packageForLearningCenter/payment/main': () => import('./CoursePaymentPage.vue'),
  'subpackages/packageForLearningCenter/orders/main': () => import('./CourseOrdersPage.vue'),
} satisfies PageMap
