/*
 * Maps the routes of this area to functions that import their page components. The imports are
 * dynamic, so a page's module is requested when its function is called and not when this map is
 * loaded. Keys are paths without a query; parameters such as apply_id are added behind them in
 * links.
 */
import type { PageMap } from '@/runtime/types'

/**
 * Links elsewhere spell these paths out as text, so a renamed key breaks them without a type error
 * here. The satisfies clause checks the entries against PageMap but keeps the exact keys in the
 * exported type.
 */
export default {
  'subpackages/packageForLiveSlice/talent-market/main': () => import('./hub/TalentMarketPage.vue'),
  'subpackages/packageForLiveSlice/newbie-training-camp/main': () => import('./landing/NewbieTrainingCampPage.vue'),
  'subpackages/packageForLiveSlice/slice-circle/main': () => import('./landing/SliceCirclePage.vue'),
  'subpackages/packageForLiveSlice/ip-settle/main': () => import('./landing/IpSettlePage.vue'),
  'subpackages/packageForLiveSlice/team-cooperation/main': () => import('./landing/TeamCooperationPage.vue'),
  'subpackages/packageForLiveSlice/slice-guide-step/main': () => import('./landing/SliceGuideStepPage.vue'),
  'subpackages/packageForLiveSlice/apply-authorization/main': () => import('./application/ApplicationPage.vue'),
  'subpackages/packageForLiveSlice/ip-bind/main': () => import('./authorisation/IpBindPage.vue'),
  'subpackages/packageForLiveSlice/apply-progress/main': () => import('./progress/ApplyProgressPage.vue'),
  'subpackages/packageForLiveSlice/apply-entry/main': () => import('./progress/ApplyEntryPage.vue'),
  'subpackages/packageForLiveSlice/koc-four-piece/main': () => import('./progress/KocFourPiecePage.vue'),
  'subpackages/packageForLiveSlice/koc-four-piece-faq/main': () => import('./progress/KocFourPieceFaqPage.vue'),
  'subpackages/packageForLiveSlice/faq/list': () => import('./help/SliceFaqListPage.vue'),
  'subpackages/packageForLiveSlice/faq/detail': () => import('./help/SliceFaqDetailPage.vue'),
  'subpackages/packageForLiveSlice/live-slice-helper/main': () => import('./help/LiveSliceHelperPage.vue'),
  'subpackages/packageForLiveSlice/whats-live-slice/main': () => import('./help/WhatsLiveSlicePage.vue'),
} satisfies PageMap
