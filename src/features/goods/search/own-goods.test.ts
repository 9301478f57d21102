/*
 * Drives the pallet, browsing log, followed goods and merchant pages as a user would, and checks
 * both the texts in sight and the bodies of the requests sent. Each test opens its own page with
 * `openPage` and works through the `app` it returns. `app.answer` sets the answer to a request and
 * `answerAsUsual` ends that; where a page has already loaded its data, a reload follows so that it
 * asks again. Request bodies are polled, since a request may go out a moment after the tap that
 * causes it.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder } from '../../../../sandbox/world/people'

const FOLDER = 'subpackages/packageForZevo'
const CREATE = 'POST /zevo/v1/product_recommend/pallet/create'
const REMOVE = 'POST /zevo/v1/activity_promotion/remove_view_history'

type App = Awaited<ReturnType<typeof openPage>>
/**
 * Scrolling to the end makes the log load its next page of rows. The last visible body is taken,
 * as more than one may match.
 */
const toEnd = (app: App) => app.page.locator('.page-body:visible').last().evaluate(body => body.scrollTo(0, body.scrollHeight))

test('a pallet is made with categories of its own, changed and deleted', async () => {
  const app = await openPage(`${FOLDER}/goods-recommend-setting/main`, { as: founder })
  await app.see('4/8')
  await app.tap('添加货盘')
  await app.type('请输入', '夏天的货')
  await app.tap('确认')
  await app.see('请选择推荐商品类目')
  await app.tap(/^商品类目/)
  // Nothing is chosen yet, so the category page refuses to confirm.
  await app.tap('确定')
  await app.see('请选择商品类目')
  // Six names are tapped although `MOST_CATEGORIES` is 5, so the last one, 数码, brings up the
  // notice instead of being added.
  for (const name of ['食品', '家居', '女装', '美妆', '母婴', '数码'])
    await app.tap(name)
  await app.see('最多选择5个一级类目')
  await app.tap('知道了')
  // Takes four of the five chosen categories away again, which leaves only 食品 and gives 1/5.
  for (const name of ['家居', /^女装/, /^美妆/, /^母婴/])
    await app.tap(typeof name === 'string' ? /^家居/ : name)
  await app.see('推荐类目（1/5）')
  await app.tap('确定')
  await app.see('食品 (10)')
  // `cleanRate` caps a rate at 100, so the request below carries 100 and not 150.
  await app.type('佣金率最高值（%）', '150')
  await app.tap('随心推')
  await app.tap('>5000')
  // The first attempt is refused with a message. The form must keep its input, because the second
  // attempt confirms it without typing anything again.
  await app.answer(CREATE, { code: 9, msg: '名称重复' })
  await app.tap('确认')
  await app.see('名称重复')
  await app.answerAsUsual()
  await app.tap('确认')
  await app.see('5/8')
  // Index 1 is the second attempt, as the refused one was sent too. The untouched `min_price`
  // stays an empty text and the untouched `kol_num_7d` stays -1. `toMatchObject` ignores further
  // fields but not further array items, so exactly one category may be sent.
  await expect.poll(() => app.requests(CREATE)[1]?.body).toMatchObject({ pallet_name: '夏天的货', config: { category_id: [{ id: 1, children: expect.arrayContaining([100]) }], min_price: '', max_commission_rate: 100, has_sxt_tag: 1, order_num_7d: '5001', kol_num_7d: -1 } })

  await app.tap(/^夏天的货/)
  await app.see('编辑货盘')
  // The option is already set in the saved pallet, so this tap removes it and `order_num_7d` goes
  // from '5001' back to -1.
  await app.tap('>5000')
  await app.tap('确认')
  await app.see('编辑货盘成功')
  // Here the category's id is a text, while the create request had a number. The comparison is
  // strict about types, so both expectations depend on ids being passed on as they were received.
  await expect.poll(() => app.requests('POST /zevo/v1/product_recommend/pallet/update')[0]?.body).toMatchObject({ config: { category_id: [{ id: '1' }], order_num_7d: -1 } })
  await app.page.getByRole('button', { name: '删除' }).last().tap()
  await app.page.getByRole('dialog').getByRole('button', { name: '确定' }).tap()
  await app.see('4/8')
})

