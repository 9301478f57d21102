/*
 * Drives the promoter center and its invite page as `founder`, with a phone that records its
 * calls. The first test goes through the ways to invite and then reloads to see that posters are
 * reused. The second lets the request for the code fail and recover.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder } from '../../../../sandbox/world/people'

const FOLDER = 'subpackages/packageForPromotion/'

test('a promoter sees the team, and invites by poster, text, card and link', async () => {
  const app = await openPage(`${FOLDER}promoter-center/main`, { as: founder })
  await app.see('邀请码：VQ1001')
  await app.see('ID：6200')
  await app.tap('关闭')
  await app.dontSee('立即邀请')
  await app.tap('邀请好友')
  await app.page.getByAltText('邀请海报4').waitFor()
  await app.tap(/保存海报/)
  await app.see('保存成功')
  await expect.poll(() => app.phone.calls('saveToAlbum')).toHaveLength(1)
  await app.tap(/社群/)
  await app.see('链接已复制')
  await app.tap(/微信好友/)
  await expect.poll(() => app.phone.calls('shareCard')).toMatchObject([{ args: [{ path: 'subpackages/packageForUser/invite-register/main?inviteCode=VQ1001' }] }])

  // The posters are kept for a day.
  await app.page.reload()
  // Both counts must be 4, one drawing for each style: the reload may not add another.
  const drawn = app.requests('POST /api/v1/screenshot').length
  await app.page.getByAltText('邀请海报1').waitFor()
  expect([drawn, app.requests('POST /api/v1/screenshot').length]).toEqual([4, 4])
})

test('a code that didn\'t load at first is asked for again when it is needed', async () => {
  const CENTER = 'GET /api/promoter_center/v1/center/data'
  const app = await openPage(`${FOLDER}promoter-center/main`, { as: founder })
  await app.answer(CENTER, { status: 500 })
  await app.tap('邀请好友')
  await app.tap(/社群/)
  await app.see('暂无邀请码')
  // The page isn't opened again, so the code can only come from a new request made by the next
  // taps.
  await app.answerAsUsual()
  // The link doesn't wait for the slow posters.
  app.hold('POST /api/v1/screenshot')
  await app.tap(/保存海报/)
  await app.see('保存中...')
  await app.tap(/社群/)
  await app.see('链接已复制')
})
