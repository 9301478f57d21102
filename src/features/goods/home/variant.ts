import type { Query } from '@/runtime/types'

/**
 * The goods tab shows one platform at a time; each is a component of its own, made anew when its platform is chosen.
 * It uses the page's own hooks (onShow, onPullDownRefresh, onReachBottom, scrollPage) and asks the tab for little else.
 */
export interface GoodsHomeProps {
  pageOffsetTop: number
  /** What the tab was opened with. */
  pageOptions: Query
}

export interface GoodsHomeEmits {
  /** The text of the search box in the tab's header. */
  keywordChange: [text: string]
  /** The customer service of this platform. */
  openKF: []
}

export interface GoodsHomeExposed {
  /** The search box was tapped. */
  openSearchPage: () => void
  /** The search was cleared. */
  clearKeyword?: () => void
}