test('goods are recommended for the chosen accounts; an account with an expired authorisation gets none', async () => {
  const app = await openPage(`${FOLDER}/goods-recommend-setting/main`, { as: founder })
  // Only 新号 is usable: 旧号 has no `open_expires_in` and has an `auth_status` of 1. The page
  // therefore names a single account instead of showing a count.
  await app.answer('GET /zevo/v3/site_info/get_site_list', { code: 1000, data: { total: 2, list: [
    { info_base: { site_info_id: 1, author_id: 10, nick_name: '新号', open_expires_in: 1_900_000_000, is_expires3: 0 } },
    { info_base: { site_info_id: 2, author_id: 20, nick_name: '旧号' }, account_auth_status: { auth_status: 1 } },
  ] } })
  await app.page.reload()
  await app.tap('正在为新号选品')
  await app.see('授权异常')
  await app.answerAsUsual()
  await app.page.reload()
  await app.tap(/正在为 \d+ 个达人选品/)
  // Clears the whole selection. Confirming is then refused, since an empty list would stand for
  // all accounts.
  await app.tap(/^已选/)
  await app.tap('确定')
  await app.see('至少选择一个抖音号')
  await app.tap('橙子的厨房')
  await app.tap('确定')
  await app.see('正在为橙子的厨房选品')
})

test('an account that is authorised anew receives goods again', async () => {
  const app = await openPage(`${FOLDER}/goods-recommend-setting/main`, { as: founder })
  // Builds one account for each item of `ends`: index 0 becomes 账号1 with `site_info_id` 1. An
  // undefined item is an account without a valid authorisation.
  const answer = (ends: (number | undefined)[]) => app.answer('GET /zevo/v3/site_info/get_site_list', { code: 1000, data: { total: ends.length, list: ends.map((open_expires_in, index) =>
    ({ info_base: { site_info_id: index + 1, author_id: index + 10, nick_name: `账号${index + 1}`, open_expires_in } })) } })
  await answer([1_900_000_000, 1_900_000_000, undefined])
  await app.page.reload()
  await app.tap('正在为 2 个达人选品')
  await app.tap('账号1')
  // Must be set before the tap on 更新授权, which makes the page read the accounts again. Now the
  // third one is authorised too.
  await answer([1_900_000_000, 1_900_000_000, 1_900_000_000])
  await app.tap('更新授权')
  await app.page.getByRole('dialog', { name: '授权结果' }).getByRole('button', { name: '关闭' }).tap()
  // 账号1 stays deselected through the update and 账号3 joins the selection, hence 2 of 3.
  await app.see('已选（2/3）')
  await app.tap('确定')
  // Comparing the list of all updates also proves that the choice was saved just once.
  await expect.poll(() => app.requests('POST /zevo/v1/product_recommend/site/update').map(({ body }) => body)).toEqual([{ site_id: [2, 3] }])
})

test('a change of the receiving accounts keeps limited ones and those on further pages', async () => {
  const app = await openPage(`${FOLDER}/goods-recommend-setting/main`, { as: founder })
  // The item at index 2, 账号3, gets an `author_id` of 0 and is the limited account of this test.
  const accounts = Array.from({ length: 130 }, (_, index) => ({ site_info_id: index + 1, author_id: index === 2 ? 0 : index + 10, nick_name: `账号${index + 1}`, open_expires_in: 1_900_000_000 }))
  // Answers by page like the back end, so that accounts beyond the first page arrive only if the
  // page asks for them. With a size of 50, page 3 would hold the accounts 101 to 130.
  await app.answer('GET /zevo/v3/site_info/get_site_list', ({ query }) => {
    const [page, size] = [Number(query.page), Number(query.paginate)]
    return { code: 1000, data: { total: accounts.length, list: accounts.slice((page - 1) * size, page * size).map(info_base => ({ info_base })) } }
  })
  await app.answer('GET /zevo/v1/product_recommend/site/list', { code: 1000, data: [1, 2, 3, 120] })
  await app.page.reload()
  await app.tap('正在为 4 个达人选品')
  await app.tap('账号2')
  await app.tap('确定')
  // Only account 2 was tapped, so 3 and 120 must survive the save.
  await expect.poll(() => app.requests('POST /zevo/v1/product_recommend/site/update').map(({ body }) => body)).toEqual([{ site_id: [1, 3, 120] }])
})

