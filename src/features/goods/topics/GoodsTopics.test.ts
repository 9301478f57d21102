/*
 * Drives the topic list and the page of a single topic in a browser, checking both what is visible
 * and which requests leave the app. Each test opens its own page as the founder and starts from
 * the sandbox's data. Where a test needs exact figures, gaps or failures, it replaces the answer
 * of one endpoint with `app.answer`. That has to happen before the tap, typing or reload that
 * sends the request.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder } from '../../../../sandbox/world/people'

const TOPICS = 'GET /zevo/v2/product_focus/get_product_focus_collection_list'
const GOODS = 'GET /zevo/v1/product_focus/get_wechat_product_focus_product_list'
const DETAIL = 'subpackages/packageForActivity/theme-detail/main'

type App = Awaited<ReturnType<typeof openPage>>
/**
 * The query of the latest request, or undefined before the first one, so a poll can try again
 * instead of throwing. Values are strings, as in an address: page 1 is compared as '1'.
 */
const asked = (app: App, endpoint: string) => app.requests(endpoint).at(-1)?.query
const answer = (data: object) => ({ code: 1000, data })

test('topics are found by category and name; topics without goods are skipped', async () => {
  const app = await openPage('subpackages/packageForActivity/theme-activity/main', { as: founder })
  await app.see('食品·高佣好物')
  await app.dontSee('食品·新店开张')
  await app.tap('家居')
  await app.see('家居·高佣好物')
  expect(asked(app, TOPICS)).toEqual({ page: '1', paginate: '12', title: '', category_id: '2' })

  await app.tap('搜索专题')
  // Counts the earlier requests, so that the slice below holds just those caused by typing. Every
  // key press searches at once: 'a', 'ab', 'abc'.
  const before = app.requests(TOPICS).length
  await app.page.keyboard.type('abc')
  await expect.poll(() => app.requests(TOPICS).slice(before).map(({ query }) => query.title)).toEqual(['a', 'ab', 'abc'])
  await app.see('暂无数据')

  const goods = { price: 1990, commission_amount: 450, commission_rate: 2050, ad_commission_rate: 1200, estimate_rebate: 5 }
  // Page 1 has nothing to show, just a topic without goods and an entry that is null. The list has
  // to go on to page 2 by itself, or the user would see an empty screen.
  await app.answer(TOPICS, request => answer({ list: request.url.includes('page=1')
    ? [{ id: 7, title: '空专题' }, null]
    : request.url.includes('page=2') ? [{ id: 8, title: '第二页的专题', goods: [goods] }] : [] }))
  await app.tap('清空')
  await app.see('第二页的专题')
  await app.dontSee('空专题')
  // Prices are in cents and rates in hundredths of a percent: 1990 → 19.9, 450 → 4.5, 2050 →
  // 20.5%, 1200 → 12%. The pattern covers the whole text, so a mention of `estimate_rebate` would
  // fail it.
  expect(await app.page.locator('.topic-card li').textContent()).toMatch(/^￥19\.9\s*赚￥4\.5\s*高佣\u00A020\.5%投12%\s*$/)
  await app.tap('第二页的专题')
  await app.at(`${DETAIL}?id=8`)
})

test('the goods of a topic are filtered and sorted, and go into showcases with the topic\'s id', async () => {
  const app = await openPage(`${DETAIL}?id=100`, { as: founder })
  await app.see('食品·高佣好物')
  await app.page.locator('.zevo-goods').first().waitFor()
  // The first part of the topic and the newest goods are chosen from the start. `toMatchObject`
  // leaves room for the other empty filters that `topicQuery` sends.
  expect(asked(app, GOODS)).toMatchObject({ product_focus_id: '100', product_focus_split_id: '1', order_key: 'published_at', order_value: 'desc', page: '1', paginate: '10', is_sample: '', price_min: '' })
  await app.tap('50元以下')
  await app.tap('可免费领样')
  await app.tap('免费素材')
  await app.tap('最新上架')
  await app.tap('到手价正序')
  await expect.poll(() => asked(app, GOODS)).toMatchObject({ product_focus_split_id: '2', is_sample: '1', has_material_tag: '1', order_key: 'price', order_value: 'asc' })
  await app.tap('可免费领样')
  // Switching one tag off sends it as an empty string and must leave the other tag on.
  await expect.poll(() => asked(app, GOODS)).toMatchObject({ is_sample: '', has_material_tag: '1' })

  await app.answer(GOODS, answer({ list: [{ activity_goods_id: 11, title: '商品甲' }, { activity_goods_id: 12, title: '商品乙', share_id: 9 }] }))
  await app.type('搜索商品、ID、链接', '商品')
  await app.see('商品乙')
  await app.tap('批量加橱窗')
  await app.tap(/^全选/)
  await app.tap('批量添加橱窗')
  await app.tap('橙子的厨房')
  await app.tap('确定')
  const added = () => app.requests('POST /api/store/v1/store/add').map(({ body }) => body as { position: number, item: { activity_goods_id: string, extra: object }[] })
  await expect.poll(() => added().length).toBe(1)
  // Ids arrive as numbers and are sent as strings. Goods without a `share_id` send '0', while the
  // second product keeps its 9.
  expect(added()[0]).toMatchObject({ position: 34, item: [
    { activity_goods_id: '11', extra: { share_id: '0', channel: '0', subject_id: '0' } },
    { activity_goods_id: '12', extra: { share_id: '9', channel: '0', subject_id: '0' } },
  ] })
})

test('a company joins in the coins of a topic; a topic that could not be loaded can be loaded again', async () => {
  const app = await openPage(`${DETAIL}?id=101`, { as: founder })
  await app.see('带货激励政策已开放')
  await app.see(/^参与后 \+/)
  await app.tap('立即参与')
  // The page and the dialog both have a button with this text, so the search is limited to the
  // dialog.
  await app.page.getByRole('dialog').getByRole('button', { name: '立即参与' }).tap()
  await app.see('您已参与带货激励')
  await app.see(/^带货 \+/)

  await app.answer('GET /zevo/v1/product_focus/get_product_focus_split_list', { status: 500 })
  await app.page.reload()
  await app.see('加载失败')
  await app.answer('GET /zevo/v1/product_focus/get_product_focus_split_list', answer([]))
  // The page may reload by itself when the user's profile is loaded.
  await app.page.getByRole('button', { name: '重试' }).first().tap({ timeout: 3000 }).catch(() => {})
  await app.page.locator('.zevo-goods').first().waitFor()
  // A topic without parts still loads its goods, with an empty part id.
  expect(asked(app, GOODS)).toMatchObject({ product_focus_split_id: '' })
})
