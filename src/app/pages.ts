import type { PageLoader, PageMap } from '@/runtime/types'
import orderPages from '@/features/orders/home/pages'

/** Pages that are known without the features' route tables. */
const own: PageMap = {
  // Included here, so that the first tab doesn't wait for the other pages' tables.
  ...orderPages,
  'pages/app-start/main': () => import('./pages/AppStartPage.vue'),
  'subpackages/packageForspecial/web-view/main': () => import('./pages/WebViewPage.vue'),
  'app-update/popup': () => import('./pages/UpdatePopup.vue'),
  ...(import.meta.env.DEV || import.meta.env.VITE_GALLERY) && {
    gallery: () => import('@/app/gallery/GalleryPage.vue'),
    'gallery-broken': () => import('@/app/gallery/BrokenPage.vue'),
  },
}

export async function loadPage(route: string): ReturnType<PageLoader> {
  const page = own[route] ?? (await import('./feature-pages')).featurePages[route]
  return page ? page() : import('./pages/ComingPage.vue')
}
