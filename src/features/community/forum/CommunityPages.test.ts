/*
 * Drives the community pages through taps on visible texts and checks both what is shown and which
 * requests were sent. Each test opens a page as one of the sandbox's people, and its steps build
 * on the state that earlier steps left. `app.answer` replaces the answer to a request until
 * `app.answerAsUsual` brings the normal ones back, so the order of these calls decides which tap
 * meets a failure.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { people } from '../../../../sandbox/world/people'

const area = 'subpackages/packageForCommunity'
const api = '/api/social_media/v1'

test('the user reads, likes and saves posts, and a change on the post\'s page appears in the list', async () => {
  const app = await openPage(`${area}/home/main?tab=recommend`, { as: people.founder })
  await app.see('社区公约：好好说话，认真分享')
  await app.see('今日话题')

  // Two quick taps count as one like.
  const { release } = await app.hold(`POST ${api}/post/like`)
  // A locator is looked up again at each use, so `card` is whichever card is third at that moment,
  // also after returning from the post or changing tabs.
  const card = app.page.locator('.post-card').nth(2)
  const like = card.getByRole('button', { name: /^点赞/ })
  const before = Number(await like.textContent())
  await like.tap()
  await like.tap()
  release()
  await expect.poll(async () => Number(await like.textContent())).toBe(before + 1)
  await expect.poll(() => app.requests(`POST ${api}/post/like`)).toHaveLength(1)
  // The unlike is refused, so the post stays liked at `before + 1`; the tap on the post's page
  // further down depends on that.
  await app.answer(`POST ${api}/post/unlike`, { code: 5, http: 400, message: '操作太频繁' })
  await like.tap()
  await app.see('操作太频繁')
  await app.answerAsUsual()

  await card.getByRole('button', { name: '分享' }).tap()
  await app.tap('分享至微信')
  await expect.poll(() => app.phone.calls('shareCard')).toMatchObject([{ args: [{ title: '从 0 到 1000 单，我做对的三件事' }] }])

  await card.getByRole('heading').tap()
  await app.at(`${area}/post-detail/main`)
  await app.see('先把卖点写成一句话')
  await app.tap(/^点赞/)
  await app.tap(/^收藏/)
  await app.see('已取消收藏')
  await app.tap('返回')
  // With 12 likes at first, the double tap gives 13, the refused unlike leaves 13, and the like
  // button on the post's page takes it back to 12.
  await expect.poll(async () => Number(await like.textContent())).toBe(before)

  // A list that is already loaded isn't loaded again.
  await app.tap('最热')
  await app.tap('综合')
  await app.tap('最热')
  // Loading again at each tap would give [3, 1, 3, 1].
  await expect.poll(() => app.requests(`POST ${api}/feed/recommend`).map(({ body }) => (body as { sort_type: number }).sort_type)).toEqual([3, 1])

  // An empty feed is loaded again, because the user may have followed somebody meanwhile.
  await app.answer(`POST ${api}/feed/following`, { code: 0, http: 200, data: { total: 0, list: [] } })
  await app.tap('关注')
  await app.see('暂无更多动态')
  await app.answerAsUsual()
  await app.tap('推荐')
  await app.tap('关注')
  await card.waitFor()
})

test('a user without a company sees why the community is closed', async () => {
  const app = await openPage(`${area}/home/main`, { as: people.newcomer })
  await app.see('您非管理员，暂无权限')
  expect(app.requests(`POST ${api}/feed/recommend`)).toEqual([])
})

test('a founder whose phone was offline at the start gets in after a retry', async () => {
  const app = await openPage(`${area}/home/main?tab=follow`, { as: people.founder })
  const feed = () => app.requests(`POST ${api}/feed/following`).length
  await app.see('查看更多')
  expect(feed()).toBe(1)

  await app.answer('GET /zevo/api/common/my_info', 'fail')
  await app.page.reload()
  await app.see('加载失败')
  await app.dontSee('您非管理员，暂无权限')
  // The count includes requests from before the reload, so 1 means that the reload has asked for
  // no feed.
  expect(feed()).toBe(1)
  await app.answerAsUsual()
  await app.tap('重试')
  await app.see('查看更多')
  expect(feed()).toBe(2)
})

test('a deleted post disappears from all lists', async () => {
  const app = await openPage(`${area}/home/main`, { as: people.founder })
  const post = app.page.locator('.post-card', { hasText: '这条马上就删' })
  await app.tap('+ 发帖')
  await app.page.getByRole('textbox', { name: '分享你的赚钱经验、见解和故事' }).fill('这条马上就删')
  await app.tap('发布')
  await app.at(`${area}/home/main`)
  await post.waitFor()
  await app.tap('最新')
  await app.tap('主页')
  await app.at(`${area}/profile/main`)
  // Until the tab shows a number this gives NaN, which isn't greater than 0, so the poll below
  // keeps waiting. The filter leaves out tabs of the same name that are hidden.
  const notes = async () => Number(/\d+/.exec(await app.page.getByRole('tab', { name: /^笔记/ }).filter({ visible: true }).textContent() ?? '')?.[0])
  await expect.poll(notes).toBeGreaterThan(0)
  const before = await notes()

  await app.tap('这条马上就删')
  await app.at(`${area}/post-detail/main`)
  await app.tap('更多操作')
  await app.tap('删除')
  await app.see('删除后将无法恢复，请谨慎操作')
  // The first tap chose the menu entry; this one confirms in the dialog.
  await app.tap('删除')
  await app.see('删除成功')
  await app.at(`${area}/profile/main`)
  await expect.poll(notes).toBe(before - 1)
  await expect.poll(() => post.count()).toBe(0)
  await app.tap('返回')
  await app.tap('综合')
  await app.see('社区公约：好好说话，认真分享')
  // This count isn't polled, so the notice must be seen first, as the sign that the list is there.
  expect(await post.count()).toBe(0)
})

test('the user joins and leaves circles; a circle that has stopped can only be read', async () => {
  const app = await openPage(`${area}/circle-list/main`, { as: people.founder })
  const button = (name: string) => app.page.locator('.circle-item', { hasText: name }).locator('.membership')
  await button('剪辑互助小组').tap()
  await app.see('加入成功')
  await button('剪辑互助小组').tap()
  await app.see('您已加入该圈子，是否退出该圈子')
  await app.tap('取消')
  await expect.poll(() => button('剪辑互助小组').textContent()).toContain('已加入')
  await expect.poll(() => button('双十一作战室').isDisabled()).toBe(true)

  // A circle that was left on its own page, when the list can't be loaded again.
  await app.answer(`POST ${api}/circle/list`, { status: 500 })
  await app.tap(/剪辑互助小组/)
  await app.at(`${area}/circle-detail/main`)
  await app.tap('已加入')
  await app.tap('确认')
  await app.see('退出成功')
  await app.tap('返回')
  await app.see('加载失败')
  // The list's own request fails here, so the new text can only come from the change made on the
  // circle's page.
  expect((await button('剪辑互助小组').textContent())!.trim()).toBe('加入')
  await app.answerAsUsual()

  await app.tap(/双十一作战室/)
  await app.see('该圈子已停止运营，仅可浏览历史内容')
  await app.see('1 条帖子')
  await app.dontSee('去发布')
})

test('a topic opens from its QR code, and its posts can be sorted', async () => {
  // `%253B` is encoded twice: it decodes to `%3B`, then to `;`, so the scene is `t;2` and the
  // topic's id is 2, which the check of the last feed request confirms.
  const app = await openPage(`${area}/topic-detail/main?scene=t%253B2`, { as: people.founder })
  await app.see('#我的第一单')
  // An address that can't be read doesn't take the page away.
  await app.answer(`GET ${api}/topic/get`, { code: 0, http: 200, data: { topic: { name: '换了名字', background: 'https://' } } })
  await app.page.reload()
  await app.see('#换了名字')
  await app.answer(`POST ${api}/feed/topic`, { status: 500 })
  await app.tap('最热')
  await app.see('加载失败')
  await app.tap('分享话题')
  await app.tap('生成分享图')
  await app.see('保存图片到相册')
  await app.tap('查看大图')
  await app.page.getByRole('dialog', { name: '图片预览' }).waitFor()
  expect(app.requests(`POST ${api}/feed/topic`).at(-1)!.body).toMatchObject({ topic_id: '2', sort_type: 1 })
  expect(app.requests('POST /api/v1/screenshot').at(-1)!.body).toMatchObject({ device_info: { viewport: { width: 375, height: 812 } } })
})
