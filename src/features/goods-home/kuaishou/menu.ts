/*
 * Handles a tap on the menu above Kuaishou's goods. Each tap is tracked and clears the stored
 * search; then the entry's `config_page_id` decides between the list below, a mini-program and a
 * page. The report under `eventId` comes after the check for a running activity, so a tap that
 * ends in the toast isn't reported.
 */
import type { GoldenItem } from '@/core/api/configured'
import { trackGoldenNavClick } from '@/core/analytics/ads'
import { openConfigPage } from '@/core/api/configured'
import { saveStoreLog } from '@/core/api/showcase'
import { PlatformId } from '@/core/platforms'
import { openShowcaseManagementByUrl } from '@/core/showcase-routes'
import { useActivityStore } from '@/core/stores/activity'
import { useGoodsShareReportStore } from '@/core/stores/goods-share-report'
import { launchWechatMiniProgram } from '@/core/wechat'
import { storage } from '@/phone/storage'
import { showToast } from '@/runtime/feedback'
import { MenuPage, shownTitle } from '../douyin/menu'

/**
 * Compared as a text with `===`; a number 22 wouldn't match.
 */
const HIDDEN_IN_REVIEW = '22'
export const isHiddenInReview = ({ config_page_id }: GoldenItem): boolean => config_page_id === HIDDEN_IN_REVIEW

/** `toGoods`: to the list below, where one of the entries leads. */
export function openMenuEntry(entry: GoldenItem, eventId: string, toGoods: () => void): void {
  // An entry without a page still works: its path is then empty.
  const { config_page_id, config_page: page = {} } = entry
  const path = page.path ?? ''
  trackGoldenNavClick(entry, { platformId: PlatformId.KUAISHOU, contentName: shownTitle(entry) })
  storage.set('ks_zevo_home_search', '')

  if (config_page_id === MenuPage.SALES_KING && !useActivityStore().activitySellKingData.platform_id)
    return showToast('暂无带货王活动', { duration: 1500 })
  if (config_page_id === MenuPage.UPGRADE)
    saveStoreLog({ event: 'mp-upgrade-entry-order', flag: 0 })

  // The query is cut off, so `/a/main?id=1` is reported as `/a/main`.
  void useGoodsShareReportStore().reportEvent({ eventId, pageUrl: path.split('?')[0] })
  if (config_page_id === MenuPage.LIBRARY)
    toGoods()
  else if (config_page_id === MenuPage.MINI_PROGRAM)
    void launchWechatMiniProgram({ ghId: page.original_id, path })
  else if (!openShowcaseManagementByUrl(path))
    void openConfigPage(page)
}
