import { eventId } from '@/settings'
import { PlatformId } from '@/trade/platforms/platforms'

/** The back end's ids of events on the orders tab. */

/** Event of opening a tool, by platform. */
export const tileEventIds: Record<number, string | undefined> = {
  [PlatformId.KUAISHOU]: eventId('ORDER_TILE_KS_EVENT_ID'),
  [PlatformId.DOUYIN]: eventId('ORDER_TILE_DY_EVENT_ID'),
  [PlatformId.TAOBAO]: eventId('ORDER_TILE_TB_EVENT_ID'),
  [PlatformId.WEIXIN]: eventId('ORDER_TILE_WX_EVENT_ID'),
}

/** Events of using each look of the tab, and of changing it. */
export const styleEventIds = {
  usesNew: eventId('ORDER_STYLE_NEW_EVENT_ID'),
  usesOld: eventId('ORDER_STYLE_OLD_EVENT_ID'),
  toNew: eventId('ORDER_STYLE_TO_NEW_EVENT_ID'),
  toOld: eventId('ORDER_STYLE_TO_OLD_EVENT_ID'),
}

export const cleanupEventIds = {
  home_popup_exposure: eventId('CLEANUP_POPUP_SHOWN_EVENT_ID'),
  home_popup_close: eventId('CLEANUP_POPUP_CLOSED_EVENT_ID'),
  home_popup_click_clean: eventId('CLEANUP_POPUP_USED_EVENT_ID'),
}
