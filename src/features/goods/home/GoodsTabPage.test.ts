/*
 * Checks the goods tab from outside: a guest's way to the login and back, the platform switch and
 * search box in the header, and the reminder of expired Kuaishou accounts. Each test opens its own
 * app, as a guest or as the founder, and judges by visible text, the current page and recorded
 * requests.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder } from '../../../../sandbox/world/people'

const TAB = 'pages/inspection/main'

test('a guest looks at goods, and comes back to them from the login', async () => {
  const app = await openPage(TAB)
  await app.see('商品库')
  await app.tap('去登录')
  await app.at('subpackages/packageForUser/login-home/main')
  await app.tap('返回')
  await app.at(TAB)
  await app.see('商品库')
  // A guest's visit must not ask whether to show the rebate popup, not even after returning from
  // the login.
  expect(app.requests('GET /api/douyin_author_cooperation/v1/rebate/account_push_pop_up')).toEqual([])
})

test('a guest who logs in from a product for Kuaishou comes back to Kuaishou\'s goods', async () => {
  const app = await openPage(TAB)
  await app.tap('快')
  await app.tap(/^更多操作/)
  await app.tap('加至快手货架')
  await app.tap('账号密码登录')
  await app.type('请输入用户名 或 手机号', founder.username)
  await app.type('请输入密码', founder.password)
  await app.tap('登录')
  await app.tap('同意')
  await app.at(TAB)
  // This text stands for Kuaishou's goods: the platform chosen before the login has to survive it.
  await app.see('3日热销')
})

test('the header changes the platform and sends a card, and its search box opens the search of the current platform', async () => {
  const app = await openPage(TAB, { as: founder })
  await app.tap('分享')
  await expect.poll(() => app.phone.calls('shareCard')).toHaveLength(1)
  await app.tap('输入商品名称/ID/链接')
  await app.at('subpackages/packageForZevo/selection-search/main')
  await app.tap('分享')
  // The calls add up over the whole app, so the second card, sent from the search page, makes two.
  await expect.poll(() => app.phone.calls('shareCard')).toHaveLength(2)
  await app.tap('返回')
  await app.tap('微')
  // The pressed button within the group shows the current platform, whichever page changed it.
  const shown = app.page.getByRole('group', { name: '切换平台' }).getByRole('button', { pressed: true })
  await expect.poll(() => shown.textContent()).toBe('微')
  await app.dontSee('投流品')
  await app.tap('抖')
  await app.see('投流品')
})

test('a reminder tells of expired Kuaishou accounts, and can be muted for a week', async () => {
  const app = await openPage(TAB, { as: founder })
  // The first account has "--" instead of a count, to show that a text in place of a number
  // reaches the screen unchanged.
  const rows = Array.from({ length: 10 }, (_, index) => ({ id: index + 1, kuaishou_nickname: `小店${index + 1}`, follower_count: index ? 1200 : '--' }))
  await app.answer('GET /api/kuaishou_account/v1/account/get_account_exception_pop_status', { code: 0, http: 200, data: { account_exception_pop_status: true } })
  // Ten rows with a total of 12: the reminder must show the total, not the length of the first
  // page. Both answers have to be set before the tap that opens Kuaishou.
  await app.answer('POST /api/kuaishou_account/v1/account/list', { code: 0, http: 200, data: { list: rows, total: 12 } })
  await app.tap('快')
  await app.see('12个')
  await app.see('授权异常影响：订单更新')
  await app.see('粉丝数：--')
  await app.tap('7天内不再自动提醒')
  await app.tap('关闭')
  // Muting for a week sends 2 for the week and 1 for the day.
  await expect.poll(() => app.requests('POST /api/kuaishou_account/v1/account/update_account_exception_pop').map(({ body }) => body))
    .toEqual([{ seven_day_auto_remind: 2, today_auto_remind: 1 }])
})