test('viewed goods are opened, selected by day and deleted; the platform is remembered', async () => {
  const app = await openPage(`${FOLDER}/browse-log/main`, { as: founder })
  const rows = app.page.locator('.history-row')
  await rows.first().waitFor()
  expect(await rows.count()).toBe(20)
  await toEnd(app)
  await expect.poll(() => rows.count()).toBe(40)
  await app.page.locator('.page-body:visible').last().evaluate(body => body.scrollTo(0, 0))
  await app.tap('批量删除')
  // A digit after 全选 marks the checkbox of one day; the one for the whole log, used further down,
  // has a bracket there. The first day has 11 rows.
  await app.page.getByRole('checkbox', { name: /^全选 \d/ }).first().tap()
  await app.see('已选（11/40）')
  await rows.first().tap()
  await app.see('已选（10/40）')
  expect(await app.page.getByRole('checkbox', { name: /^全选 \d/ }).first().getAttribute('aria-checked')).toBe('mixed')

  await app.answer(REMOVE, 'fail')
  await app.tap('删除记录')
  await app.see('删除失败，请重试')
  // A failed deletion keeps the selection, so the user can try again at once.
  await app.see('已选（10/40）')
  await app.answerAsUsual()
  await app.tap('删除记录')
  await app.see('删除成功')
  // The last request is the successful one. It holds the 10 ids left after one of the day's 11
  // rows was deselected.
  await expect.poll(() => app.requests(REMOVE).at(-1)?.body).toMatchObject({ product_id: expect.toSatisfy((ids: string[]) => ids.length === 10) })

  await app.tap(/^快手/)
  await expect.poll(() => rows.count()).toBe(9)
  await app.tap('批量删除')
  await app.tap(/^全选（/)
  await app.tap('删除记录')
  await app.see('暂无浏览记录')
  // Selecting the whole log sends `all` and no product ids.
  await expect.poll(() => app.requests('POST /api/kuaishou_product_channel/v1/promotion/remove_view_history')[0]?.body).toEqual({ all: true, cursor: '' })
  await app.page.reload()
  await app.see('暂无浏览记录')

  // A late answer doesn't change the platform that the user has chosen meanwhile.
  const counted = () => app.requests('POST /api/weixin_product_channel/v1/promotion/view_history_total').length
  // Taken before the reload, because earlier visits have already asked for this count.
  const before = counted()
  // The hold has to be in place before the reload, so that the remembered platform, 快手, arrives
  // only after the tap on 抖音.
  const remembered = await app.hold('GET /zevo/api/v1/get_default_platform')
  await app.page.reload()
  await app.tap(/^抖音/)
  remembered.release()
  await expect.poll(counted).toBe(before + 1)
  await app.page.getByRole('tab', { name: /^抖音/, selected: true }).waitFor()
  await expect.poll(() => rows.count()).toBe(20)
})

test('after a deletion, the same products are in sight', async () => {
  const app = await openPage(`${FOLDER}/browse-log/main`, { as: founder })
  const rows = app.page.locator('.history-row')
  await expect.poll(() => rows.count()).toBe(20)
  await toEnd(app)
  await expect.poll(() => rows.count()).toBe(40)
  await app.tap('批量删除')
  // The first rows of the third day.
  for (const place of [22, 23, 24, 25, 26])
    await rows.nth(place).tap()
  await rows.nth(30).evaluate(row => row.scrollIntoView({ block: 'center' }))
  const topOf = async (place: number) => (await rows.nth(place).boundingBox())!.y
  const before = await topOf(30)
  await app.tap('删除记录')
  await app.see('删除成功')
  await app.see('批量删除')
  // The five deleted rows lay above row 30, which is now row 25. It must stay within 20 pixels of
  // its former height on the screen.
  expect(Math.abs(await topOf(25) - before)).toBeLessThan(20)
})

test('a product is no longer followed, and its row goes', async () => {
  const app = await openPage(`${FOLDER}/collect-main/main`, { as: founder })
  const rows = app.page.locator('.followed')
  await rows.first().waitFor()
  expect(await rows.count()).toBe(20)
  // Remembered to tell that the first row has really gone, since the number of rows could be
  // filled up again.
  const first = await rows.first().getByRole('heading').textContent()
  await app.tap('关注')
  await app.see('已取消关注该商品')
  await expect.poll(() => rows.first().getByRole('heading').textContent()).not.toBe(first)
  await rows.first().getByRole('button').first().tap()
  await app.at('subpackages/packageForRank/selection-detail/main?activity_goods_id=')
})

test('merchants see the operator\'s figures, and find the customer service', async () => {
  // Opened without a user.
  const app = await openPage(`${FOLDER}/settled/main`)
  await app.see('年销量GMV')
  expect(await app.page.locator('.headlines').textContent()).toMatch(/12亿.*35\.6w.*120w/)
  await app.see('粉丝:18.24w')
  await app.tap('我要入驻')
  await app.see('长按二维码，添加客服微信')
})
