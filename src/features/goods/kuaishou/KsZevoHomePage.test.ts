/*
 * Opens the Kuaishou home page in a browser and follows its goods requests through recommendation,
 * category, search and paging. The checks compare the last query sent, since a change of the list
 * shows there first.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder } from '../../../../sandbox/world/people'

const HOME = 'subpackages/packageForKsZevo/home-page/main'
const GOODS = 'GET /api/kuaishou_product_channel/v1/promotion/list'

test('goods are recommended, found by category and words, and the search lasts until the words are cleared', async () => {
  // The words left in storage from before must not filter a fresh visit, so `q` is expected to be
  // empty.
  const app = await openPage(HOME, { as: founder, storage: { ks_zevo_home_search: '旧的' } })
  const asked = () => app.requests(GOODS).map(({ query }) => query)
  await app.see('快手带货')
  await app.see('7日销量：')
  expect(asked()).toEqual([expect.objectContaining({ recommend: '1', q: '', cursor: '', order_key: 'sold_count_7d', order_value: 'desc' })])
  // The field has to be absent until the user chooses a category, not merely empty.
  expect(asked()[0]).not.toHaveProperty('category_id')

  await app.tap('食品')
  await expect.poll(() => asked().at(-1)).toMatchObject({ recommend: '0', category_id: '1' })

  await app.tap('输入商品名称/ID/链接搜索')
  await app.see('大家都在搜')
  await app.tap('搜索')
  await app.type('输入商品名称/ID/链接/口令搜索', '坚果')
  await app.tap('搜索')
  await app.at(HOME)
  // A search keeps the chosen category.
  await expect.poll(() => asked().at(-1)).toMatchObject({ q: '坚果', category_id: '1' })

  // The search page shows the words again; clearing them ends the search.
  await app.tap('坚果')
  await app.page.getByPlaceholder('输入商品名称/ID/链接/口令搜索').and(app.page.locator('[type=search]')).waitFor()
  await expect.poll(() => app.page.locator('[type=search]').inputValue()).toBe('坚果')
  await app.tap('清空')
  await app.tap('返回')
  await app.at(HOME)
  // Clearing the words takes effect on the list after the return to it, without another search.
  await expect.poll(() => asked().at(-1)?.q).toBe('')
})

test('a guest sees more than the first goods, and old links lead to the goods tab', async () => {
  const app = await openPage(HOME)
  await app.see('7日销量：')
  await app.page.getByRole('article').last().scrollIntoViewIfNeeded()
  await expect.poll(() => app.requests(GOODS).at(-1)?.query.cursor).toBe('20')
  // Changing the hash follows an old link inside the running app, which must end at the goods tab.
  await app.page.evaluate(() => { location.hash = '#/subpackages/packageForKsZevo/selection-library/main' })
  await app.at('pages/inspection/main')
})
