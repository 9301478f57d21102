import type { PageMap } from '@/runtime/types'

export default {
  'pages/monetization/main': () => import('./home/DiscoverTabPage.vue'),
  'subpackages/packageForPromotion/discovery-rank/main': () => import('./home/DiscoveryRankPage.vue'),
  'subpackages/packageForPromotion/home/main': () => import('./monetization/MonetizationHomePage.vue'),
  'subpackages/packageForPromotion/introduction-landing/main': () => import('./monetization/IntroductionLandingPage.vue'),
  'subpackages/packageForPromotion/account/main': () => import('./accounts/PromotionAccountPage.vue'),
  'subpackages/packageForPromotion/account/add': () => import('./accounts/PromotionAccountAddPage.vue'),
  'subpackages/packageForPromotion/account/detail': () => import('./accounts/PromotionAccountDetailPage.vue'),
} satisfies PageMap
