import type { Tile } from './tiles'
import type { GoldenItem } from '@/trade/operator/configured'
import type { PlatformId } from '@/trade/platforms/platforms'

/** The fields that every menu entry has; each platform adds its own. */
export type MenuItem = Pick<GoldenItem, 'config_page_id' | 'title' | 'icon' | 'tip'>
export interface MenuBadge { text: string, isOn: boolean }

/** The data and actions of a platform's `HomeHead`. */
export interface HeadSource<Entry extends MenuItem = GoldenItem> {
  platformId: PlatformId
  /** The id of the ads that are shown as banners. */
  bannerSlot: string
  /** The fixed row of the menu. */
  loadRow: () => Promise<Entry[]>
  /** The pages of further entries below it. */
  loadFurther?: () => Promise<Entry[]>
  /** The menu is loaded only once. */
  keepsMenu?: boolean
  /** `toGoods` scrolls to the list below. */
  openEntry: (entry: Entry, place: 'row' | 'pages', toGoods: () => void) => void
  /** Called in the menu's `setup`, so it may use hooks. */
  useBadges?: () => (entry: Entry) => MenuBadge | undefined
  /** The key of an entry in analytics; by default its configured page. */
  trackedBy?: 'menu_key'
  tiles?: { load: () => Promise<Tile[]>, open: (tile: Tile) => void }
  /** Ids of the menu entries and banners that are hidden while app stores review the app. */
  hiddenInReview: { entries?: string[], banners?: number[], tiles?: boolean }
}
