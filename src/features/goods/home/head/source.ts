import type { Tile } from './tiles'
import type { GoldenItem } from '@/trade/operator/configured'
import type { PlatformId } from '@/trade/platforms/platforms'

/** What a menu shows of its entries; each platform knows more of its own. */
export type MenuItem = Pick<GoldenItem, 'config_page_id' | 'title' | 'icon' | 'tip'>
export interface MenuBadge { text: string, isOn: boolean }

/** What the operator puts above a platform's goods, and where it leads; `HomeHead` draws it. */
export interface HeadSource<Entry extends MenuItem = GoldenItem> {
  platformId: PlatformId
  /** Of the ads that are its banners. */
  bannerSlot: string
  /** A row that always stands. */
  loadRow: () => Promise<Entry[]>
  /** Pages of further entries below it. */
  loadFurther?: () => Promise<Entry[]>
  /** Once there, the menu is not asked for again. */
  keepsMenu?: boolean
  /** `toGoods` brings the list below into view. */
  openEntry: (entry: Entry, place: 'row' | 'pages', toGoods: () => void) => void
  /** Called when the menu is made. */
  useBadges?: () => (entry: Entry) => MenuBadge | undefined
  /** By what analytics knows an entry; by default its configured page. */
  trackedBy?: 'menu_key'
  tiles?: { load: () => Promise<Tile[]>, open: (tile: Tile) => void }
  /** What stores that review the app must not see: menu entries and banners by their ids. */
  hiddenInReview: { entries?: string[], banners?: number[], tiles?: boolean }
}
