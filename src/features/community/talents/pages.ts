/*
 * Maps the routes for boards, profiles, visitors and settings to functions that import their pages
 * on demand. The routes for excellent accounts and excellent goods share `ShownItemsPage.vue`, so
 * a change to that component affects both.
 */
import type { PageMap } from '@/runtime/types'

/**
 * `pages/funct/main` has to stay a route of its own: the board's test opens it and expects to
 * arrive at `home-page/main` with `platform` kept.
 */
export default {
  'subpackages/packageForfunct/home-page/main': () => import('./board/TalentBoardPage.vue'),
  'pages/funct/main': () => import('./board/OldBoardAddress.vue'),
  'subpackages/packageFormine/rank-set-baseInfo/main': () => import('./settings/ProfileTextPage.vue'),
  'subpackages/packageFormine/rank-set-organ/main': () => import('./settings/PhotoWallPage.vue'),
  'subpackages/packageFormine/set-rank-excellent-account/main': () => import('./settings/ShownItemsPage.vue'),
  'subpackages/packageFormine/set-rank-excellent-good/main': () => import('./settings/ShownItemsPage.vue'),
  'subpackages/packageFormine/rank-methods/main': () => import('./settings/RankRulesPage.vue'),
  'subpackages/packageForfunct/experts-detail/main': () => import('./profile/ExpertsDetail.vue'),
  'subpackages/packageForfunct/talent-page/main': () => import('./talent/TalentPage.vue'),
  'subpackages/packageForfunct/douyin-data-account/main': () => import('./talent/DouyinAccountChoice.vue'),
  'subpackages/packageForfunct/label-user-list/main': () => import('./people/LabelUserList.vue'),
  'subpackages/packageForfunct/visitor-list/main': () => import('./people/VisitorList.vue'),
  'subpackages/packageForfunct/rank-record/main': () => import('./people/RankRecord.vue'),
} satisfies PageMap
