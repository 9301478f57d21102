/*
 * Loads a platform's configured menu and carries out a tap on one of its entries.
 * `openGoldenEntry` first lets the contest check stop the tap, then reports it, and last picks the
 * way out: the goods list, a WeChat mini program, a showcase page or the configured page.
 * `trackEntry` isn't part of that path, so the analytics click has to be sent by the caller.
 */
import type { GoldenItem } from '@/trade/operator/configured'
import type { PlatformId } from '@/trade/platforms/platforms'
import { LoginTokenStore } from '@/core/login/login-token'
import { tellFailure } from '@/core/requests/tell-failure'
import { launchWechatMiniProgram } from '@/core/sharing/wechat'
import { showToast } from '@/runtime/feedback'
import { trackGoldenNavClick } from '@/trade/analytics/ads'
import { useActivityStore } from '@/trade/community/activity'
import { useGoodsShareReportStore } from '@/trade/goods/goods-share-report'
import { getGoldenConfig, openConfigPage } from '@/trade/operator/configured'
import { saveStoreLog } from '@/trade/showcases/showcase'
import { openShowcaseManagementByUrl } from '@/trade/showcases/showcase-routes'

/** Ids of configured pages that the app treats in a special way. */
export enum MenuPage {
  UPGRADE = '1',
  LIBRARY = '2',
  MINI_PROGRAM = '5',
  SALES_KING = '10',
}

/** `level` 1 is the fixed row, 2 the pages below it. */
export const loadGoldenMenu = async (platform: PlatformId, level: 1 | 2): Promise<GoldenItem[]> =>
  (await getGoldenConfig({ end: 1, page: 2, platform, level })).list

/**
 * Replaces the whole title, not just the matching words; a missing title becomes an empty text.
 * `trackEntry` uses it too, so analytics get the title that users see.
 */
export const shownTitle = (title = ''): string => title.includes('教你赚钱') ? '选品顾问' : title

export const trackEntry = (entry: GoldenItem, platformId: PlatformId): void =>
  trackGoldenNavClick(entry, { platformId, contentName: shownTitle(entry.title) })

/** Resolves to whether there is a contest; if not, tells the user why. */
async function findContest(): Promise<boolean> {
  const activity = useActivityStore()
  // A contest that is already in the store needs neither a login nor a request.
  if (activity.activitySellKingData.platform_id)
    return true
  if (!LoginTokenStore.getLoginStatus()) {
    LoginTokenStore.goLogin()
    return false
  }
  try {
    const { platform_id } = await activity.getActivitySellKingData()
    // This toast is for an answer without a contest; a failed request ends in the `catch` with its
    // own message.
    if (!platform_id)
      showToast('暂无带货王活动', { duration: 1500 })
    return !!platform_id
  }
  catch (failure) {
    tellFailure(failure, '加载失败')
    return false
  }
}

/** The back end counts the tap under `eventId`. `toLibrary` shows all goods. */
export async function openGoldenEntry({ config_page_id, config_page: page = {} }: GoldenItem, eventId: string | undefined, toLibrary: () => void): Promise<void> {
  const { path = '' } = page
  // Has to come before the reports: a tap that finds no contest is not counted.
  if (config_page_id === MenuPage.SALES_KING && !await findContest())
    return
  if (config_page_id === MenuPage.UPGRADE)
    saveStoreLog({ event: 'mp-upgrade-entry-order', flag: 0 })

  // Not awaited, so a slow report doesn't delay the page. The query is cut off: `/a/main?id=1` is
  // reported as `/a/main`.
  void useGoodsShareReportStore().reportEvent({ eventId, pageUrl: path.split('?')[0] })
  // The two special targets are picked by id before the path is tried as a showcase address.
  // `UPGRADE` and `SALES_KING` have no branch here and go on to the last one.
  if (config_page_id === MenuPage.LIBRARY)
    toLibrary()
  else if (config_page_id === MenuPage.MINI_PROGRAM)
    void launchWechatMiniProgram({ ghId: page.original_id, path })
  else if (!openShowcaseManagementByUrl(path))
    void openConfigPage(page)
}
