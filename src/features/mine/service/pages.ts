import type { PageMap } from '@/runtime/types'

/** Links from outside of the app lead here, to customer service and communities. */
export default {
  'subpackages/packageFormine/private-sphere-floor/main': () => import('./PrivateSphereFloor.vue'),
  'subpackages/packageFormine/official-community-floor/main': () => import('./OfficialCommunityFloor.vue'),
  'subpackages/packageFormine/community-customer-service/main': () => import('./CommunityCustomerService.vue'),
} satisfies PageMap
