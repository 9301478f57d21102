/*
 * Drives the orders page through its filter bar and checks that a choice stops filtering once the
 * account, colleague or permission behind it is gone, or can at least be undone. Each test opens
 * the page as one person with `open`, picks options, and then changes the data without the page's
 * own controls. The outcome is read from chips, dialogs, the selected tab or the latest orders
 * request.
 */
import { openPage } from '@test/open-page'
import { quietOrders } from '@test/quiet-orders'
import { expect, test } from 'vitest'
import { founder, staff, staffOnBrokerage } from '../../../../../sandbox/world/people'

const DOUYIN_ORDERS = 'GET /zevo/api/v1/data_overview/jx_order_statistics_list'

async function open(as: { id: number }, query = '') {
  const app = await openPage(`pages/index/main${query}`, { as, storage: quietOrders() })
  await app.tap('筛选')
  const chip = (name: string) => app.page.locator('.bar-chips').getByRole('button', { name })
  return {
    app,
    chip,
    // Gives back a polling matcher, so callers must await it. The attribute is text: compare with
    // 'true' or 'false', not with booleans.
    isOn: (name: string) => expect.poll(() => chip(name).getAttribute('aria-pressed')),
    choice: (name: string | RegExp) => app.page.getByRole('dialog').getByRole('radio', { name }),
    /** The founder on another phone. */
    elsewhere: (path: string, body: object) => app.page.evaluate(([path, body, id]) => fetch(path, {
      method: 'POST',
      headers: { authorization: `bearer demo-${id}-x`, 'content-type': 'application/json' },
      body: JSON.stringify(body),
    }).then(answer => answer.text()), [path, body, founder.id] as const),
  }
}

test('an account and a colleague that were deleted elsewhere no longer filter the orders', async () => {
  const { app, chip, isOn, choice, elsewhere } = await open(founder)
  await chip('账号').tap()
  expect(await choice('全部').isChecked()).toBe(true)
  await choice('橙子二号店').tap()
  await app.tap('确定')
  await isOn('账号').toBe('true')
  await chip('员工').tap()
  await choice(staffOnBrokerage.nickname).tap()
  await app.tap('确认')
  // Polled because the list waits 50 ms to join changes before it sends a request; `at(-1)` is the
  // latest one.
  await expect.poll(() => app.requests(DOUYIN_ORDERS).at(-1)!.query).toMatchObject({ site_info_id: '70012', user_id: String(staffOnBrokerage.id) })

  await elsewhere('/applet/personal/deleteDou', { site_id: 70012 })
  await elsewhere('/zevo/api/v1/user/delete', { id: staffOnBrokerage.id })
  for (const name of ['账号', '员工']) {
    await chip(name).tap()
    await expect.poll(() => choice('全部').isChecked()).toBe(true)
    // Checked before the dialog is cancelled: opening it must be enough to drop the deleted
    // choice, without a confirmation.
    await isOn(name).toBe('false')
    await app.tap('取消')
  }
  await expect.poll(() => app.requests(DOUYIN_ORDERS).at(-1)!.query).toMatchObject({ site_info_id: '', user_id: '' })
})

test('a chosen account whose authorisation has ended can be deselected', async () => {
  const { app, chip, isOn, choice } = await open(founder)
  let auth_status = 1
  // The answer is a function that reads `auth_status` when it is called, so the assignment further
  // down changes what later requests receive.
  await app.answer('GET /zevo/v3/site_info/get_site_list', () => ({ code: 1000, data: { list: [{ info_base: { site_info_id: 7, nick_name: '山野' }, account_auth_status: { auth_status } }] } }))
  await chip('账号').tap()
  await choice('山野').tap()
  await app.tap('确定')
  await isOn('账号').toBe('true')
  auth_status = 2
  await chip('账号').tap()
  await app.see('授权异常')
  // A second tap on the chosen account takes the choice back, which leaves 全部 checked.
  await choice('山野').tap()
  expect(await choice('全部').isChecked()).toBe(true)
  await app.tap('确定')
  await isOn('账号').toBe('false')
})

test('a Taobao account that was deleted elsewhere no longer filters the orders', async () => {
  const { app, chip, isOn, elsewhere } = await open(founder, '?app_platform_id=9')
  await chip('推广位').tap()
  await app.tap('番茄淘好家')
  await app.tap('全部推广位')
  await app.tap('确定')
  await isOn('推广位').toBe('true')
  await elsewhere('/api/taobao_talent_saas/v1/account/delete', { id: 70018 })
  await chip('推广位').tap()
  await isOn('推广位').toBe('false')
})

test('users who may no longer see the orders of others lose the filter by colleague and its list', async () => {
  const { app, chip, choice, elsewhere } = await open(staff)
  const becomes = (role_id: number) => elsewhere('/api/user/v2/user/update', { phone: staff.phone, user_id: staff.id, nickname: staff.nickname, role_id, group_id: staff.group_id, role_name: '' })
  const lookAway = async () => {
    // Counted before leaving, so that the poll below waits for a new request; an earlier one would
    // otherwise satisfy it at once.
    const known = app.requests('GET /zevo/api/common/my_info').length
    await app.tap('我的')
    await app.at('pages/mine/main')
    await expect.poll(() => app.requests('GET /zevo/api/common/my_info').length).toBeGreaterThan(known)
    await app.tap('订单')
    await app.at('pages/index/main')
  }
  await chip('员工').tap()
  await choice(staffOnBrokerage.nickname).tap()
  await app.tap('确认')
  await expect.poll(() => app.requests(DOUYIN_ORDERS).at(-1)!.query.user_id).toBe(String(staffOnBrokerage.id))
  await becomes(4)
  await lookAway()
  await expect.poll(() => app.requests(DOUYIN_ORDERS).at(-1)!.query.user_id).toBe('')

  // Role 2 brings the list of colleagues back, so that it can be open when role 4 takes it away
  // again.
  await becomes(2)
  await lookAway()
  await app.tap('员工')
  await becomes(4)
  await lookAway()
  // The 员工 list was open, so the page has to fall back to the 订单 tab.
  await expect.poll(() => app.page.getByRole('tab', { name: '订单', selected: true }).count()).toBeGreaterThan(0)
})
