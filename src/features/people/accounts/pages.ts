/*
 * Maps routes of the accounts area to dynamic imports of their Vue pages, so a page's code is
 * fetched when its loader is called rather than with the map. The xiaohongshu, bilibili and
 * weixinshipinhao folders share two manual pages, and `satisfies` checks the map against PageMap
 * while keeping its own keys.
 */
import type { PageMap } from '@/runtime/types'

const area = 'subpackages/packageForAccountList'

export default {
  [`${area}/main/main`]: () => import('./manage/AccountManagePage.vue'),
  [`${area}/douYin/detail`]: () => import('./douyin/DouyinAccountDetailPage.vue'),
  [`${area}/defthand/detail`]: () => import('./kuaishou/KuaishouAccountDetailPage.vue'),
  [`${area}/weixin-detail/main`]: () => import('./weixin/WeixinAccountDetailPage.vue'),
  [`${area}/douYin/update-link`]: () => import('./douyin/DouyinUpdateLinkPage.vue'),
  [`${area}/setCode/main`]: () => import('./douyin/SetCoopCodePage.vue'),
  [`${area}/taoBao/unionList/main`]: () => import('./taobao/TaobaoUnionListPage.vue'),
  ...Object.fromEntries(['xiaohongshu', 'bilibili', 'weixinshipinhao'].flatMap(folder => [
    [`${area}/${folder}/add/main`, () => import('./manual/ManualAccountAddPage.vue')],
    [`${area}/${folder}/detail`, () => import('./manual/ManualAccountDetailPage.vue')],
  ])),
  [`${area}/weixinshipinhao/guide/main`]: () => import('./manual/WeixinChannelsIdGuidePage.vue'),
} satisfies PageMap
