/** Below the tabs of Douyin's home: what was picked for somebody (0), campaigns (4), or a board of the hottest goods (1 to 3). */
export const selectionTabs = [
  { value: 0, label: '推荐' },
  { value: 4, label: '投流品' },
  { value: 1, label: '爆品榜' },
  { value: 2, label: '趋势榜' },
  { value: 3, label: '热推榜' },
] as const
export type SelectionType = (typeof selectionTabs)[number]['value']

/**
 * What `feed/DouyinFeed.vue` is told. It uses the page's own hooks for refreshing and paging, opens details and sheets
 * itself, and may let a bar of its own stick at `top: var(--below-tabs)`.
 */
export interface DouyinFeedProps {
  type: SelectionType
  /** The tabs stick below the header. */
  isPinned: boolean
  /** Who recommended the goods, from the link that opened the tab; else empty. */
  shareId: string
  channel: string
}

export interface DouyinFeedEmits {
  /** The name of the chosen pallet, which becomes the first tab's label; empty: none. */
  palletChange: [name: string]
  /** Brings the tabs to their sticking place, e.g. before a panel opens below them. */
  toTabs: []
}

export interface DouyinFeedExposed {
  /** The first tab was tapped again. */
  togglePallet: () => void
}
