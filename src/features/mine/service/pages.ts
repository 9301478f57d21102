import type { PageMap } from '@/runtime/types'

/** Pages of customer service and communities, opened by links from outside the app. */
export default {
  'subpackages/packageFormine/private-sphere-floor/main': () => import('./PrivateSphereFloor.vue'),
  'subpackages/packageFormine/official-community-floor/main': () => import('./OfficialCommunityFloor.vue'),
  'subpackages/packageFormine/community-customer-service/main': () => import('./CommunityCustomerService.vue'),
} satisfies PageMap
