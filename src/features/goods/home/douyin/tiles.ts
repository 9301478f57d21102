/*
 * Turns a tile into a link and follows it, with the details for tracking. Opening a pallet is also
 * reported, but only for users who are logged in, and a failed report is ignored.
 */
import type { Tile } from '../head/tiles'
import { LoginTokenStore } from '@/core/login/login-token'
import { PlatformId } from '@/trade/platforms/platforms'
import { followTile, TileKind, withSource } from '../head/tiles'
import { reportPalletTile } from './api'

/**
 * `||` also skips 0 and empty ids; 0 means no theme.
 */
const themeOf = ({ target_id, data_id }: Tile) => target_id || data_id || 0

/**
 * A theme with id 5 and no path leads to `theme-detail/main?id=5`; other kinds keep their own
 * path.
 */
export function tileLink(tile: Tile): string {
  const { data_type, jump_path = '' } = tile
  const theme = themeOf(tile)
  if (data_type === TileKind.THEME && theme)
    return withSource(jump_path || `/subpackages/packageForActivity/theme-detail/main?id=${theme}`, tile)
  return data_type === TileKind.PAGE ? withSource(jump_path, tile) : jump_path
}

export function openTile(tile: Tile): void {
  const link = tileLink(tile)
  followTile(tile, link, {
    platformId: PlatformId.DOUYIN,
    eventNames: ['tile_click'],
    details: {
      sort: tile.sort ?? 0,
      jump_path: link,
      jump_url: link,
      resolved_jump_url: link,
      raw_jump_path: tile.jump_path ?? '',
      product_focus_id: tile.data_type === TileKind.THEME ? themeOf(tile) : 0,
    },
  })
  if (tile.data_type === TileKind.PALLET && LoginTokenStore.getLoginStatus())
    reportPalletTile().catch(() => {})
}
