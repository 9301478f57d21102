/*
 * Supplies the shared head of the home with Douyin's menus, badges and tiles. A tapped entry is
 * tracked first, then either switches the home to another platform's tab or opens its page.
 */
import type { HeadSource } from '../head/source'
import type { GoldenItem } from '@/trade/operator/configured'
import { shallowRef } from 'vue'
import { appEvents, onAppEvent } from '@/core/events'
import { LoginTokenStore } from '@/core/login/login-token'
import { push } from '@/runtime/navigation'
import { onShow } from '@/runtime/page'
import { eventId } from '@/settings'
import { PlatformId } from '@/trade/platforms/platforms'
import { getStoreBaseConfig } from '@/trade/showcases/showcase'
import { loadGoldenMenu, MenuPage, openGoldenEntry, trackEntry } from '../head/menu'
import { loadConfigTiles } from './api'
import { openTile } from './tiles'

/** The back end's event ids for taps on the menus. */
const eventIds = {
  row: eventId('GOODS_MENU_EVENT_ID'),
  pages: eventId('GOODS_BANNER_MENU_EVENT_ID'),
}

const LIBRARY_PATH = '/subpackages/packageForZevo/selection-library/main'
/** Entries that switch this tab to another platform's goods. */
const tabTitles: Record<string, string> = { 视频号带货: 'weixin', 快手带货: 'kuaishou' }
/**
 * Recognises an entry by its path if its title isn't in `tabTitles`, for example after it was
 * renamed.
 */
const tabPaths: Record<string, string> = { '/subpackages/packageForWxZevo/home-page/main': 'weixin' }

function openEntry(entry: GoldenItem, place: keyof typeof eventIds): void {
  const { title = '', config_page_id, config_page } = entry
  trackEntry(entry, PlatformId.DOUYIN)
  // The query is cut off before the lookup, so a path ending in `main?a=1` is still found.
  const platform = tabTitles[title] ?? tabPaths[config_page?.path?.split('?')[0] ?? '']
  if (platform)
    return appEvents.emit('homeShowTab', platform)
  const isLibrary = config_page_id === MenuPage.LIBRARY
  // The library's entry gets a fixed path in place of its configured one. The copy leaves the
  // loaded entry unchanged.
  void openGoldenEntry(isLibrary ? { ...entry, config_page: { path: LIBRARY_PATH } } : entry, eventIds[place], () => void push(LIBRARY_PATH))
}

/** The badge of the entry for raising commissions says whether they are raised automatically. */
function useUpgradeBadge() {
  /** Undefined until it is loaded. */
  const isOn = shallowRef<boolean>()
  // `Number` accepts the status both as 1 and as "1".
  onAppEvent('autoCommissionStatusChanged', (status) => { isOn.value = Number(status) === 1 })
  onShow(() => {
    if (LoginTokenStore.getLoginStatus())
      getStoreBaseConfig().then((config) => { isOn.value = config.auto_commission_open === 1 }, () => {})
    else
      isOn.value = false
  })
  // Until the status is known there is no badge, rather than a wrong one. Guests count as not
  // raised and see 可升佣.
  return ({ config_page_id }: GoldenItem) =>
    config_page_id === MenuPage.UPGRADE && isOn.value !== undefined ? { text: isOn.value ? '自动升佣' : '可升佣', isOn: isOn.value } : undefined
}

export const douyinHead: HeadSource = {
  platformId: PlatformId.DOUYIN,
  bannerSlot: '10',
  // The second argument tells the menus apart: 1 for the row, 2 for the further entries.
  loadRow: () => loadGoldenMenu(PlatformId.DOUYIN, 1),
  loadFurther: () => loadGoldenMenu(PlatformId.DOUYIN, 2),
  openEntry,
  useBadges: useUpgradeBadge,
  tiles: { load: loadConfigTiles, open: openTile },
  hiddenInReview: { entries: ['3', '42', '18'], banners: [7], tiles: true },
}
