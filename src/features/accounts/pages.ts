/*
 * Maps the account area's routes to their pages. Each page is a dynamic import, so its code loads
 * only when its function is called.
 */
import type { PageMap } from '@/runtime/types'

const area = 'subpackages/packageForAccountList'

export default {
  [`${area}/main/main`]: () => import('./manage/AccountManagePage.vue'),
  [`${area}/douYin/detail`]: () => import('./douyin/DouyinAccountDetailPage.vue'),
  [`${area}/defthand/detail`]: () => import('./kuaishou/KuaishouAccountDetailPage.vue'),
  [`${area}/weixin-detail/main`]: () => import('./weixin/WeixinAccountDetailPage.vue'),
} satisfies PageMap
