import type { PageMap } from '@/runtime/types'

export default {
  'subpackages/packageForZevo/selection-library/main': () => import('./SelectionLibraryPage.vue'),
  'subpackages/packageForZevo/selection-search/main': () => import('./search/SelectionSearchPage.vue'),
} satisfies PageMap
