/*
 * Maps two page paths to loaders; a page's code is imported only when its loader runs.
 */
import type { PageMap } from '@/runtime/types'

export default {
  'subpackages/packageForspecial/new-user/main': () => import('./NewUserGiftPage.vue'),
  'subpackages/packageForspecial/cite-landing-page/main': () => import('./CiteLandingPage.vue'),
} satisfies PageMap
