/*
 * Supplies the Kuaishou side of the goods tab's head: a menu row, a further set of entries and the
 * focus tiles. A tap on an entry is tracked first, then the stored search words are emptied, and
 * only then does the entry open.
 */
import type { HeadSource } from '../head/source'
import { storage } from '@/phone/storage'
import { eventId } from '@/settings'
import { PlatformId } from '@/trade/platforms/platforms'
import { loadGoldenMenu, openGoldenEntry, trackEntry } from '../head/menu'
import { SEARCH_KEY } from './feed'
import { loadFocusTiles, openTile } from './tiles'

/** The back end's event ids for taps on the menus. */
const eventIds = {
  row: eventId('KS_GOODS_MENU_EVENT_ID'),
  pages: eventId('KS_GOODS_BANNER_MENU_EVENT_ID'),
}

export const kuaishouHead: HeadSource = {
  platformId: PlatformId.KUAISHOU,
  bannerSlot: '11',
  loadRow: () => loadGoldenMenu(PlatformId.KUAISHOU, 1),
  loadFurther: () => loadGoldenMenu(PlatformId.KUAISHOU, 2),
  keepsMenu: true,
  openEntry(entry, place, toGoods) {
    trackEntry(entry, PlatformId.KUAISHOU)
    storage.set(SEARCH_KEY, '')
    // `place` picks the event id, `row` or `pages`. Nothing waits for the opening to finish.
    void openGoldenEntry(entry, eventIds[place], toGoods)
  },
  tiles: { load: loadFocusTiles, open: openTile },
  hiddenInReview: { entries: ['22'] },
}
