/*
 * Supplies the menu at the head of the WeChat Channels goods and decides where a tapped entry
 * leads. The menu comes from a remote document if an address is set, otherwise from the entries
 * built in here. Each tap is tracked and leaves marks in storage for the goods list before one
 * destination is chosen.
 */
import type { HeadSource } from '../head/source'
import { LoginTokenStore } from '@/core/login/login-token'
import { flag, listOf, record, text } from '@/core/requests/answer'
import { rawRequest } from '@/core/requests/request'
import { launchWechatMiniProgram } from '@/core/sharing/wechat'
import { storage } from '@/phone/storage'
import { push } from '@/runtime/navigation'
import { setting } from '@/settings'
import { trackGoldenNavClick } from '@/trade/analytics/ads'
import { PlatformId } from '@/trade/platforms/platforms'
import { openShowcaseManagementByUrl } from '@/trade/showcases/showcase-routes'
import accounts from './icons/accounts.svg'
import showcase from './icons/showcase.svg'
import team from './icons/team.svg'
import toolbox from './icons/toolbox.svg'
import words from './icons/words.svg'
import { RESET_KEY, SEARCH_KEY } from './wx-goods'

/** The address of a document with the menu; without it, the default menu below is used. */
const menuUrl = setting('GOODS_WEIXIN_MENU_URL')

interface WeixinNavMenuEntry {
  id: string
  icon: string
  title: string
  pageUrl: string
  needLogin: boolean
  /** Opens the toolbox of the operator's mini-program. */
  isTollBoxMiniApp: boolean
}

/**
 * Gives remote entries the same fields as the built-in ones, so `openEntry` needn't know where an
 * entry came from.
 */
const menuDocument = record({
  nav_menu_fixed: listOf(record({ id: text, icon: text, title: text, pageUrl: text, needLogin: flag, isTollBoxMiniApp: flag })),
})

/**
 * `needLogin` is false for every built-in entry; only the document can ask for a login.
 */
const entry = (id: string, icon: string, title: string, pageUrl: string, isTollBoxMiniApp = false): WeixinNavMenuEntry =>
  ({ id, icon, title, pageUrl, needLogin: false, isTollBoxMiniApp })

const defaultWeixinNavMenu = [
  entry('ccgl', showcase, '橱窗管理', '/subpackages/packageForWxZevo/showcase-page/main'),
  entry('zhgl', accounts, '账号管理', '/subpackages/packageForAccountList/main/main?platformId=10'),
  entry('wjcjc', words, '文案检测', '/subpackages/packageForWorkBox/words-check/main', true),
  entry('tdgl', team, '团队管理', '/subpackages/packageForWorkBox/team-introduce-page/main'),
  entry('gjx', toolbox, '工具箱', '/subpackages/packageForWorkBox/toolbox/main'),
]

/**
 * When an address is set, a failed request rejects. The default menu doesn't step in for it.
 */
const getWeixinNavMenu = async () => menuUrl
  ? menuDocument(await rawRequest({ url: menuUrl, ignoreDefaultErrorToast: true })).nav_menu_fixed
  : defaultWeixinNavMenu

/**
 * Compared with the whole `pageUrl`, so a path with a query added wouldn't match and would be
 * treated as a page to open.
 */
const GOODS_LIBRARY = '/subpackages/packageForZevo/selection-library/main'

export const weixinHead: HeadSource<WeixinNavMenuEntry & { config_page_id: string }> = {
  platformId: PlatformId.WEIXIN,
  bannerSlot: '8',
  // The head's entry type also wants `config_page_id`, which the menu lacks, so the id serves
  // twice: 'ccgl' fills both fields.
  loadRow: async () => (await getWeixinNavMenu()).map(entry => ({ ...entry, config_page_id: entry.id })),
  keepsMenu: true,
  trackedBy: 'menu_key',
  // The order of the branches matters. Login comes first, so a guest gets no further with an entry
  // that needs it. The toolbox flag comes before the path, so 'wjcjc' launches the mini-program
  // and its `pageUrl` is only tracked. A page is pushed only if `openShowcaseManagementByUrl`
  // hasn't taken the address.
  openEntry({ id, title, pageUrl, needLogin, isTollBoxMiniApp }, _place, toGoods) {
    trackGoldenNavClick({ title }, { platformId: PlatformId.WEIXIN, jumpPath: pageUrl, menuKey: id })
    storage.set(SEARCH_KEY, '')
    storage.set(RESET_KEY, true)
    if (needLogin && !LoginTokenStore.getLoginStatus())
      LoginTokenStore.goLogin()
    else if (pageUrl === GOODS_LIBRARY)
      toGoods()
    else if (isTollBoxMiniApp)
      void launchWechatMiniProgram({})
    else if (!openShowcaseManagementByUrl(pageUrl))
      void push(pageUrl)
  },
  hiddenInReview: {},
}
