import type { PageMap } from '@/runtime/types'

export default {
  'subpackages/packageForMpVelquarin/private-domain-guide/main': () => import('./PrivateDomainGuidePage.vue'),
  'subpackages/packageForKSHome/main': () => import('./KsHomeRedirectPage.vue'),
  // No page links to these three, but their addresses must keep working.
  'subpackages/packageForAsync/demo/main': () => import('./DemoPage.vue'),
  'subpackages/packageForAsyncForHome/demo/main': () => import('./DemoPage.vue'),
  'subpackages/packageForAsyncForECommerce/demo/main': () => import('./ECommerceAsyncPackageEntry.vue'),
} satisfies PageMap
