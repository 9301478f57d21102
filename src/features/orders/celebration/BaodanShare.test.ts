/*
 * Checks the poster of a good day in the gallery: saving it to the album and sending it to a
 * friend. The helper reloads the page after it has set the profile, so that the poster is built
 * with the company name of the test. The results are read from the recorded requests and phone
 * calls.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder } from '../../../../sandbox/world/people'

const ENCODE = 'GET /api/user/v1/activity/params_encode'
const PROFILE = 'GET /zevo/api/common/my_info'

async function openPoster(company_name: string) {
  const app = await openPage('gallery', { as: founder })
  await app.answer(PROFILE, { code: 1000, data: { id: founder.id, company_name } })
  await app.page.reload()
  await app.page.getByText('分享喜报').tap({ timeout: 15_000 })
  return app
}

test('a poster goes into the album once, however often it is tapped', async () => {
  const app = await openPoster('橙子优选供应链')
  await app.see('【橙子优选供...】的团队')
  const save = app.page.getByRole('button', { name: '保存到相册' })
  // Both clicks happen in one turn of the browser, before the first save can finish. Two separate
  // taps could miss that overlap.
  await save.evaluate((button: HTMLElement) => { button.click(); button.click() })
  await app.see('保存成功')
  await expect.poll(() => app.requests(ENCODE)).toHaveLength(1)
  await expect.poll(() => app.phone.calls('saveToAlbum')).toHaveLength(1)
})

test('a failed save can be tried again', async () => {
  const app = await openPoster('橙子')
  await app.answer(ENCODE, { status: 500 })
  await app.tap('保存到相册')
  await app.see('保存失败，请重试')
  await app.answer(ENCODE, { code: 0, http: 200, data: { key: 'k' } })
  await app.tap('保存到相册')
  await app.see('保存成功')
})

test('a friend reads the whole company name', async () => {
  const app = await openPoster('A&B=%')
  await app.tap('微信好友')
  const [call] = await app.phone.calls('shareCard')
  const [{ path }] = call!.args as [{ path: string }]
  expect(new URL(path, 'https://x.example').searchParams.get('cName')).toBe('A&B=%')
})
