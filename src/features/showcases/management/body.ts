import type { Query } from '@/runtime/types'

/**
 * Showcase management shows one platform at a time. Each platform is a component, created again whenever its
 * platform is chosen. It uses the hooks of the page (onShow, onPullDownRefresh, onReachBottom, scrollPage).
 */
export interface ShowcaseBodyProps {
  /** The page's parameters; a new object when another link opens the same page. */
  routeOptions: Query
}

export interface ShowcaseBodyExposed {
  /** The page is being shared. */
  onBeforeShare?: () => void
}
