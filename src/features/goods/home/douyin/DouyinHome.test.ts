/*
 * Checks the Douyin goods tab in a running app: missing configuration, scrolling and kept filters,
 * menu entries, and the order of popups. Where the first load matters, a test opens another page,
 * prepares the answers there and then moves to the tab by its hash. Results are read from the
 * screen and from the recorded requests, whose counts include everything since the app was opened.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder } from '../../../../../sandbox/world/people'

const TAB = 'pages/inspection/main'
/** A page on which answers can be prepared before the tab requests them. */
const ELSEWHERE = 'subpackages/packageForZevo/selection-search/main'
const JOIN = 'GET /api/douyin_author_cooperation/v1/rebate/account_add'
const RANK = 'POST /zevo/v1/activity_promotion/hot_rank_list'
/**
 * Wraps data in the envelope of a successful answer.
 */
const ok = (data: object) => ({ code: 0, http: 200, data })

test('without banners, menus and tiles the goods are still there', async () => {
  const app = await openPage(ELSEWHERE, { as: founder })
  // All three configuration requests fail with a server error, yet the ranking below has to
  // appear.
  for (const endpoint of ['GET /api/developer/v1/config_ad/get_pages', 'POST /api/developer/v1/config_golden/all', 'POST /api/developer/v1/config_tile/all'])
    await app.answer(endpoint, { status: 500 })
  // Changing the hash keeps the app running, and with it the answers prepared above.
  await app.page.evaluate(() => { location.hash = '#/pages/inspection/main' })
  await app.see('爆品榜')
  await app.dontSee('商品库')
})

test('another tab scrolls to the top of the screen, and keeps its choices while the user looks at another platform', async () => {
  const app = await openPage(TAB, { as: founder })
  await app.tap('趋势榜')
  const chosen = app.page.getByRole('tab', { name: '趋势榜' })
  const header = app.page.locator('.tab-header')
  await expect.poll(async () => {
    const [tab, above] = [await chosen.boundingBox(), await header.boundingBox()]
    // The tab's distance from the top minus the header's height: 0 means that it sits right below
    // the header.
    return Math.round(tab!.y - above!.height)
  }).toBe(0)
  // After the user has scrolled up, a growing header doesn't scroll the page down again.
  const body = app.page.locator('.page-body:visible').last()
  await body.evaluate(async (body) => {
    body.scrollTo(0, 0)
    // The pauses give scroll and resize handlers time to run; without the second one the check
    // could pass before a wrong scroll happens.
    await new Promise(resolve => setTimeout(resolve, 100))
    body.querySelector('.above')!.append(Object.assign(document.createElement('p'), { textContent: '公告' }))
    await new Promise(resolve => setTimeout(resolve, 100))
  })
  expect(await body.evaluate(body => body.scrollTop)).toBe(0)

  await app.tap('30日榜')
  await app.tap('家居')
  await expect.poll(() => app.requests(RANK).at(-1)?.body).toMatchObject({ order_key: 'order_num_30d', cat_id: 2 })
  // The count before leaving. It must be the same at the end, which shows that coming back reuses
  // the list and sends no new request.
  const asked = app.requests(RANK).length
  await app.tap('快')
  await app.dontSee('趋势榜')
  await app.tap('抖')
  await expect.poll(() => chosen.getAttribute('aria-selected')).toBe('true')
  for (const name of ['30日榜', '家居'])
    await app.page.getByRole('button', { name, exact: true, pressed: true }).waitFor()
  expect(app.requests(RANK)).toHaveLength(asked)
})

test('a menu entry leads to another platform, and the contest\'s entry says when there is no contest', async () => {
  const app = await openPage(ELSEWHERE, { as: founder })
  // An accepted answer without a contest leads to the message that there is none; the failed one
  // further down must lead to a different message.
  await app.answer('GET /zentrova/v1/activity_user/info', { data: {} })
  await app.answer('POST /api/developer/v1/config_golden/all', ok({ list: [
    { config_page_id: '10', title: '带货王', config_page: { path: '/subpackages/packageForActivity/activity-sell-king/main', type: 1 } },
    { config_page_id: '77', title: '视频号带货', config_page: { path: '/subpackages/packageForWxZevo/home-page/main', type: 1 } },
  ] }))
  await app.page.evaluate(() => { location.hash = '#/pages/inspection/main' })
  await app.tap('带货王')
  await app.see('暂无带货王活动')
  await app.answer('GET /zentrova/v1/activity_user/info', 'fail')
  await app.tap('带货王')
  await app.see('加载失败')
  // This entry's path belongs to another platform's home, and the tap has to switch the platform
  // in the header.
  await app.tap('视频号带货')
  await expect.poll(() => app.page.getByRole('button', { name: '微', pressed: true }).count()).toBe(1)
})

test('one popup after the other: first the gift, then the invitation, and no ads with it', async () => {
  const app = await openPage(ELSEWHERE, { as: founder })
  // These answers make both popups due at the same time: an unfinished newcomer task with 3600
  // left, and the invitation.
  await app.answer('POST /api/user_point/v1/user_point/point_scene_finish_list', ok({ total: 0 }))
  await app.answer('GET /api/user_point/v1/task/newcomer_task', ok({ list: [], time: 3600 }))
  await app.answer('GET /api/douyin_author_cooperation/v1/rebate/account_push_pop_up', ok({ is_pop_up: true }))
  await app.page.evaluate(() => { location.hash = '#/pages/inspection/main' })
  await app.see('新人专享礼包')
  // The invitation has to wait until the gift is closed.
  await app.dontSee('立即参与')
  await app.page.getByRole('dialog').getByRole('button', { name: '关闭' }).tap()
  // A refused request shows its message and leaves the invitation open, so the same button can be
  // tapped again.
  await app.answer(JOIN, { code: 5, http: 400, message: '当前机构暂不能参与' })
  await app.tap('立即参与')
  await app.see('当前机构暂不能参与')
  await app.answer(JOIN, ok({}))
  await app.tap('立即参与')
  await app.dontSee('立即参与')
  // One refused and one accepted attempt.
  await expect.poll(() => app.requests(JOIN)).toHaveLength(2)
  // The whole list is compared, so a second report of the popup would fail the test.
  await expect.poll(() => app.requests('POST /api/douyin_author_cooperation/v1/rebate/account_popup_event').map(({ body }) => body)).toEqual([{ event_type: 1 }])
  // No ads may have been requested under id 7 while the popups took their turn.
  expect(app.requests('GET /api/developer/v1/config_ad/get_pages').map(({ query }) => query.id)).not.toContain('7')
})
