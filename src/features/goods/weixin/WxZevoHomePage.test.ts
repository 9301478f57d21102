/*
 * Tests the home page for Weixin goods, its search page and a former address that leads to the
 * goods tab. A word chosen on the search page travels back to the home page, which sends it as `q`
 * with the request for goods. Users who are logged in have their history on the server, guests in
 * `wx_history_list` on the phone. The tests therefore fill the storage while opening the page and
 * then compare both the requests and the stored words.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder } from '../../../../sandbox/world/people'

const HOME = 'subpackages/packageForWxZevo/home-page/main'
const SEARCH = 'subpackages/packageForWxZevo/selection-search/main'
const service = '/api/weixin_product_channel/v1/promotion'
const GOODS = `GET ${service}/list`
const CLEAR = `POST ${service}/clear_search_history`
const PLACEHOLDER = '输入商品名称/ID/链接搜索'

test('the search page shows earlier words, and a search lasts until its words are cleared', async () => {
  const app = await openPage(HOME, { as: founder, storage: { wx_zevo_home_search: '旧的', wx_history_list: [{ id: 1, keyword: '登录前搜的' }] } })
  const asked = () => app.requests(GOODS).map(({ query }) => query.q)
  await app.see('视频号带货')
  await app.see(/高佣\d/)
  // The word left in the storage, 旧的, must not filter the first list. The comparison also proves
  // that the list was requested just once.
  expect(asked()).toEqual([''])

  await app.tap('搜索商品、ID、链接')
  await app.see('大家都在搜')
  // After the log-in, the words of this phone are part of the user's history.
  await app.see('登录前搜的')
  await expect.poll(() => app.requests(`POST ${service}/upload_search_history`).map(({ body }) => body)).toEqual([{ content: ['登录前搜的'] }])
  await app.tap('搜索')
  await app.type(PLACEHOLDER, '礼盒')
  await app.tap('搜索')
  await app.at(HOME)
  await expect.poll(() => asked().at(-1)).toBe('礼盒')
  // The page has scrolled to the goods; the search words stay visible above them.
  await expect.poll(() => app.page.evaluate(() => document.elementFromPoint(innerWidth / 2, 64)?.textContent)).toBe('礼盒')

  await app.tap('礼盒')
  await expect.poll(() => app.page.locator('[type=search]').inputValue()).toBe('礼盒')
  // The newest word comes first, followed by the one taken over from the phone. The array has to
  // have exactly five entries; the texts of the last three don't matter here.
  await expect.poll(() => app.requests(`POST ${service}/upload_search_history`).at(-1)?.body).toMatchObject({ content: ['礼盒', '登录前搜的', expect.any(String), expect.any(String), expect.any(String)] })
  await app.tap('删除')
  // The first attempt fails and has to leave the word in place, because the second attempt taps
  // the same button again.
  await app.answer(CLEAR, { status: 500 })
  await app.tap('删除礼盒')
  await app.see('服务器又开小差了，请稍后再试')
  await app.answer(CLEAR, { code: 0, http: 200, data: null })
  await app.tap('删除礼盒')
  // Without `exact`, the button 删除礼盒 would count as well, since its name contains the word.
  await expect.poll(() => app.page.getByRole('button', { name: '礼盒', exact: true }).filter({ visible: true }).count()).toBe(0)
  await expect.poll(() => app.requests(CLEAR).at(-1)?.body).toEqual({ id: expect.any(Number) })
  await app.tap('全部删除')
  await app.dontSee('历史搜索')
  // A single word is deleted by its id, the whole history with `all`.
  await expect.poll(() => app.requests(CLEAR).at(-1)?.body).toEqual({ all: true })

  await app.tap('返回')
  await app.at(HOME)
  await app.tap('清空')
  await expect.poll(() => asked().at(-1)).toBe('')
})

test('a guest\'s words stay on the phone: ten, the newest first, none twice', async () => {
  // Ten words, 词0 to 词9, fill the history up to its limit.
  const words = Array.from({ length: 10 }, (_, index) => ({ id: index + 1, keyword: `词${index}` }))
  const app = await openPage(SEARCH, { storage: { wx_history_list: words } })
  const kept = () => app.page.evaluate(() => (JSON.parse(localStorage.getItem('wx_history_list')!) as { keyword: string }[]).map(({ keyword }) => keyword).join(' '))
  await app.tap('词1')
  // A word that is used again moves to the front instead of being added twice, so there are still
  // ten.
  await expect.poll(kept).toBe('词1 词0 词2 词3 词4 词5 词6 词7 词8 词9')
  await expect.poll(() => app.requests(GOODS).map(({ query }) => query.q)).toEqual(['词1'])
  // Changing the hash opens the search page without loading the document again.
  await app.page.evaluate(page => location.hash = `#/${page}?again`, SEARCH)
  await app.type(PLACEHOLDER, '新的')
  await app.page.keyboard.press('Enter')
  // The eleventh word pushes out the last one, 词9.
  await expect.poll(kept).toBe('新的 词1 词0 词2 词3 词4 词5 词6 词7 词8')
  expect(app.requests(`GET ${service}/my_search_history_list`)).toEqual([])
})

test('the former address leads to the goods tab, which shows these goods', async () => {
  const app = await openPage('subpackages/packageForWXHome/main')
  await app.at('pages/inspection/main')
  await app.see(/高佣\d/)
  // Being led on to the tab must not load the goods twice.
  await expect.poll(() => app.requests(GOODS)).toHaveLength(1)
})
