/*
 * Maps page paths to functions that import the page components, so a page's code is requested only
 * when its function is called. These paths have no leading slash, unlike those in hand-over.ts;
 * both must otherwise agree for navigation to find the page.
 */
import type { PageMap } from '@/runtime/types'

const area = 'subpackages/packageForLiveSlice'

export default {
  [`${area}/material-download-list/main`]: () => import('./downloads/DownloadManagerPage.vue'),
  [`${area}/material-download/main`]: () => import('./materials/MaterialDownloadPage.vue'),
  [`${area}/material-preview/main`]: () => import('./materials/MaterialPreviewPage.vue'),
  [`${area}/material-editing/main`]: () => import('./materials/MaterialEditingPage.vue'),
  [`${area}/live-list/main`]: () => import('./lives/LiveListPage.vue'),
  [`${area}/material-download-app/main`]: () => import('./lives/MaterialDownloadAppPage.vue'),
  [`${area}/ip-product-preview/main`]: () => import('./workbench/IpProductPreviewPage.vue'),
  [`${area}/my-workbenches/main`]: () => import('./workbench/WorkbenchPage.vue'),
} satisfies PageMap
