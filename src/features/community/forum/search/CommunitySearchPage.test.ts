/*
 * Plays a whole visit to the community search in one test: a search, one kind of result, a failed
 * search and the history. The order matters, since the later steps rely on the searches made
 * before.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { people } from '../../../../../sandbox/world/people'

const api = '/api/social_media/v1/search'
const box = '搜索帖子、圈子、话题和用户'

test('the user searches, opens one kind of results, joins a circle and finds the search in the history', async () => {
  const app = await openPage('subpackages/packageForCommunity/search/main', { as: people.founder })
  const search = async (words: string) => {
    await app.type(box, words)
    await app.page.keyboard.press('Enter')
  }
  await app.type(box, '#')
  await app.tap('搜索')
  await search(' 剪辑 ')
  await app.see('剪辑互助小组')
  // The phone's keyboard would cover the results.
  expect(await app.page.locator('input:focus').count()).toBe(0)
  // One request in the list means that # alone wasn't sent, and that the blanks around 剪辑 were
  // cut.
  await expect.poll(() => app.requests(`POST ${api}/overview`).map(({ body }) => body)).toEqual([{ keyword: '剪辑' }])

  // The search results don't know yet that the user has joined.
  const circle = { id: '7', name: '剪辑互助小组', is_joined: 2 }
  // This answer keeps saying 2, not joined, so 已加入 after the change of tabs must come from the
  // join in the app.
  await app.answer(`POST ${api}/circle`, { code: 0, http: 200, data: { list: [circle], next_cursor: '' } })
  await app.tap('圈子')
  await app.tap('加入')
  await app.see('加入成功')
  await app.tap('话题')
  await app.see('暂未找到相关话题')
  await app.tap('圈子')
  await app.see('已加入')

  await app.answer(`POST ${api}/overview`, { status: 500 })
  await search('没有这个')
  await app.see('未搜索到相关内容请重试')

  await app.tap('清空')
  await app.see('历史搜索')
  await app.tap('删除')
  // The failed search is in the history too.
  await app.tap('删除没有这个')
  await app.dontSee('没有这个')
  await app.tap('全部删除')
  await app.see('确认清空全部搜索历史吗？')
  await app.tap('清空')
  await app.dontSee('历史搜索')
})
