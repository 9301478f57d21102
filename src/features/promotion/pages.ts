import type { PageMap } from '@/runtime/types'

export default {
  'pages/monetization/main': () => import('./home/DiscoverTabPage.vue'),
  'subpackages/packageForPromotion/discovery-rank/main': () => import('./home/DiscoveryRankPage.vue'),
} satisfies PageMap
