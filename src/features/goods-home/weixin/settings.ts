import { setting } from '@/app/settings'

/** The document that lists the menu above the goods of WeChat Channels. */
export const weixinMenuUrl = setting('GOODS_WEIXIN_MENU_URL')
