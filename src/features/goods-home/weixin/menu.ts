import type { WeixinNavMenuEntry } from './api'
import { trackGoldenNavClick } from '@/core/analytics/ads'
import { LoginTokenStore } from '@/core/login-token'
import { PlatformId } from '@/core/platforms'
import { openShowcaseManagementByUrl } from '@/core/showcase-routes'
import { launchWechatMiniProgram } from '@/core/wechat'
import { storage } from '@/phone/storage'
import { push } from '@/runtime/navigation'

/** Where the search page leaves its words, and when it was used. */
export const SEARCH_KEY = 'wx_zevo_home_search'
export const SEARCH_SEQ_KEY = 'wx_zevo_home_search_seq'
/** The next visit to the goods begins anew. */
export const RESET_KEY = 'wx_zevo_home_filter_reset'
/** The next visit to the goods comes from one of their details. */
export const DETAIL_KEY = 'weixinIsOpenDetail'

const GOODS_LIBRARY = '/subpackages/packageForZevo/selection-library/main'
/** Its address names a platform, as those of showcases do. */
const ACCOUNTS = '/subpackages/packageForAccountList/'

export const shownTitle = (title: string): string => title.includes('教你赚钱') ? '选品顾问' : title

export function openMenuEntry({ id, title, pageUrl, needLogin, isTollBoxMiniApp }: WeixinNavMenuEntry, toGoods: () => void): void {
  trackGoldenNavClick({ title }, { platformId: PlatformId.WEIXIN, jumpPath: pageUrl, menuKey: id })
  storage.set(SEARCH_KEY, '')
  storage.set(RESET_KEY, true)
  if (needLogin && !LoginTokenStore.getLoginStatus())
    LoginTokenStore.goLogin()
  else if (pageUrl === GOODS_LIBRARY)
    toGoods()
  else if (isTollBoxMiniApp)
    void launchWechatMiniProgram({})
  else if (pageUrl.startsWith(ACCOUNTS) || !openShowcaseManagementByUrl(pageUrl))
    void push(pageUrl)
}
