/*
 * Leads the user from a task on the board to the place where it can be done. The task's key
 * selects an entry in one table, whose functions open a page, a tab, a web page or another mini
 * program. One key is handled outside the table, because its modal belongs to the caller.
 */
import { GOODS_TAB_PATH } from '@/core/login/login-token'
import { launchWechatMiniProgram } from '@/core/sharing/wechat'
import { followArticleUrl } from '@/features/showcases/shared/settings'
import { push, switchTab } from '@/runtime/navigation'
import { textAppId, watermarkAppId } from '@/settings'
import { openConfigLink, openWebPage } from '@/trade/operator/config-link'
import { openShowcaseManagement } from '@/trade/showcases/showcase-routes'

/**
 * Returns a function, so building the table opens nothing; the page is pushed when the task is
 * chosen.
 */
const to = (route: string) => () => push(`/subpackages/${route}`)
const chooseGoods = () => switchTab(GOODS_TAB_PATH)

/** The page or action that each task opens. */
const places: Record<string, (id: string) => unknown> = {
  first_add_douyin_site: to('packageForAccountList/main/main'),
  follow_wechat_account: () => openWebPage(followArticleUrl),
  is_open_auto_shopwindow: () => openShowcaseManagement({}),
  add_shopwindow: chooseGoods,
  apply_sample: chooseGoods,
  velquarin_gmv: chooseGoods,
  extra_commission_for_sales: chooseGoods,
  sample_home_done: to('packageForSample/sample-manage/main?status=undelivered_total'),
  browse_hot_product_library: to('packageForRank/business/main?point_task_id=19&point_task_key=browse_hot_product_library'),
  browse_toolbox: to('packageForWorkBox/toolbox/main?point_task_id=20&point_task_key=browse_toolbox'),
  add_product_to_kuaishou_shelf: to('packageForKsZevo/home-page/main'),
  add_product_to_wechat_showcase: () => openConfigLink(`${GOODS_TAB_PATH}?tab=weixin`),
  use_watermark_remover: () => launchWechatMiniProgram({ appId: watermarkAppId, path: '/pages/clear-watermark/index' }),
  used_work_box: () => launchWechatMiniProgram({ appId: textAppId, path: '/pages/extract-text/index' }),
  browse_earn_points: to('packageForWorkBox/search-commission/main'),
  // The one entry that uses the task's id: the activity page gets it in its address.
  daihuowang: id => push(`/subpackages/packageForActivity/activity-sell-king/main?id=${id}`),
  community_post_completed: to('packageForCommunity/home/main'),
  community_comment: to('packageForCommunity/home/main'),
}

/**
 * A key without an entry does nothing, so a new kind of task needs a line in `places` before its
 * button leads anywhere.
 */
export function openCoinTask(key: string, id: string, openKFModal: () => void): void {
  if (key === 'is_add_vqrfk')
    openKFModal()
  else
    places[key]?.(id)
}
