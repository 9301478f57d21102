import type { PageMap } from '@/runtime/types'

export default {
  'subpackages/packageForWorkBox/shopwindow-increase/main': () => import('./ShowcaseManagementPage.vue'),
} satisfies PageMap
