/*
 * Checks the texts for hours of silence directly, and the two pages of notice settings through a
 * running app. The page tests follow one pattern: open a page, replace an answer, act, then
 * compare what is shown with the requests that were recorded. A replaced answer affects later
 * requests, so tests that need it for the first load reload the page.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder } from '../../../../sandbox/world/people'
import { isAllDay, silentText } from './settings'

const PAGE = 'subpackages/packageFormine/notice-manager/main'
const BURST = 'POST /zevo/api/v1/push_setting/open_burst'
const ME = 'GET /zevo/api/common/my_info'

// An end before the start falls on the next day: 23 to 0 reads 次日00:00, while 1 to 24 stays within
// one day. Equal hours count as the whole day, just as 0 to 24 does.
test.each([
  [2, 7, '02:00 ~ 07:00', false],
  [22, 8, '22:00 ~ 次日08:00', false],
  [23, 0, '23:00 ~ 次日00:00', false],
  [1, 24, '01:00 ~ 24:00', false],
  [0, 24, '00:00 ~ 24:00', true],
  [5, 5, '05:00 ~ 05:00', true],
])('silence from %i to %i reads "%s"', (silent_start, silent_end, text, allDay) => {
  expect([silentText({ silent_start, silent_end }), isAllDay(silent_start, silent_end)]).toEqual([text, allDay])
})

test('a follower can switch the weekly report, and after a failure the switch keeps its state', async () => {
  const app = await openPage(PAGE, { as: founder })
  const weekly = app.page.getByRole('switch', { name: '每周战报' })
  await app.see('爆单设置')
  // The switch may start in either state; the test compares with this value instead of assuming
  // one.
  const before = await weekly.getAttribute('aria-checked')
  await app.answer(BURST, { code: 9, msg: '请稍后再试' })
  await weekly.tap()
  await app.see('请稍后再试')
  expect(await weekly.getAttribute('aria-checked')).toBe(before)
  await app.answerAsUsual()
  await weekly.tap()
  await expect.poll(() => weekly.getAttribute('aria-checked')).not.toBe(before)
  // The weekly report shares its endpoint with the burst notice. The exact comparison proves that
  // `week_open` is sent alone, so that switching the report leaves the burst notice as it is.
  await expect.poll(() => app.requests(BURST).at(-1)!.body).toEqual({ week_open: before === 'true' ? 0 : 1 })
})

test('a user who doesn\'t follow the service account is asked to follow it and can\'t change anything', async () => {
  const app = await openPage(PAGE, { as: founder })
  await app.answer(ME, { code: 1000, data: { id: founder.id, subscribe_current_status: 0 } })
  await app.page.reload()
  await app.see('关注velquarin服务号')
  await app.tap('关闭')
  await app.page.getByRole('switch', { name: '每日战报' }).tap()
  await app.see('请关注服务号才可接收消息')
  // The message is awaited first, so the tap has been handled by the time the requests are
  // counted.
  expect(app.requests('POST /zevo/api/v1/push_setting/open_daily_report')).toEqual([])
})

test('silence can\'t last all day, and after a failure the chosen hours stay for another try', async () => {
  const SAVE = 'POST /zevo/api/v1/push_setting/silent_setting'
  const app = await openPage(PAGE, { as: founder })
  await app.tap(/^免打扰时间段/)
  await app.see('免打扰设置')
  await app.tap(/^免打扰时间段/)
  const end = app.page.getByRole('listbox', { name: '结束时间' })
  // The start is 22:00 already, as the saved hours below show, so this choice makes both hours
  // equal, which means the whole day.
  await end.getByText('22:00').tap()
  await app.tap('确定')
  await app.see('不支持全天免打扰')
  await end.getByText('24:00').tap()
  await app.answer(SAVE, 'fail')
  await app.tap('确定')
  await app.see('服务器又开小差了')
  await app.answerAsUsual()
  // The dialog still holds 24:00 after the failure, so confirming again is enough.
  await app.tap('确定')
  await app.see('修改成功')
  await expect.poll(() => app.requests(SAVE).at(-1)!.body).toEqual({ silent_start: 22, silent_end: 24 })
  await app.tap('返回')
  await app.see('22:00 ~ 24:00')
})

test('a new threshold and frequency are shown while the settings can\'t be loaded again', async () => {
  const app = await openPage(PAGE, { as: founder })
  await app.see('爆单设置')
  // From here on the settings can't be loaded again, so the new values on the page have to come
  // from the user's choice.
  await app.answer('GET /zevo/api/v1/push_setting/info', { status: 500 })
  await app.tap(/^爆单设置 5单/)
  await app.tap('10单/分钟')
  await app.see('修改成功')
  await app.see(/^10单\/分钟$/)
  await app.tap(/^推送频率 2小时/)
  // Picks whichever frequency isn't chosen yet. The test therefore checks that the old text
  // disappears, not that a certain new one appears.
  await app.page.getByRole('dialog').getByRole('radio', { checked: false }).first().tap()
  await app.see('修改成功')
  await app.dontSee('2小时/次')
})

test('silence that is switched on for the first time gets its hours from the back end', async () => {
  let silent_open = 0
  const app = await openPage('subpackages/packageFormine/notice-dnd-setting/main', { as: founder })
  // A function is evaluated for each request: the hours are 0 and 0 while silence is off, and 2
  // and 7 once the request below has set `silent_open` to 1.
  await app.answer('GET /zevo/api/v1/push_setting/info', () => ({ code: 1000, data: { silent_open, silent_start: silent_open * 2, silent_end: silent_open * 7 } }))
  await app.answer('POST /zevo/api/v1/push_setting/silent_open', () => {
    silent_open = 1
    return { code: 1000, data: {} }
  })
  await app.page.reload()
  const silence = app.page.getByRole('switch', { name: '免打扰设置', checked: false })
  await silence.tap()
  // These hours exist only in an answer given after the switch, so seeing them proves that the
  // settings were loaded again.
  await app.see('02:00 ~ 07:00')
})

test('silence stays on while the settings\' answer is still the old one', async () => {
  const INFO = 'GET /zevo/api/v1/push_setting/info'
  const app = await openPage('subpackages/packageFormine/notice-dnd-setting/main', { as: founder })
  await app.answer(INFO, { code: 1000, data: { silent_open: 0, silent_start: 22, silent_end: 8 } })
  await app.page.reload()
  await app.page.getByRole('switch', { name: '免打扰设置', checked: false }).tap()
  // The third request, after those of opening and reloading, is the one that follows the switch.
  // Its answer still says `silent_open: 0`, and the hours must stay visible nevertheless.
  await expect.poll(() => app.requests(INFO).length).toBe(3)
  await app.see('22:00 ~ 次日08:00')
})
