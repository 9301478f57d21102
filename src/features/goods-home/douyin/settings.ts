import { setting } from '@/app/settings'

/** The back end's ids of taps on the menus above Douyin's goods. */
export const menuEventIds = {
  row: setting('GOODS_MENU_EVENT_ID', 'f0c96364462ee136d00c523f12c8e568'),
  pages: setting('GOODS_BANNER_MENU_EVENT_ID', 'df3bad636ad22503b84c1f1defbc076b'),
}
