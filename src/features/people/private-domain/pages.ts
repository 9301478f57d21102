import type { PageMap } from '@/runtime/types'

export default {
  'subpackages/packageForMpVelquarin/private-domain-guide/main': () => import('./PrivateDomainGuidePage.vue'),
  'subpackages/packageForKSHome/main': () => import('./KsHomeRedirectPage.vue'),
  // Nobody leads to these three; they keep their addresses.
  'subpackages/packageForAsync/demo/main': () => import('./DemoPage.vue'),
  'subpackages/packageForAsyncForHome/demo/main': () => import('./DemoPage.vue'),
  'subpackages/packageForAsyncForECommerce/demo/main': () => import('./ECommerceAsyncPackageEntry.vue'),
} satisfies PageMap
