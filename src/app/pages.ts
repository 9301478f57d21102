import type { PageLoader, PageMap } from '@/runtime/types'
import AppStartPage from './pages/AppStartPage.vue'

/** The pages that belong to no feature. */
const own: PageMap = {
  // Part of the first chunk: it is shown first, and for a moment only.
  'pages/app-start/main': () => Promise.resolve({ default: AppStartPage }),
  'subpackages/packageForspecial/web-view/main': () => import('./pages/WebViewPage.vue'),
  'app-update/popup': () => import('./pages/UpdatePopup.vue'),
  ...(import.meta.env.DEV || import.meta.env.VITE_GALLERY) && {
    gallery: () => import('@/app/gallery/GalleryPage.vue'),
    'gallery-broken': () => import('@/app/gallery/BrokenPage.vue'),
  },
}

const features = import.meta.glob<PageMap>('../features/**/pages.ts', { eager: true, import: 'default' })
const pages: PageMap = Object.assign({}, own, ...Object.values(features))

export const loadPage = (route: string): ReturnType<PageLoader> =>
  (pages[route] ?? (() => import('./pages/ComingPage.vue')))()
