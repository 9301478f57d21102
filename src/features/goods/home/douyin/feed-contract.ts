/** The tabs of Douyin's home: recommended goods (0), campaigns (4) and boards of the hottest goods (1 to 3). */
export const selectionTabs = [
  { value: 0, label: '推荐' },
  { value: 4, label: '投流品' },
  { value: 1, label: '爆品榜' },
  { value: 2, label: '趋势榜' },
  { value: 3, label: '热推榜' },
] as const
export type SelectionType = (typeof selectionTabs)[number]['value']

/**
 * The props of `feed/DouyinFeed.vue`. It uses the page's hooks for refreshing and paging, opens details and sheets
 * itself, and may have its own sticky bar at `top: var(--below-tabs)`.
 */
export interface DouyinFeedProps {
  type: SelectionType
  /** True while the tabs stick below the header. */
  isPinned: boolean
  /** The share by which the user came, from the link that opened the tab; may be empty. */
  shareId: string
  channel: string
}

export interface DouyinFeedEmits {
  /** The name of the chosen pallet, for the first tab's label; may be empty. */
  palletChange: [name: string]
  /** Asks to scroll the tabs to the top, e.g. before a panel opens below them. */
  toTabs: []
}

export interface DouyinFeedExposed {
  /** Called when the user taps the active first tab again. */
  togglePallet: () => void
}
