import type { Query } from '@/runtime/types'

/**
 * Showcase management shows the showcases of one platform at a time; each is a component of its own, made anew when its
 * platform is chosen. It uses the page's own hooks (onShow, onPullDownRefresh, onReachBottom, scrollPage).
 */
export interface ShowcaseBodyProps {
  /** What the page was opened with; a new record when a link asks the open page for something else. */
  routeOptions: Query
}

export interface ShowcaseBodyExposed {
  /** The page is being shared. */
  onBeforeShare?: () => void
}
