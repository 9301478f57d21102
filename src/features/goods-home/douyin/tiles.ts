/*
 * Chooses which of the operator's tiles are shown above Douyin's goods, works out where each one
 * leads and handles a tap on it. Arranging tiles and building links have no side effects;
 * `openTile` ties the rest together. It builds the link once, so analytics, navigation and the
 * back end's report all get the same address. Analytics and navigation happen for everybody, the
 * reports only for those who are logged in.
 */
import type { ChipTile } from './api'
import { pictureUrl } from '@/core/addresses'
import { trackTileClick } from '@/core/analytics/tiles'
import { openConfigLink } from '@/core/config-link'
import { LoginTokenStore } from '@/core/login-token'
import { PlatformId } from '@/core/platforms'
import { useGoodsShareReportStore } from '@/core/stores/goods-share-report'
import { reportPalletTile } from './api'

/** The picture tiles that the operator puts above the goods. */
export enum TileSize { MAIN = 1, SUB = 2 }
enum DataType { THEME = 1, PALLET = 2, PAGE = 4 }
const MAIN_TILE_OFF = 2

const PAGE = '/pages/inspection/main'

/**
 * An `id` of 0 still counts, since `??` passes over only null and undefined; 0 also stands for a
 * tile without either id.
 */
export const tileId = ({ id, config_tile_id = 0 }: ChipTile): number => id ?? config_tile_id
export const tilePosition = ({ tile_position, sort = 0 }: ChipTile): number => tile_position ?? sort
/**
 * `||` also passes over empty texts, so an empty background gives way to `image_url`, then to the
 * first of the list.
 */
export const tilePicture = ({ img_background, image_url, img_list = [] }: ChipTile): string =>
  pictureUrl(img_background || image_url || img_list[0] || '')
const themeOf = ({ target_id, data_id }: ChipTile) => target_id || data_id || 0
/**
 * Unlike `tilePosition`, `sort` comes first here and its 0 counts as unset: `sort` 0 with
 * `tile_position` 2 is ordered as 2.
 */
const orderOf = ({ sort, tile_position = 0 }: ChipTile) => sort || tile_position

/** Those of Douyin that there is room for, in their order. */
export function arrangeTiles(tiles: ChipTile[]): { main: ChipTile[], sub: ChipTile[] } {
  // A missing or 0 platform counts as Douyin. `filter` makes a new array, so sorting leaves the
  // caller's list as it was; equal places go by id.
  const sorted = tiles
    .filter(({ platform }) => (platform || PlatformId.DOUYIN) === PlatformId.DOUYIN)
    .sort((a, b) => orderOf(a) - orderOf(b) || tileId(a) - tileId(b))
  // Only large tiles are left out by their status. Cutting comes last, so that a tile that is off
  // takes no room from the next one.
  return {
    main: sorted.filter(tile => tile.resource_type === TileSize.MAIN && tile.resource_status !== MAIN_TILE_OFF).slice(0, 3),
    sub: sorted.filter(tile => tile.resource_type === TileSize.SUB).slice(0, 4),
  }
}

/** Tells the page that a tile led there; what the link says already stays. */
function withSource(link: string, tile: ChipTile): string {
  const known = new URLSearchParams(link.split('?')[1])
  // For tile 5, `/a?source_type=x` becomes `/a?source_type=x&source_tile_content_id=5`.
  const added = Object.entries({ source_type: 'tile', source_tile_content_id: tileId(tile) })
    .filter(([name]) => !known.has(name))
    .map(([name, value]) => `${name}=${value}`)
  return link && added.length ? `${link}${link.includes('?') ? '&' : '?'}${added.join('&')}` : link
}

export function tileLink(tile: ChipTile): string {
  const { data_type, jump_path = '' } = tile
  const theme = themeOf(tile)
  // A theme tile without a theme's id falls through to its plain `jump_path`, without the source.
  if (data_type === DataType.THEME && theme)
    return withSource(jump_path || `/subpackages/packageForActivity/theme-detail/main?id=${theme}`, tile)
  return data_type === DataType.PAGE ? withSource(jump_path, tile) : jump_path
}

async function reportTap(tile: ChipTile, link: string): Promise<void> {
  const reports = useGoodsShareReportStore()
  // A failed load doesn't end the report; the events that the store holds by then are searched.
  await reports.loadEvents().catch(() => {})
  const events = reports.serverEventList.filter(({ point }) => point.point === 'tile_click')
  // The tag may come with or without the leading slash. If no event belongs to this page, the
  // first tile event serves.
  const event = events.find(({ point }) => [PAGE, PAGE.slice(1)].includes(point.tag)) ?? events[0]
  if (!event)
    return
  // `JSON.stringify` drops undefined fields; the defaults keep them in the payload.
  const { resource_type = 0, resource_status = 0, sort = 0, data_type = 0, config_page_id = 0, jump_path = '' } = tile
  await reports.reportEvent({
    eventId: event.event_id,
    productId: String(tileId(tile) || ''),
    pageUrl: PAGE,
    stackPayload: JSON.stringify({
      platform: PlatformId.DOUYIN,
      config_tile_id: tileId(tile),
      resource_type,
      resource_status,
      sort,
      tile_position: tilePosition(tile),
      data_type,
      config_page_id,
      jump_path: link,
      jump_url: link,
      resolved_jump_url: link,
      raw_jump_path: jump_path,
      product_focus_id: data_type === DataType.THEME ? themeOf(tile) : 0,
      content_name: tile.content_name || tile.data_title || '',
      source_type: 'tile',
    }),
  })
}

export function openTile(tile: ChipTile): void {
  const link = tileLink(tile)
  trackTileClick(tile, link, 'douyin')
  void openConfigLink(link)
  if (!LoginTokenStore.getLoginStatus())
    return
  void reportTap(tile, link)
  if (tile.data_type === DataType.PALLET)
    reportPalletTile().catch(() => {})
}
