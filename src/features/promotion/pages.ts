/*
 * Ties the paths of the promotion pages to functions that import their Vue components. A module is
 * fetched when its function is called, so listing a page here doesn't load it. Some paths are
 * written out again elsewhere: projects.ts holds those of the task detail, the promotion manage
 * page and the income page, there with a slash in front. Whoever renames such a key has to change
 * both places.
 */
import type { PageMap } from '@/runtime/types'

/**
 * The keys have no slash in front. The tab page `pages/monetization/main` opens the discover
 * component, while the monetization home has its own path in the subpackage. `satisfies` checks
 * the shape without widening the type of the keys.
 */
export default {
  'pages/monetization/main': () => import('./home/DiscoverTabPage.vue'),
  'subpackages/packageForPromotion/discovery-rank/main': () => import('./home/DiscoveryRankPage.vue'),
  'subpackages/packageForPromotion/home/main': () => import('./monetization/MonetizationHomePage.vue'),
  'subpackages/packageForPromotion/introduction-landing/main': () => import('./monetization/IntroductionLandingPage.vue'),
  'subpackages/packageForPromotion/account/main': () => import('./accounts/PromotionAccountPage.vue'),
  'subpackages/packageForPromotion/account/add': () => import('./accounts/PromotionAccountAddPage.vue'),
  'subpackages/packageForPromotion/account/detail': () => import('./accounts/PromotionAccountDetailPage.vue'),
  'subpackages/packageForPromotion/task-detail/main': () => import('./tasks/detail/TaskDetailPage.vue'),
  'subpackages/packageForPromotion/official-task-link/main': () => import('./tasks/official/OfficialTaskLinkPage.vue'),
  'subpackages/packageForPromotion/promotion-manage/main': () => import('./records/PromotionManagePage.vue'),
  'subpackages/packageForPromotion/backfill-detail/main': () => import('./records/BackfillDetailPage.vue'),
  'subpackages/packageForPromotion/promotion-record/main': () => import('./records/PromotionRecordPage.vue'),
  'subpackages/packageForPromotion/message-target/main': () => import('./records/MessageTargetPage.vue'),
  'subpackages/packageForPromotion/promoter-center/main': () => import('./promoters/PromoterCenterPage.vue'),
  'subpackages/packageForPromotion/promoter-center/income/main': () => import('./promoters/PromoterIncomePage.vue'),
  'subpackages/packageForPromotion/invite-friends/main': () => import('./promoters/InviteFriendsPage.vue'),
  'subpackages/packageForPromotion/noAuth/main': () => import('./NoAuthPage.vue'),
  'subpackages/packageForPromotion/income/main': () => import('./income/PromotionIncomePage.vue'),
  'subpackages/packageForPromotion/promotion-book/main': () => import('./books/PromotionBookPage.vue'),
  'subpackages/packageForPromotion/promotion-book-detail/main': () => import('./books/PromotionBookDetailPage.vue'),
} satisfies PageMap
