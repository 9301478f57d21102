import type { PageMap } from '@/runtime/types'

export default {
  'pages/monetization/main': () => import('./home/DiscoverTabPage.vue'),
  'subpackages/packageForPromotion/discovery-rank/main': () => import('./home/DiscoveryRankPage.vue'),
  'subpackages/packageForPromotion/home/main': () => import('./monetization/MonetizationHomePage.vue'),
  'subpackages/packageForPromotion/introduction-landing/main': () => import('./monetization/IntroductionLandingPage.vue'),
} satisfies PageMap
