/*
 * Sends a tap on a tile to analytics as one `click_tile` event with the same field names,
 * whichever service the tile came from. Where a value has two possible names, `firstPresentValue`
 * gets both in order of preference, and its result is turned into the number or text that is
 * tracked.
 */
import { getTracker, safeTrack } from '@/core/analytics/tracker'
import { firstPresentValue, toTrackNumber, toTrackText } from '@/core/analytics/values'

/** The services that send tiles have different names for the same fields. */
type Tile = Partial<Record<
  'id' | 'config_tile_id' | 'tile_position' | 'sort' | 'resource_type' | 'resource_status' | 'data_type'
  | 'target_id' | 'data_id' | 'config_page_id' | 'content_name' | 'data_title',
  number | string | null
>>

export function trackTileClick(tile: Tile, jumpPath = '', targetPlatform = ''): void {
  // A tile with just `config_tile_id` 7 and `sort` 3 is thus tracked with id 7 and position 3.
  safeTrack(getTracker(), 'click_tile', {
    config_tile_id: toTrackNumber(firstPresentValue(tile.id, tile.config_tile_id)),
    tile_position: toTrackNumber(firstPresentValue(tile.tile_position, tile.sort)),
    resource_type: toTrackNumber(tile.resource_type),
    resource_status: toTrackNumber(tile.resource_status),
    data_type: toTrackNumber(tile.data_type),
    target_id: toTrackNumber(firstPresentValue(tile.target_id, tile.data_id)),
    config_page_id: toTrackNumber(tile.config_page_id),
    content_name: toTrackText(firstPresentValue(tile.content_name, tile.data_title)),
    jump_path: jumpPath,
    target_platform: targetPlatform,
  })
}
