import type { PageLoader, PageMap } from '@/runtime/types'

/** The pages that belong to no feature. */
const own: PageMap = {
  'pages/app-start/main': () => import('./pages/AppStartPage.vue'),
  'app-update/popup': () => import('./pages/UpdatePopup.vue'),
}

const features = import.meta.glob<PageMap>('../features/*/pages.ts', { eager: true, import: 'default' })
const pages: PageMap = Object.assign({}, own, ...Object.values(features))

export const loadPage = (route: string): ReturnType<PageLoader> =>
  (pages[route] ?? (() => import('./pages/ComingPage.vue')))()
