import type { Read } from '@/core/requests/answer'
import type { PlatformId } from '@/trade/platforms/platforms'
import { pictureUrl } from '@/core/addresses'
import { GOODS_TAB_PATH, LoginTokenStore } from '@/core/login/login-token'
import { listOf, patchOf, record, text } from '@/core/requests/answer'
import { frontPage } from '@/runtime/navigation'
import { goldenTargetPlatform } from '@/trade/analytics/ads'
import { useGoodsShareReportStore } from '@/trade/goods/goods-share-report'
import { openConfigLink } from '@/trade/operator/config-link'
import { trackTileClick } from './tile-clicks'

/** Missing numbers are left out by some services, and null or an empty text from others. */
const looseNumber = (value: unknown) => Number(value) || 0
const pictures = (value: unknown) => (Array.isArray(value) ? value.map(text) : text(value).split(',')).filter(Boolean)

/** A picture above the goods that leads to some of them or to a page. */
const tile = patchOf({
  id: looseNumber,
  config_tile_id: looseNumber,
  platform: looseNumber,
  /** See `TileSize`. */
  resource_type: looseNumber,
  /** 2 means that a large tile is disabled. */
  resource_status: looseNumber,
  sort: looseNumber,
  tile_position: looseNumber,
  /** See `TileKind`. */
  data_type: looseNumber,
  target_id: looseNumber,
  data_id: looseNumber,
  jump_path: text,
  config_page_id: looseNumber,
  content_name: text,
  data_title: text,
  img_background: text,
  image_url: text,
  img_list: pictures,
})
export type Tile = Read<typeof tile>
export const tileList = record({ list: listOf(tile) })

export enum TileSize { MAIN = 1, SUB = 2 }
export enum TileKind { THEME = 1, PALLET = 2, PAGE = 4 }
const MAIN_TILE_OFF = 2

export const tileId = ({ id, config_tile_id = 0 }: Tile): number => id ?? config_tile_id
export const tilePosition = ({ tile_position, sort = 0 }: Tile): number => tile_position ?? sort
export const tilePicture = ({ img_background, image_url, img_list = [] }: Tile): string =>
  pictureUrl(img_background || image_url || img_list[0] || '')
const orderOf = ({ sort, tile_position = 0 }: Tile) => sort || tile_position

/** The platform's tiles in their order, as many as there is room for. */
export function arrangeTiles(tiles: Tile[], platformId: PlatformId): { main: Tile[], sub: Tile[] } {
  const sorted = tiles
    .filter(({ platform }) => (platform || platformId) === platformId)
    .sort((a, b) => orderOf(a) - orderOf(b))
  return {
    main: sorted.filter(tile => tile.resource_type === TileSize.MAIN && tile.resource_status !== MAIN_TILE_OFF).slice(0, 3),
    sub: sorted.filter(tile => tile.resource_type === TileSize.SUB).slice(0, 4),
  }
}

/** Adds the tile as the source to a link, but keeps parameters that the link already has. */
export function withSource(link: string, tile: Tile): string {
  const known = new URLSearchParams(link.split('?')[1])
  const added = Object.entries({ source_type: 'tile', source_tile_content_id: tileId(tile) })
    .filter(([name]) => !known.has(name))
    .map(([name, value]) => `${name}=${value}`)
  return link && added.length ? `${link}${link.includes('?') ? '&' : '?'}${added.join('&')}` : link
}

interface TapReport {
  platformId: PlatformId
  /** Possible names of the tap's event, best first; an event of the current page is preferred. */
  eventNames: string[]
  /** Fields that only this platform reports. */
  details: object
}

async function reportTap(tile: Tile, { platformId, eventNames, details }: TapReport): Promise<void> {
  const pageUrl = `/${frontPage()?.route ?? ''}`
  const tags = [pageUrl, GOODS_TAB_PATH].flatMap(path => [path, path.slice(1)])
  const reports = useGoodsShareReportStore()
  await reports.loadEvents().catch(() => {})
  const events = eventNames.flatMap(name => reports.serverEventList.filter(({ point }) => point.point === name))
  const event = events.find(({ point }) => tags.includes(point.tag)) ?? events[0]
  if (!event)
    return
  const { resource_type = 0, resource_status = 0, data_type = 0, config_page_id = 0 } = tile
  await reports.reportEvent({
    eventId: event.event_id,
    productId: String(tileId(tile) || ''),
    pageUrl,
    stackPayload: JSON.stringify({
      platform: platformId,
      config_tile_id: tileId(tile),
      resource_type,
      resource_status,
      tile_position: tilePosition(tile),
      data_type,
      config_page_id,
      content_name: tile.content_name || tile.data_title || '',
      source_type: 'tile',
      ...details,
    }),
  })
}

export function followTile(tile: Tile, link: string, report: TapReport): void {
  trackTileClick(tile, link, goldenTargetPlatform(report.platformId))
  if (LoginTokenStore.getLoginStatus())
    void reportTap(tile, report)
  void openConfigLink(link)
}
