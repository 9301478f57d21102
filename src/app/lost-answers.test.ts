/*
 * Opens one page after another in a single running app, lets one request of each fail, and checks
 * that the part of the page fed by it appears once the network is reported back. The pages are
 * opened by tapped push messages, so the app isn't started anew between the rows. A route stands
 * in several rows when it has several requests to lose.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder } from '../../sandbox/world/people'

const OTHER_PAGE = 'subpackages/packageForMessageCenter/home/main'
const CATEGORIES = 'GET /zevo/v2/common/get_category_tree_list'
const RANKING = 'subpackages/packageForfunct/rank-record/main?companyId=601'
const TALENT = 'subpackages/packageForfunct/talent-page/main?siteId=1&companyId=601'
const COURSES = 'subpackages/packageForLearningCenter/home/main'

test('data that a page couldn\'t load comes when the network is back', async () => {
  const app = await openPage(OTHER_PAGE, { as: founder })
  const lacking: [route: string, endpoint: string, part: string][] = [
    ['subpackages/packageForMaterial/ident-material-detail/main', 'GET /zevo/api/tools/extract_num', '今日还可提取3次'],
    ['subpackages/packageForfunct/visitor-list/main', 'POST /zevo/api/applet/rank/check_user_info', '我联系过'],
    ['subpackages/packageForZevo/selection-library/main', CATEGORIES, '女装'],
    ['subpackages/packageForWorkBox/product-selection/main', CATEGORIES, '女装'],
    ['subpackages/packageForRank/business/main', CATEGORIES, '女装'],
    [RANKING, 'POST /zevo/api/v1/rank/my_rank_list_total', '累计上榜'],
    [RANKING, 'POST /zevo/api/applet/rank/my_rank_list', '销售榜-抖音'],
    [TALENT, 'POST /zevo/api/v1/rank/look_user_info', '合作对接'],
    [TALENT, 'GET /api/douyin_account/v1/account/rand_quality_account', '达人主页'],
    ['subpackages/packageForKsZevo/home-page/main', 'POST /api/developer/v1/config_golden/all', '领取样品'],
    ['subpackages/packageForKsZevo/home-page/main', 'GET /api/kuaishou_product_channel/v1/category/list', '母婴'],
    ['subpackages/packageForWorkBox/white-list/main', 'GET /zevo/v3/store_replace/get_site_list', '添加商品'],
    ['subpackages/packageForCommunity/home/main', 'GET /api/social_media/v1/topic/top', '今日话题'],
    [COURSES, 'GET /api/study_center/v1/course/featured_list', '限时特惠'],
    [COURSES, 'GET /api/study_center/v1/category/list', '直播'],
  ]
  for (const [route, endpoint, part] of lacking) {
    // Must come before the page opens, or its first request would succeed.
    await app.answer(endpoint, 'fail')
    // Earlier rows may have asked the same endpoint, as three rows share `CATEGORIES`; only a
    // growing count proves that this page asked.
    const asked = app.requests(endpoint).length
    await app.phone.fire('pushClick', { jumplink: route })
    await app.at(route)
    await expect.poll(() => app.requests(endpoint).length).toBeGreaterThan(asked)
    // Waits until the page has sent all its requests: a later one would succeed by itself.
    await app.answer(endpoint, 'fail')
    await app.answerAsUsual()
    // If the part were already visible, the last step would prove nothing.
    expect(await app.page.getByText(part, { exact: true }).filter({ visible: true }).count(), part).toBe(0)
    // The browser was never offline, so the event is sent by hand.
    await app.page.evaluate(() => dispatchEvent(new Event('online')))
    await app.see(part)
  }
})
