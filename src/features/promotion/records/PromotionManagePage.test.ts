/*
 * Drives the promotion manage page in a browser and checks what it shows as well as which requests
 * it sends. The tests cover filters, tabs, the scroll position, newly reported works and links
 * from messages. Many checks poll, since requests follow a tap with some delay.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder } from '../../../../sandbox/world/people'

const FOLDER = 'subpackages/packageForPromotion/'
const VOUCHERS = 'POST /api/monetize_traffic/v1/promote/get_apply_code_list'
const REFILLS = 'POST /api/monetize_traffic/v1/promote/get_my_promotion_refill_list'

test('a promoter finds vouchers, reports works for them, and sees what was reported', async () => {
  const app = await openPage(`${FOLDER}promotion-manage/main?tab=credential&apply_status=3&has_refill=2&start_at=1000&end_at=4000000000`, { as: founder })
  // A function, so that each poll looks at the newest request.
  const lastAsked = () => app.requests(VOUCHERS).at(-1)!.body
  await app.see('创建时间：')
  // The address has seconds and the request milliseconds: 1000 becomes 1_000_000.
  expect(lastAsked()).toEqual({ page_method: 1, page_size: 20, cursor: '', apply_status: 3, has_refill: 2, time_type: 'review_at', time: [1_000_000, 4_000_000_000_000] })

  // A typed search word is used as soon as another filter is chosen.
  await app.type('请输入推广码、关键词或账号搜索', ' TG ')
  await app.tap('全部')
  await expect.poll(lastAsked).toMatchObject({ apply_code: 'TG', has_refill: 2 })
  // The word stays the same, so only the number of requests can show that the search was sent
  // again.
  const count = app.requests(VOUCHERS).length
  await app.tap('搜索')
  await expect.poll(() => app.requests(VOUCHERS).length).toBe(count + 1)
  await app.tap(/^仅未回填 .+ 至 .+ ×$/)
  // The status went with "全部", the refill filter and the time with the chip; the trimmed word
  // stays.
  await expect.poll(lastAsked).toEqual({ page_method: 1, page_size: 20, cursor: '', apply_code: 'TG' })
  await app.tap('回填')
  await app.at(`${FOLDER}submit-backfill-anchor/main`)
  await app.page.goBack()

  await app.tap('回填记录')
  await app.tap('复制回填链接')
  await app.see('复制成功')
  // Set after the records have loaded, so that the request of the next filter fails.
  await app.answer(REFILLS, { status: 500 })
  await app.tap('不通过')
  await app.see('加载失败')
  await app.tap('推广凭证')

  await app.page.locator('.filter-chip').tap()
  await app.tap('星图漫剧')
  await app.tap(/已投稿视频数：\s*4/)
  await app.see('投稿记录')
  await app.see('抖音ID：dy880')
})

test('the scroll position is kept after the other tab and after a form', async () => {
  const app = await openPage(`${FOLDER}promotion-manage/main`, { as: founder })
  await app.see('创建时间：')
  const body = app.page.locator('.page:visible .page-body').last()
  const place = () => body.evaluate(element => element.scrollTop)
  const end = () => body.evaluate((element) => { element.scrollTop = element.scrollHeight })
  // Scrolls again on each try, because the end moves down as rows are added. Two requests mean
  // that two pages were asked for.
  await expect.poll(async () => {
    await end()
    return app.requests(VOUCHERS).length
  }).toBe(2)
  await app.see('没有更多了~')
  await end()
  await expect.poll(async () => {
    await end()
    return place()
  }).toBeGreaterThan(5000)
  const left = await place()

  await app.tap('回填记录')
  await app.see('回填时间：')
  expect(await place()).toBe(0)
  const asked = app.requests(VOUCHERS).length
  await app.tap('推广凭证')
  // Both pages are loaded again on the way back, hence two more requests.
  await expect.poll(() => app.requests(VOUCHERS).length).toBe(asked + 2)
  expect(await place()).toBe(left)

  await app.page.getByRole('button', { name: '回填', exact: true }).filter({ visible: true }).last().tap()
  await app.at(`${FOLDER}submit-backfill-alias/main`)
  await app.page.goBack()
  // Two more again after the form. The position is compared loosely here, since tapping the last
  // button may itself have scrolled the list.
  await expect.poll(() => app.requests(VOUCHERS).length).toBe(asked + 4)
  expect(await place()).toBeGreaterThan(5000)
})

test('a reported work counts at once, not only after the official records', async () => {
  const app = await openPage(`${FOLDER}promotion-manage/main?apply_status=3`, { as: founder })
  await app.type('请输入推广码、关键词或账号搜索', '长风渡春8')
  await app.tap('搜索')
  await app.see('回填数 1')
  await app.tap('追加回填')
  await app.type('作品链接', 'https://v.douyin.example/abc')
  await app.tap('粘贴并识别')
  await app.tap(/素材类型/)
  await app.tap('确定')
  // This answer is held back for the rest of the test, so the count has to go from 1 to 2 without
  // it.
  app.hold('POST /api/monetize_traffic/v1/fanqie/sync_official_records')
  await app.tap('提交')
  await app.see('回填数 2')
})

test('all filters of the vouchers are cleared when comics are chosen', async () => {
  const app = await openPage(`${FOLDER}promotion-manage/main?tab=credential&apply_status=3&has_refill=2&start_at=1000&end_at=4000000000`, { as: founder })
  await app.see('创建时间：')
  await app.type('请输入推广码、关键词或账号搜索', 'TG1002')
  await app.page.locator('.filter-chip').tap()
  await app.tap('星图漫剧')
  await app.see(/已投稿视频数/)
  expect(await app.page.getByPlaceholder('请输入推广码、关键词或账号搜索').inputValue()).toBe('')
  await app.page.locator('.filter-chip').tap()
  await app.page.getByRole('dialog').getByText('全部', { exact: true }).tap()
  // The word, the refill filter and the time must not come back with the vouchers; only the
  // approval status is sent.
  await expect.poll(() => app.requests(VOUCHERS).at(-1)!.body).toEqual({ page_method: 1, page_size: 20, cursor: '', apply_status: 3 })
})

test('a message opens the form once, and its card after that', async () => {
  const app = await openPage(`${FOLDER}message-target/main?event_id=1`, { as: founder })
  await app.at(`${FOLDER}submit-backfill-alias/main`)
  // Changing the hash moves on within the running app, so what it holds in memory from the first
  // message is still there.
  await app.page.evaluate(address => location.hash = address, `#/${FOLDER}message-target/main?event_id=2`)
  await app.see('审核不通过原因：关键词与已有作品重复，请更换后重新申请')
})
