/*
 * Prepares the entries of the configured menu for display and decides where a tap on one leads. A
 * tap is tracked first, whatever follows. Then an entry that belongs to another platform's tab
 * switches to it in place, and one without a current activity may end with a message or the login.
 * The others are reported and open a page, chosen by their configured page id first and by their
 * path last.
 */
import type { GoldenItem } from '@/core/api/configured'
import { trackGoldenNavClick } from '@/core/analytics/ads'
import { openConfigPage } from '@/core/api/configured'
import { saveStoreLog } from '@/core/api/showcase'
import { appEvents } from '@/core/events'
import { LoginTokenStore } from '@/core/login-token'
import { PlatformId } from '@/core/platforms'
import { openShowcaseManagementByUrl } from '@/core/showcase-routes'
import { useActivityStore } from '@/core/stores/activity'
import { useGoodsShareReportStore } from '@/core/stores/goods-share-report'
import { launchWechatMiniProgram } from '@/core/wechat'
import { showToast } from '@/runtime/feedback'
import { push } from '@/runtime/navigation'

/** Entries of the menu that the app knows by their configured page. */
export enum MenuPage {
  /**
   * The values are texts because they are compared with `config_page_id` by strict equality.
   */
  UPGRADE = '1',
  LIBRARY = '2',
  MINI_PROGRAM = '5',
  SALES_KING = '10',
}
const HIDDEN_IN_REVIEW = ['3', '42', '18']
export const isHiddenInReview = ({ config_page_id = '' }: GoldenItem): boolean => HIDDEN_IN_REVIEW.includes(config_page_id)

const LIBRARY_PATH = '/subpackages/packageForZevo/selection-library/main'
/** Entries that show another platform's goods on this very tab. */
const tabTitles: Record<string, string> = { 视频号带货: 'weixin', 快手带货: 'kuaishou' }
const tabPaths: Record<string, string> = { '/subpackages/packageForWxZevo/home-page/main': 'weixin' }

/**
 * For display and tracking only: openMenuEntry looks up the tab by the configured title.
 */
export const shownTitle = ({ title = '' }: GoldenItem): string => title.includes('教你赚钱') ? '选品顾问' : title

/**
 * With 18 entries the pages hold 5, 10 and 3, as 13 / 10 is rounded up to 2 further pages. An
 * empty menu still gives one empty page.
 */
const ROW = 5
/** Five on the first page, ten on each further one. */
export const menuPages = (entries: GoldenItem[]): GoldenItem[][] => [
  entries.slice(0, ROW),
  ...Array.from({ length: Math.ceil(Math.max(entries.length - ROW, 0) / (2 * ROW)) }, (_, page) =>
    entries.slice(ROW + page * 2 * ROW, ROW + (page + 1) * 2 * ROW)),
]

export function openMenuEntry(entry: GoldenItem, eventId: string): void {
  const { title = '', config_page_id, config_page: page = {} } = entry
  const path = page.path ?? ''
  // Without its query, an address with parameters still matches `tabPaths`.
  const route = path.split('?')[0]!
  trackGoldenNavClick(entry, { platformId: PlatformId.DOUYIN, contentName: shownTitle(entry) })

  const platform = tabTitles[title] ?? tabPaths[route]
  if (platform)
    return appEvents.emit('homeShowTab', platform)
  // Without a platform in the activity data the entry ends here. With one, it goes on to the steps
  // below like other entries.
  if (config_page_id === MenuPage.SALES_KING && !useActivityStore().activitySellKingData.platform_id)
    return LoginTokenStore.getLoginStatus() ? showToast('暂无带货王活动') : void LoginTokenStore.goLogin()
  // Only an additional log; the entry still opens its page below.
  if (config_page_id === MenuPage.UPGRADE)
    saveStoreLog({ event: 'mp-upgrade-entry-order', flag: 0 })

  // The library opens at a fixed path, whatever is configured, so the report has to name that path
  // too.
  const isLibrary = config_page_id === MenuPage.LIBRARY
  void useGoodsShareReportStore().reportEvent({ eventId, pageUrl: isLibrary ? LIBRARY_PATH : route })
  if (isLibrary)
    void push(LIBRARY_PATH)
  else if (config_page_id === MenuPage.MINI_PROGRAM)
    void launchWechatMiniProgram({ ghId: page.original_id, path })
  else if (!openShowcaseManagementByUrl(path))
    void openConfigPage(page)
}
