/*
 * Loads the focus tiles for Kuaishou and opens the one that was tapped. `tileLink` works out the
 * target, and `followTile` receives it together with the click events and their details.
 */
import type { Tile } from '../head/tiles'
import { requestV3 } from '@/core/requests/request'
import { PlatformId } from '@/trade/platforms/platforms'
import { followTile, TileKind, tileList, withSource } from '../head/tiles'

export const loadFocusTiles = async (): Promise<Tile[]> => (await requestV3({
  url: '/api/kuaishou_product_channel/v1/focus/tile_all',
  payload: { platform: PlatformId.KUAISHOU },
  ignoreDefaultErrorToast: true,
  read: tileList,
})).list

/**
 * A theme with an id leads to its detail page, and a page tile to its own path, both with the
 * source added. Anything else, even a theme without an id, gets the bare `jump_path`, or an empty
 * string if there is none.
 */
export function tileLink(tile: Tile): string {
  const { data_type, target_id, jump_path = '' } = tile
  if (data_type === TileKind.THEME && target_id)
    return withSource(`/subpackages/packageForKsZevo/focus-detail/main?id=${target_id}`, tile)
  return data_type === TileKind.PAGE ? withSource(jump_path, tile) : jump_path
}

export const openTile = (tile: Tile): void => followTile(tile, tileLink(tile), {
  platformId: PlatformId.KUAISHOU,
  eventNames: ['ks_focus_tile_click', 'tile_click'],
  details: {
    jump_url: tile.jump_path ?? '',
    product_focus_id: tile.data_type === TileKind.THEME ? tile.target_id ?? 0 : 0,
  },
})
