/*
 * Describes to `createExposure` what is reported when tiles, goods, banners and menu entries are
 * seen. Each factory hands over a function that reads its argument through `toValue`, so a ref or
 * getter can change after the directive was made. The result names the event, the scope in which
 * items count as the same, the fixed properties and how items are described. Merged kinds turn
 * several items into parallel lists of ids and positions; the others describe a single item.
 */
import type { MaybeRefOrGetter } from 'vue'
import { toValue } from 'vue'
import { createExposure, numberOrText, positionsOf } from '@/core/analytics/exposure'
import { toTrackNumber } from '@/core/analytics/values'
import { goldenPageId, goldenTargetPlatform } from './ads'

/** For tiles of the goods tab. */
export const createTileExposure = (of: MaybeRefOrGetter<{ resourceType: number, targetPlatform?: string }>) => createExposure(() => {
  const { resourceType, targetPlatform = '' } = toValue(of)
  return {
    event: 'expose_tile',
    exposeKey: 'home_tile',
    scope: ['tile', resourceType, targetPlatform].join(':'),
    properties: { resource_type: resourceType, target_platform: targetPlatform },
    describe: items => ({ config_tile_ids: items.map(({ id }) => numberOrText(id)), tile_positions: positionsOf(items) }),
    isMerged: true,
  }
})

/**
 * The platform is sent but isn't part of the scope: only another list type or id makes the same
 * goods count as new.
 */
export const createGoodsExposure = (of: MaybeRefOrGetter<{ listType: string, listId?: string, targetPlatform?: string }>) => createExposure(() => {
  const { listType, listId = '', targetPlatform = '' } = toValue(of)
  return {
    event: 'expose_goods',
    exposeKey: listType,
    scope: ['goods', listType, listId].join(':'),
    properties: { list_type: listType, list_id: listId, target_platform: targetPlatform },
    describe: items => ({ goods_ids: items.map(({ id }) => String(id)), goods_positions: positionsOf(items) }),
    isMerged: true,
  }
})

export const createAdBannerExposure = (of: MaybeRefOrGetter<{ adId: string | number, targetPlatform?: string }>) => createExposure(() => {
  const { adId, targetPlatform = '' } = toValue(of)
  // Converted before the scope is built, so "5" and 5 give the same scope.
  const ad_id = toTrackNumber(adId)
  return {
    event: 'expose_ad_item',
    exposeKey: 'ad_banner',
    scope: ['ad', ad_id, targetPlatform].join(':'),
    properties: { ad_id, target_platform: targetPlatform },
    describe: ([item]) => ({ ad_item_id: numberOrText(item!.id) }),
    isMerged: false,
  }
})

/** For a platform's menu entries; they are identified by `menu_key`, or by their configured page. */
export const createGoldenNavExposure = (
  of: MaybeRefOrGetter<{ platformId: number, itemKey?: 'menu_key' | 'config_page_id' }>,
) => createExposure(() => {
  const { platformId, itemKey = 'config_page_id' } = toValue(of)
  return {
    event: 'expose_ad_item',
    exposeKey: 'golden_nav',
    scope: `golden:${goldenPageId(platformId)}`,
    properties: {
      ad_id: 0,
      ad_item_id: 0,
      config_page_id: 0,
      menu_key: '',
      page_id: goldenPageId(platformId),
      target_platform: goldenTargetPlatform(platformId),
    },
    // Overrides one of the neutral values in `properties`: with `menu_key`, id 11 is sent as
    // `menu_key: '11'` while `config_page_id` stays 0.
    describe: ([item]) => ({ [itemKey]: itemKey === 'menu_key' ? String(item!.id) : numberOrText(item!.id) }),
    isMerged: false,
  }
})
