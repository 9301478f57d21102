import { eventId } from '@/settings'
import { PlatformId } from '@/trade/platforms/platforms'

/** The back end's ids of what happens on the orders tab. */

/** A tool was opened, by platform. */
export const tileEventIds: Record<number, string | undefined> = {
  [PlatformId.KUAISHOU]: eventId('ORDER_TILE_KS_EVENT_ID', '1a7c3e5f9b0d42688c4e6a2f0b1d3c57'),
  [PlatformId.DOUYIN]: eventId('ORDER_TILE_DY_EVENT_ID', '2b8d4f60ac1e43799d5f7b301c2e4d68'),
  [PlatformId.TAOBAO]: eventId('ORDER_TILE_TB_EVENT_ID', '3c9e5071bd2f448aae608c412d3f5e79'),
  [PlatformId.WEIXIN]: eventId('ORDER_TILE_WX_EVENT_ID', '4daf6182ce30459bbf719d523e406f8a'),
}

/** Which look of the tab is in use, and changes from one to the other. */
export const styleEventIds = {
  usesNew: eventId('ORDER_STYLE_NEW_EVENT_ID', '5eb07293df4146acc082ae634f51709b'),
  usesOld: eventId('ORDER_STYLE_OLD_EVENT_ID', '6fc183a4e05247bdd193bf745062810c'),
  toNew: eventId('ORDER_STYLE_TO_NEW_EVENT_ID', '70d294b5f16348cee2a4c0856173921d'),
  toOld: eventId('ORDER_STYLE_TO_OLD_EVENT_ID', '81e3a5c6027449dff3b5d1967284a32e'),
}

export const cleanupEventIds = {
  home_popup_exposure: eventId('CLEANUP_POPUP_SHOWN_EVENT_ID', '92f4b6d71385401004c6e2a78395b43f'),
  home_popup_close: eventId('CLEANUP_POPUP_CLOSED_EVENT_ID', 'a305c7e8249641211507f3b894a6c540'),
  home_popup_click_clean: eventId('CLEANUP_POPUP_USED_EVENT_ID', 'b416d8f935a74232261804c9a5b7d651'),
}
