/*
 * Maps each page path to a function that imports its Vue component. The imports are dynamic, so a
 * component's module is requested only when its loader is called, not when this map is read.
 */
import type { PageMap } from '@/runtime/types'

/**
 * The keys have no leading slash, while a link to the same page, such as `MY_TASKS` in
 * seeding/routes.ts, has one. A path changed here must change there too. `satisfies` checks the
 * entries against `PageMap` but keeps the exact keys in the exported type.
 */
export default {
  'subpackages/packageForActivity/activity-sell-king/main': () => import('./sell-king/ActivitySellKing.vue'),
  'subpackages/packageForActivity/activity-sell-king-goods/main': () => import('./sell-king/ActivitySellKingGoods.vue'),
  'subpackages/packageForActivity/activity-strategy/main': () => import('./strategy/ActivityStrategy.vue'),
  'subpackages/packageForActivity/activity-strategy-video/main': () => import('./strategy/ActivityStrategyVideo.vue'),
  'subpackages/packageForActivity/activity-video-seeding-list/main': () => import('./seeding/ActivityVideoSeedingList.vue'),
  'subpackages/packageForActivity/activity-video-seeding-detail/main': () => import('./seeding/detail/ActivityVideoSeedingDetail.vue'),
  'subpackages/packageForActivity/activity-video-seeding-my-task/main': () => import('./seeding/mine/ActivityVideoSeedingMyTask.vue'),
  'subpackages/packageForActivity/activity-video-seeding-task-detail/main': () => import('./seeding/mine/ActivityVideoSeedingTaskDetail.vue'),
  'subpackages/packageForActivity/activity-campaign-list/main': () => import('./campaigns/ActivityCampaignList.vue'),
  'subpackages/packageForActivity/activity-campaign-detail/main': () => import('./campaigns/ActivityCampaignDetail.vue'),
  'subpackages/packageForActivity/activity-campaign-my/main': () => import('./campaigns/ActivityCampaignMy.vue'),
  'subpackages/packageForActivity/recommend-goods/main': () => import('./campaigns/CampaignRecommendGoods.vue'),
  'subpackages/packageForActivity/activity-poster/main': () => import('./ActivityPosterPage.vue'),
} satisfies PageMap
