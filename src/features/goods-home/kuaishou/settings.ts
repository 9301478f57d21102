import { setting } from '@/app/settings'

/** The back end's ids of taps on the menus above Kuaishou's goods. */
export const menuEventIds = {
  row: setting('KS_GOODS_MENU_EVENT_ID', '5b0c7f3ad1964e28a7f39c60d2e8b417'),
  pages: setting('KS_GOODS_BANNER_MENU_EVENT_ID', 'c2941de86f7b4a05b3d85e71906af2cc'),
}
