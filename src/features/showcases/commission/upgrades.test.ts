/*
 * Drives the pages about commission upgrades: the log, the white list, the automatic upgrade, the
 * check and the coming cuts. The tests open the app as a person with a certain role, act through
 * visible labels, and compare both the page and the recorded requests. Failures are set up by
 * replacing an answer before the action that needs it. Where a page loads its data at once, the
 * app is opened elsewhere first and then led to that page.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { goods } from '../../../../sandbox/world/goods'
import { founder, founderWithoutAccounts, staff } from '../../../../sandbox/world/people'

const WORKBOX = 'subpackages/packageForWorkBox'

test('the links of an upgrade are copied, and one group is open at a time', async () => {
  const LOG = 'POST /api/store/v1/task/handle_task_history_record'
  const app = await openPage(`${WORKBOX}/up-log/main`, { as: founder })
  await app.see(/手动升级/)
  const groups = app.page.getByRole('button', { name: /^共\d件$/ })
  await groups.nth(0).tap()
  await app.see(/^原佣金/)
  await groups.nth(1).tap()
  // Two groups were tapped, so a single expanded element shows that opening the second closed the
  // first.
  expect(await app.page.locator('[aria-expanded="true"]').count()).toBe(1)
  await app.tap('复制链接')
  await app.see('复制成功，可前往抖音直播中控台替换高佣链接')

  await app.tap(/选择抖音号/)
  await app.tap(/^已选/)
  await app.tap('橙子的厨房')
  await app.tap('确定')
  // The last log request must name one account, which shows that the choice reached the back end
  // and not just the page.
  await expect.poll(() => (app.requests(LOG).at(-1)!.body as { author_id: string[] }).author_id).toHaveLength(1)
})

test('goods are put on the white list of the accounts chosen there', async () => {
  const ADD = 'POST /api/store/v1/store/add_white_list_product'
  const app = await openPage(`${WORKBOX}/white-list/main`, { as: founder })
  await app.see('移出白名单')
  await app.tap(/选择抖音号/)
  await app.tap(/^已选/)
  await app.tap('橙子的厨房')
  await app.tap('确定')
  await app.tap('添加商品')
  await app.at(`${WORKBOX}/add-white-list/main`)
  // Mixes a line break, a Chinese comma and a word that is no id. The request below must carry
  // this text unchanged, because splitting it is left to the back end.
  const text = `${goods[0]!.id}\n${goods[1]!.id}，不认识`
  await app.type('商品ID或链接', text)
  // The first attempt fails and the second is sent without typing again, so the text and the
  // chosen accounts must outlive an error.
  await app.answer(ADD, { status: 500 })
  await app.tap('确定')
  await app.see('服务器又开小差了，请稍后再试')
  await app.answerAsUsual()
  await app.tap('确定')
  await app.see('操作结果')
  await app.see(/失败原因：/)
  await expect.poll(() => app.requests(ADD).at(-1)!.body).toMatchObject({ author_id: [expect.any(String)], product_id: text })

  await app.tap('我知道了')
  // An empty list is prepared before the account changes, so that the reloaded page shows its
  // explanation and the way to choose goods.
  await app.answer('POST /api/store/v1/store/white_list_product_list', { code: 0, http: 200, data: { list: [], next_cursor: '' } })
  await app.tap(/选择抖音号/)
  await app.tap('阿布逛好店')
  await app.tap('确定')
  await app.see('加入白名单后，商品将不再推送升级提示，也不会参与自动升佣')
  await app.tap('去选品')
  await app.at(`${WORKBOX}/product-selection/main`)
  await app.tap('返回')
  await app.page.getByRole('tab', { name: /^可升级/ }).tap()
  await app.at(`${WORKBOX}/shopwindow-increase/main?tab=1`)
})

test('accounts whose white list gets goods stay chosen when another one is linked', async () => {
  // The address already chooses one account. A second is added in the picker and a third by
  // linking, which makes the three ids expected at the end.
  const app = await openPage(`${WORKBOX}/add-white-list/main?accounts=70001`, { as: founder })
  await app.see('橙子的厨房')
  await app.tap(/选择抖音号/)
  await app.tap('阿布逛好店')
  await app.tap('确定')
  await app.tap(/选择抖音号/)
  await app.tap('＋ 抖音号')
  await app.see(/授权成功！/)
  await app.page.getByRole('dialog', { name: '授权结果' }).getByRole('button', { name: '关闭' }).tap()
  await app.phone.fire('backKey')
  await app.type('商品ID或链接', goods[0]!.id)
  await app.tap('确定')
  // The request may not exist yet when polling starts; `?.` then gives undefined, which fails the
  // length check and leads to another try instead of an exception.
  await expect.poll(() => (app.requests('POST /api/store/v1/store/add_white_list_product')[0]?.body as { author_id: string[] } | undefined)?.author_id).toHaveLength(3)
})

test('the automatic upgrade is switched off only after a confirmation, and earns coins when it is switched on', async () => {
  const SAVE = 'POST /zevo/api/v1/push_setting/open_auto_commission'
  const app = await openPage(`${WORKBOX}/shopwindow-increase-auto-setting/main`, { as: founder })
  const knob = app.page.getByRole('switch')
  const isOn = () => knob.getAttribute('aria-checked')
  // The switch is read once below, so its saved state must have arrived first.
  await app.page.waitForLoadState('networkidle')
  // The test accepts either starting position. Coins are checked in this branch alone, as they are
  // earned by switching on.
  if (await isOn() === 'false') {
    await knob.tap()
    await app.see('成功开启')
    await expect.poll(() => app.requests('GET /api/user_point/v1/task/finished').length).toBe(1)
  }
  await expect.poll(isOn).toBe('true')
  // Counted before the confirmation opens, because switching on above may already have saved once.
  // Closing the confirmation with the back key must leave the number as it is.
  const saved = app.requests(SAVE).length
  await knob.tap()
  await app.see(/您的橱窗佣金预估将损失/)
  await app.phone.fire('backKey')
  await app.dontSee(/您的橱窗佣金预估将损失/)
  expect(app.requests(SAVE)).toHaveLength(saved)
  await knob.tap()
  await app.tap('确认关闭')
  await app.see('成功关闭')
  await expect.poll(isOn).toBe('false')
})

test('a switch moves back when saving fails', async () => {
  const SAVE = 'POST /api/user/v1/company/set_my_auto_commission'
  const app = await openPage(`${WORKBOX}/shopwindow-increase-landing-page/main`, { as: founder })
  // Some accounts have the upgrade on, which is value 3 of the company setting. The switch counts
  // as off then, so a tap asks for 1.
  await app.see('当前存在部分账号开启自动升佣')
  // The HTTP status is 200 and the code alone marks the failure, so the switch must follow the
  // code when it moves back.
  await app.answer(SAVE, { code: 9, http: 200 })
  await app.tap('自动升佣')
  await app.see('操作失败，请稍后重试')
  expect(await app.page.getByRole('switch', { name: '自动升佣' }).getAttribute('aria-checked')).toBe('false')
  await app.answerAsUsual()
  await app.tap('自动升佣')
  await expect.poll(() => app.requests(SAVE).at(-1)!.body).toEqual({ company_auto_commission: 1 })
  await app.tap('暂不开启')
  await app.tap('返回')
  await app.at(`${WORKBOX}/shopwindow-increase/main`)
})

test('staff can\'t switch for their company', async () => {
  const app = await openPage(`${WORKBOX}/shopwindow-increase-landing-page/main`, { as: staff })
  await app.tap('自动清理')
  await app.see('仅支持机构负责人操作')
  // Refusing on the page isn't enough: no request to change the setting may go out either.
  expect(app.requests('POST /api/store/v1/store/auto_clean_switch')).toEqual([])
})

// The two services mark success differently, one with code 0 and the other with code 1000, so each
// case brings its own full answer.
test.each([
  ['the offer', 'shopwindow-increase-landing-page', '自动升佣', 'GET /api/user/v1/company/my_auto_commission', { code: 0, http: 200, data: { company_auto_commission: 1 } }],
  ['the settings', 'shopwindow-increase-auto-setting', '自动升级高佣', 'GET /zevo/api/v1/push_setting/info', { code: 1000, data: { auto_commission_open: 1 } }],
] as const)('a switch of %s waits until it is known', async (_, page, name, STATUS, isOn) => {
  // Starts on another page so that the failing answer is in place before the tested page asks for
  // its setting.
  const app = await openPage('pages/mine/main', { as: founder })
  await app.answer(STATUS, 'fail')
  await app.phone.fire('pushClick', { jumplink: `/${WORKBOX}/${page}/main` })
  await app.see('设置加载失败')
  const knob = app.page.getByRole('switch', { name })
  // While the setting is unknown, the switch must be disabled, or a tap could save a value based
  // on a wrong position.
  expect(await knob.isDisabled()).toBe(true)
  await app.answer(STATUS, isOn)
  await app.tap('重试')
  await expect.poll(() => knob.getAttribute('aria-checked')).toBe('true')
})

test('a check finds goods that could earn more, and can be repeated when it fails', async () => {
  const GAINS = 'POST /api/store/v1/store/diff_commission'
  const app = await openPage('pages/mine/main', { as: founder })
  await app.answer(GAINS, { code: 9, http: 200 })
  await app.page.evaluate(route => location.hash = `#/${route}`, `${WORKBOX}/high-commission/main`)
  await app.see('检测失败，请稍后重试')
  await app.answerAsUsual()
  await app.tap('重新检测')
  // This text can be seen reliably because a successful check lasts at least 3000 ms.
  await app.see('正在为您检测橱窗商品...')
  await app.see('升级后预计多赚')
  await app.tap('去升级')
  await app.at(`${WORKBOX}/shopwindow-increase/main?platform=douyin`)
})

test('without an account there is nothing to check', async () => {
  const app = await openPage(`${WORKBOX}/high-commission/main`, { as: founderWithoutAccounts })
  await app.see('暂无可检测的抖音号')
  await app.dontSee('邀请好友一起测')
  // With a count of zero accounts, the check must end before the comparison is requested.
  expect(app.requests('POST /api/store/v1/store/diff_commission')).toHaveLength(0)
})

test('accounts with coming commission cuts open these goods', async () => {
  const app = await openPage(`${WORKBOX}/shopwindow-reduce-list/main`, { as: founder })
  await app.see(/检测到\d+个账号橱品链接即将降佣/)
  await app.tap('查看详情')
  await app.at(`${WORKBOX}/shopwindow-increase/main?tab=0&commission_reduce=true`)
})

test('accounts with coming commission cuts are counted when the back end doesn\'t say how many there are', async () => {
  const app = await openPage(`${WORKBOX}/high-commission/main`, { as: founder })
  // The answers have no `total`, so the page has to add up the lists: 2 + 1 + 0 = 3. The first
  // page is shorter than the page size of 10 and yet not the last. Counting must stop at the empty
  // third page, as there is no entry for a fourth.
  const pages = [[1, 2], [3], []]
  await app.answer('GET /api/store/v1/store/list_company_commission_reduce_accounts', ({ query }) =>
    ({ code: 0, http: 200, data: { list: pages[Number(query.page) - 1]!.map(id => ({ author_id: id, nickname: `账号${id}` })) } }))
  // Changing the hash opens the list inside the running app, after the answer has been replaced.
  await app.page.evaluate(address => location.hash = address, `#/${WORKBOX}/shopwindow-reduce-list/main`)
  await app.see('检测到3个账号橱品链接即将降佣')
})
