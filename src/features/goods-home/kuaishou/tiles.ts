/*
 * Loads the tiles above Kuaishou's goods, arranges them, builds their links and handles a tap. The
 * reader `focusTile` defines both what is taken from the answer and the type that the other
 * functions work with. On a tap the link is opened for everybody, while the report to the back end
 * runs beside it for logged-in users and first has to find its event's id.
 */
import type { Read } from '@/core/answer'
import { trackTileClick } from '@/core/analytics/tiles'
import { listOf, number, patchOf, record, text } from '@/core/answer'
import { reportTrackEvents, unixSecondsText } from '@/core/api/service'
import { openConfigLink } from '@/core/config-link'
import { LoginTokenStore } from '@/core/login-token'
import { PlatformId } from '@/core/platforms'
import { requestV3 } from '@/core/request'
import { useGoodsShareReportStore } from '@/core/stores/goods-share-report'

/** Pictures above Kuaishou's goods, each leading to a choice of goods or to a page. */
const focusTile = patchOf({
  id: number,
  config_tile_id: number,
  platform: number,
  resource_type: number,
  resource_status: number,
  sort: number,
  tile_position: number,
  data_type: number,
  target_id: number,
  jump_path: text,
  image_url: text,
  config_page_id: number,
  content_name: text,
})
/**
 * Derived from the reader, so a field has to be added to `focusTile` before it can be used here.
 */
export type KsFocusTile = Read<typeof focusTile>

export enum TileSize { MAIN = 1, SUB = 2 }
/**
 * Other values aren't refused: `tileLink` gives their `jump_path` unchanged.
 */
enum DataType { FOCUS = 1, LINK = 4 }
const MAIN_TILE_OFF = 2
const PAGE = '/pages/inspection/main'

export const getKsFocusTiles = () => requestV3({
  url: '/api/kuaishou_product_channel/v1/focus/tile_all',
  payload: { platform: PlatformId.KUAISHOU },
  ignoreDefaultErrorToast: true,
  read: record({ list: listOf(focusTile) }),
})

/**
 * An `id` of 0 is kept; `config_tile_id` steps in only when `id` is null or undefined.
 */
export const tileId = ({ id, config_tile_id = 0 }: KsFocusTile): number => id ?? config_tile_id
export const tilePosition = ({ tile_position, sort = 0 }: KsFocusTile): number => tile_position ?? sort
/**
 * The reverse of `tilePosition`, and 0 counts as unset: with `sort` 3 and `tile_position` 0 the
 * tile is ordered as 3 but reported at position 0.
 */
const orderOf = ({ sort, tile_position = 0 }: KsFocusTile) => sort || tile_position

/** Those that there is room for, in their order. */
export function arrangeTiles(tiles: KsFocusTile[]): { main: KsFocusTile[], sub: KsFocusTile[] } {
  // Tiles without a platform count as Kuaishou's. The sort is stable, so equal ones stay in the
  // order of the answer.
  const sorted = tiles
    .filter(({ platform }) => (platform || PlatformId.KUAISHOU) === PlatformId.KUAISHOU)
    .sort((a, b) => orderOf(a) - orderOf(b))
  // Status 2 hides large tiles only. Filtering before cutting lets the next large tile move up.
  return {
    main: sorted.filter(tile => tile.resource_type === TileSize.MAIN && tile.resource_status !== MAIN_TILE_OFF).slice(0, 3),
    sub: sorted.filter(tile => tile.resource_type === TileSize.SUB).slice(0, 4),
  }
}

/** The page learns which tile led to it. */
export function tileLink(tile: KsFocusTile): string {
  const { data_type, target_id, jump_path = '' } = tile
  const source = `source_type=tile&source_tile_content_id=${tileId(tile)}`
  if (data_type === DataType.FOCUS && target_id)
    return `/subpackages/packageForKsZevo/focus-detail/main?id=${target_id}&${source}`
  // An empty path stays empty; with the source added it would look like a link.
  return data_type === DataType.LINK && jump_path ? `${jump_path}${jump_path.includes('?') ? '&' : '?'}${source}` : jump_path
}

/** The event of Kuaishou's tiles on this page; without one the nearest to it. */
async function tapEventId(): Promise<string | undefined> {
  const reports = useGoodsShareReportStore()
  await reports.loadEvents()
  const of = (point: string) => reports.serverEventList.filter(event => event.point.point === point)
  // `own` is the event made for these tiles, `any` the general one for tiles.
  const [own, any] = [of('ks_focus_tile_click'), of('tile_click')]
  const onPage = (events: typeof own) => events.find(({ point }) => [PAGE, PAGE.slice(1)].includes(point.tag))
  // The page counts for more than the name: a `tile_click` of this page is taken before a
  // `ks_focus_tile_click` of another. Undefined when there is neither.
  return (onPage(own) ?? onPage(any) ?? own[0] ?? any[0])?.event_id
}

async function reportTap(tile: KsFocusTile): Promise<void> {
  // If the events can't be loaded, this rejects and `openTile` swallows it; nothing is sent.
  const event_id = await tapEventId()
  if (!event_id)
    return
  // The defaults keep absent fields in the payload, since `JSON.stringify` leaves out undefined
  // ones.
  const { resource_type = 0, resource_status = 0, data_type = 0, target_id = 0, config_page_id = 0, jump_path = '', content_name = '' } = tile
  // `jump_url` is the path as the operator set it, not the link that was opened; a focus tile is
  // recognised by `product_focus_id`.
  await reportTrackEvents([{
    event_id,
    event_time: unixSecondsText(),
    data_id: String(tileId(tile)),
    url: PAGE,
    stack_paylode: JSON.stringify({
      platform: PlatformId.KUAISHOU,
      config_tile_id: tileId(tile),
      resource_type,
      resource_status,
      tile_position: tilePosition(tile),
      data_type,
      config_page_id,
      jump_url: jump_path,
      product_focus_id: data_type === DataType.FOCUS ? target_id : 0,
      content_name,
      source_type: 'tile',
    }),
  }])
}

export function openTile(tile: KsFocusTile): void {
  const link = tileLink(tile)
  trackTileClick(tile, link, 'kuaishou')
  // Not awaited, so a slow or failed report doesn't hold up the page that opens.
  if (LoginTokenStore.getLoginStatus())
    reportTap(tile).catch(() => {})
  void openConfigLink(link)
}
