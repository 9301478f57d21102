/*
 * Maps the routes for live slices, which share one path prefix, to functions that import a page
 * when it is first needed.
 */
import type { PageMap } from '@/runtime/types'

const area = 'subpackages/packageForLiveSlice'

export default {
  [`${area}/material-download-list/main`]: () => import('./downloads/DownloadManagerPage.vue'),
  [`${area}/material-download/main`]: () => import('./materials/MaterialDownloadPage.vue'),
  [`${area}/material-preview/main`]: () => import('./materials/MaterialPreviewPage.vue'),
  [`${area}/material-editing/main`]: () => import('./materials/MaterialEditingPage.vue'),
} satisfies PageMap
