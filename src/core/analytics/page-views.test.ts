/*
 * Walks through a visit: login page, form, back again, then out of the app. The first upload must
 * hold its eight events in order, each reduced to name, page, referrer and view or leave type.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'

test('a visit is reported page by page, from the launch on', async () => {
  const app = await openPage('subpackages/packageForUser/login-home/main?phone=13800000000')
  await app.tap('账号密码登录')
  await app.at('subpackages/packageForUser/login-form/main')
  await app.page.goBack()
  await app.see('账号密码登录')
  // The properties are JSON text inside JSON, so `\W+` has to span escaped quotes as well as the
  // colon.
  await app.page.waitForFunction(() => /leave_type\W+close/.test(localStorage.getItem('vqr_track_queue')!))
  await app.phone.fire('miniProgramReturn', {})
  const sent = () => app.requests('POST /api/track/v2/event/collect')
  // Events after the return come in a second upload.
  await expect.poll(() => sent().length).toBeGreaterThan(0)
  const { events } = sent()[0]!.body as { events: { event: string, page_key: string, referrer_page: string, properties: string }[] }
  const told = events.map(({ event, page_key, referrer_page, properties }) => {
    const { view_type = '', leave_type = '' } = JSON.parse(properties) as { view_type?: string, leave_type?: string }
    return [event, page_key.split('/')[2] ?? '', referrer_page.split('/')[2] ?? '', view_type || leave_type].join(' ')
  })
  expect(told).toEqual([
    'app_launch   ',
    'page_view login-home  enter',
    'page_leave login-home  route',
    'page_view login-form login-home enter',
    'page_leave login-form login-home close',
    'page_view login-home login-form enter',
    'page_leave login-home login-form hide',
    'app_hide login-home login-form ',
  ])
  // The launch address held this number, and page_path carries the page's query.
  expect(JSON.stringify(events)).not.toContain('13800000000')
})
