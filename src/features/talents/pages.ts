/*
 * Maps two page paths to components that are imported on demand.
 */
import type { PageMap } from '@/runtime/types'

export default {
  'subpackages/packageForfunct/home-page/main': () => import('./board/TalentBoardPage.vue'),
  'pages/funct/main': () => import('./board/OldBoardAddress.vue'),
} satisfies PageMap
