/*
 * Maps the route paths of the material screens to their page components; each sits behind a
 * dynamic import, so a component's code is requested only when its function is called.
 */
import type { PageMap } from '@/runtime/types'

export default {
  'subpackages/packageForMaterial/material-home/main': () => import('./library/MaterialHomePage.vue'),
  'subpackages/packageForMaterial/material-detail/main': () => import('./detail/MaterialDetailPage.vue'),
  'subpackages/packageForMaterial/ident-material-detail/main': () => import('./ident/IdentMaterialPage.vue'),
  'subpackages/packageForMaterial/hot-video-info/main': () => import('./hot-video/HotVideoInfoPage.vue'),
  'subpackages/packageForMaterial/material-player/main': () => import('./player/MaterialPlayerPage.vue'),
} satisfies PageMap
