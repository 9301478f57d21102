import type { Query } from '@/runtime/types'

/**
 * The goods tab shows one platform at a time. Each platform has its own component, created when the user chooses it.
 * The component uses the page's hooks (onShow, onPullDownRefresh, onReachBottom, scrollPage) and needs little from the tab.
 */
export interface GoodsHomeProps {
  pageOffsetTop: number
  /** The query with which the tab was opened. */
  pageOptions: Query
}

export interface GoodsHomeEmits {
  /** Sets the text of the search box in the tab's header. */
  keywordChange: [text: string]
  /** Opens the platform's customer service. */
  openKF: []
}

export interface GoodsHomeExposed {
  /** Called when the user taps the search box. */
  openSearchPage: () => void
  /** Called when the user clears the search. */
  clearKeyword?: () => void
}
