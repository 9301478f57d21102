/*
 * Drives the topic list and a topic's page in a browser, first as a founder who puts goods onto
 * shelves, then as a guest. Answers are replaced before the tap that asks for them, and polling
 * waits for the requests or elements that follow a tap.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder } from '../../../../../sandbox/world/people'

const LIST = 'subpackages/packageForKsZevo/focus-list/main'
const DETAIL = 'subpackages/packageForKsZevo/focus-detail/main'
const service = '/api/kuaishou_product_channel/v1'
const TOPICS = `GET ${service}/focus/collection`
const GOODS = `GET ${service}/focus/detail`

test('from a tile to a topic, and many of its goods onto shelves', async () => {
  // The source parameters must survive the way through the list, since the topic's address is
  // checked for them below.
  const app = await openPage(`${LIST}?source_type=tile&source_tile_content_id=7`, { as: founder })
  await app.see('换季囤货清单')
  await expect.poll(() => app.page.locator('.topic-card').first().locator('img').evaluateAll((pictures: HTMLImageElement[]) => pictures.map(({ src }) => src.startsWith('http')))).toEqual([true, true, true])
  // Reaching the last card loads another page; with 10 topics a page, more than 10 cards prove it.
  await app.page.locator('.topic-card').last().scrollIntoViewIfNeeded()
  await expect.poll(() => app.page.locator('.topic-card').count()).toBeGreaterThan(10)
  await app.see(/ · 0 个商品$/)
  await app.tap('高佣专区')
  // Another category starts again at page 1, although later pages were loaded before.
  await expect.poll(() => app.requests(TOPICS).at(-1)?.query).toEqual({ category_id: '2', page: '1', page_size: '10' })
  await app.tap('快手爆款专场')
  await app.at(`${DETAIL}?id=81&source_type=tile&source_tile_content_id=7`)

  const product = (id: number) => ({ activity_id: 7, product_id: id, title: `好物${id}号`, price: 9900, commission_rate: 1550 })
  // No commission amount is sent, so the page has to calculate it: 9900 cents at 15.50% are 1534.5
  // cents.
  await app.answer(GOODS, { code: 0, http: 200, data: { focus: { title: '换季' }, page: { total: 3 }, list: [1, 2, 3].map(product) } })
  await app.tap('佣金率')
  await expect.poll(() => app.requests(GOODS).at(-1)?.query).toMatchObject({ id: '81', order_key: '3', page: '1' })
  // Half a cent is rounded up.
  await app.see('￥15.35')
  await app.see('99.00')
  await app.see('15.50%')
  await app.see('没有更多了~')

  await app.tap('批量加货架')
  await app.tap('好物2号')
  await app.see(/已选\s*\(1\/3\)/)
  // Tapping the counter selects all three goods; the next tap takes the first one out again, which
  // leaves 2 and 3.
  await app.tap(/已选/)
  await app.see(/已选\s*\(3\/3\)/)
  await app.tap('好物1号')
  await app.tap('添加货架')
  await app.page.getByRole('dialog').getByText(/全选/).tap()
  await app.tap('确定')
  // Two goods on two shelves make four items, ordered by goods.
  await expect.poll(() => app.requests(`POST ${service}/selection/pick`)[0]?.body)
    .toMatchObject({ item: [{ product_id: 2 }, { product_id: 2 }, { product_id: 3 }, { product_id: 3 }] })
})

test('a guest logs in to add goods; a link without a topic says so', async () => {
  const app = await openPage(`${DETAIL}?id=81`)
  await app.see('7日销量：')
  await app.tap('批量加货架')
  await app.at('subpackages/packageForUser/login-home/main')
  // Changing only the hash opens the topic page without an id in the running app.
  await app.page.evaluate((page) => { location.hash = `#/${page}` }, DETAIL)
  await app.see('专题不存在')
  // The one request is from the first visit: without an id the page asks for no goods.
  await expect.poll(() => app.requests(GOODS)).toHaveLength(1)
})
