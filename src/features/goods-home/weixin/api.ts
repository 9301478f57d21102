/*
 * Holds the requests behind the goods of WeChat Channels and supplies the menu above them. Goods
 * come page by page through a cursor, each answer being read into a fixed shape. The menu comes
 * from a configured document or, without one, from the entries built in here; both have the same
 * shape, so `openMenuEntry` needn't know the source.
 */
import type { GoodsQuery } from './wx-goods'
import { flag, listOf, record, text } from '@/core/answer'
import { rawRequest, requestV2, requestV3 } from '@/core/request'
import accounts from './icons/accounts.svg'
import showcase from './icons/showcase.svg'
import team from './icons/team.svg'
import toolbox from './icons/toolbox.svg'
import words from './icons/words.svg'
import { weixinMenuUrl } from './settings'
import { askedGoods, wxGoods } from './wx-goods'

export const listWeixinCategories = () => requestV3({
  url: '/api/weixin_product_channel/v1/category/list',
  payload: { level: 0 },
  ignoreDefaultErrorToast: true,
  read: record({ list: listOf(record({ category_id: text, category_name: text })) }),
})

/**
 * The `next_cursor` of one answer is the `cursor` for the following page.
 */
export const listWeixinGoods = (query: GoodsQuery, cursor: string) => requestV3({
  url: '/api/weixin_product_channel/v1/promotion/list',
  payload: askedGoods(query, cursor),
  read: record({ list: listOf(wxGoods), next_cursor: text }),
})

/**
 * The time goes out as a text in whole seconds, rounded: 1700000000600 ms becomes `1700000001`.
 */
export const reportGoodsVisit = () => requestV2({
  url: '/zevo/api/v1/data-tracking-log/create',
  method: 'POST',
  payload: { event_type: 4, operation_time: String(Math.round(Date.now() / 1000)), extra: '', device_info: 'applet' },
  ignoreDefaultErrorToast: true,
})

// --- The menu ---------------------------------------------------------------------------------

export interface WeixinNavMenuEntry {
  id: string
  icon: string
  title: string
  /**
   * The menu compares it with known addresses, so the exact text decides how the entry opens.
   */
  pageUrl: string
  /**
   * Without a login, a tap leads to the login instead of the entry's page.
   */
  needLogin: boolean
  /** Opens the toolbox of the operator's mini-program. */
  isTollBoxMiniApp: boolean
}

const menuDocument = record({
  nav_menu_fixed: listOf(record({ id: text, icon: text, title: text, pageUrl: text, needLogin: flag, isTollBoxMiniApp: flag })),
})

const entry = (id: string, icon: string, title: string, pageUrl: string, isTollBoxMiniApp = false): WeixinNavMenuEntry =>
  ({ id, icon, title, pageUrl, needLogin: false, isTollBoxMiniApp })

/**
 * The entry marked `true` launches the mini-program; its address is then only tracked, not opened.
 */
const defaultWeixinNavMenu = [
  entry('ccgl', showcase, '橱窗管理', '/subpackages/packageForWxZevo/showcase-page/main'),
  entry('zhgl', accounts, '账号管理', '/subpackages/packageForAccountList/main/main?platformId=10'),
  entry('wjcjc', words, '文案检测', '/subpackages/packageForWorkBox/words-check/main', true),
  entry('tdgl', team, '团队管理', '/subpackages/packageForWorkBox/team-introduce-page/main'),
  entry('gjx', toolbox, '工具箱', '/subpackages/packageForWorkBox/toolbox/main'),
]

/**
 * The built-in menu replaces a missing address, not a failed request: if the request rejects, so
 * does this.
 */
export const getWeixinNavMenu = async (): Promise<WeixinNavMenuEntry[]> => weixinMenuUrl
  ? menuDocument(await rawRequest({ url: weixinMenuUrl, ignoreDefaultErrorToast: true })).nav_menu_fixed
  : defaultWeixinNavMenu
