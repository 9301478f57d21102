/*
 * Gives each route of the community a function that imports its page, so a page's code is fetched
 * when that function is called and not together with this map. The lists of followed accounts and
 * of fans share one component.
 */
import type { PageMap } from '@/runtime/types'

/**
 * `satisfies` checks the entries against `PageMap` but keeps the exact paths as the type's keys.
 */
export default {
  'subpackages/packageForCommunity/home/main': () => import('./home/CommunityHomePage.vue'),
  'subpackages/packageForCommunity/circle-list/main': () => import('./circles/CircleListPage.vue'),
  'subpackages/packageForCommunity/circle-detail/main': () => import('./circles/CircleDetailPage.vue'),
  'subpackages/packageForCommunity/topic-top/main': () => import('./topics/TopicTopPage.vue'),
  'subpackages/packageForCommunity/topic-detail/main': () => import('./topics/TopicDetailPage.vue'),
  'subpackages/packageForCommunity/post-detail/main': () => import('./detail/PostDetailPage.vue'),
  'subpackages/packageForCommunity/profile/main': () => import('./profile/ProfilePage.vue'),
  'subpackages/packageForCommunity/follow-list/main': () => import('./people/PeoplePage.vue'),
  'subpackages/packageForCommunity/fans-list/main': () => import('./people/PeoplePage.vue'),
  'subpackages/packageForCommunity/search/main': () => import('./search/CommunitySearchPage.vue'),
  'subpackages/packageForCommunity/report/main': () => import('./report/ReportPage.vue'),
  'subpackages/packageForCommunity/post-edit/main': () => import('./post-edit/CommunityPostEdit.vue'),
} satisfies PageMap
