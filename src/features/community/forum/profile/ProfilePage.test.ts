/*
 * Runs the profile page in the app, both for its owner and for another user. The tests follow a
 * tap to the message, the request and the count on the screen. After a change made on a second
 * page, they go back and check that the earlier page shows it.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { people } from '../../../../../sandbox/world/people'

const area = 'subpackages/packageForCommunity'
const api = '/api/social_media/v1'

test('a visitor unfollows a user, and can\'t see private lists', async () => {
  const app = await openPage(`${area}/profile/main?user_id=7003&company_id=703`, { as: people.founder })
  const fans = app.page.getByRole('button', { name: /粉丝$/ })
  await app.tap('已关注')
  await app.see('已取消关注')
  await expect.poll(() => fans.textContent()).toMatch(/^0/)
  await app.tap(/^收藏/)
  await app.see('该用户已设置收藏内容仅个人可见')
  // The page tells that the list is private without asking the back end for it.
  expect(app.requests(`POST ${api}/post/favorite_list`)).toEqual([])

  await app.tap(/^笔记/)
  // A profile doesn't open another profile, so this tap leaves the list in front and the next one
  // can open a post.
  await app.page.locator('.post-card .author').first().tap()
  await app.page.locator('.post-card').getByRole('button', { name: /^收藏|评论/ }).first().tap()
  await app.at(`${area}/post-detail/main`)
})

test('the user hides their liked posts, and an unfollowed account stays in the list', async () => {
  const app = await openPage(`${area}/home/main`, { as: people.founder })
  await app.tap('主页')
  await app.tap('隐私设置')
  await app.tap('点赞')
  await app.see('操作成功')
  await expect.poll(() => app.requests(`POST ${api}/user_center/set_liked_visibility`).map(({ body }) => body)).toEqual([{ visibility: 2 }])
  await app.tap('关闭')
  await app.tap(/^\d+关注$/)
  await app.at(`${area}/follow-list/main`)

  const row = app.page.locator('.user-row', { hasText: '南枝直播间' })
  await app.answer(`POST ${api}/user_center/unfollow`, { status: 500 })
  await row.getByRole('button').tap()
  await app.see('服务器又开小差了，请稍后再试')
  // After the failed request, the row must keep its old state.
  expect(await row.getByRole('button').textContent()).toContain('已关注')
  await app.answerAsUsual()
  await row.getByRole('button').tap()
  await app.see('已取消关注')
  // The anchor matters: 已关注 also contains 关注, so a looser pattern would pass before the change.
  await expect.poll(() => row.getByRole('button').textContent()).toMatch(/^\s*关注/)
  await app.tap('返回')
  await expect.poll(() => app.page.getByRole('button', { name: /^\d+\s*关注$/ }).textContent()).toMatch(/^7/)
})

test('a post leaves the favourites only when their owner removes it', async () => {
  const route = `${area}/profile/main?user_id=1001&company_id=601`
  const visited = await openPage(route, { as: people.founderWithoutAccounts })
  // Cards on inert pages are left out, or those of a covered page could be counted too.
  const posts = (page: typeof visited.page) => page.locator('.page:not([inert]) .post-card')
  await visited.tap(/^收藏/)
  await expect.poll(() => posts(visited.page).count()).toBe(3)
  await posts(visited.page).first().locator('.words').tap()
  await visited.at(`${area}/post-detail/main`)
  await visited.see(/^评论（/)
  await visited.tap('返回')
  await visited.at(`${area}/profile/main`)
  expect(await posts(visited.page).count()).toBe(3)

  const own = await openPage(route, { as: people.founder })
  await own.tap(/^收藏/)
  // The first round removes the favourite and adds it again, so 3 posts stay; the second just
  // removes it, which leaves 2.
  for (const { taps, left } of [{ taps: ['已取消收藏', '收藏成功'], left: 3 }, { taps: ['已取消收藏'], left: 2 }]) {
    await posts(own.page).first().locator('.words').tap()
    await own.at(`${area}/post-detail/main`)
    for (const told of taps) {
      await own.tap(/^收藏/)
      await own.see(told)
    }
    await own.tap('返回')
    await expect.poll(() => posts(own.page).count()).toBe(left)
  }
})
