/*
 * Checks the reminder on the mine tab that a face verification is about to expire: renewing it
 * through the embedded identity page, and the messages shown when the camera can't be used.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founderWithoutAccounts } from '../../../../sandbox/world/people'

const MINE = 'pages/mine/main'
const REMINDER = 'GET /api/user/v2/wallet/face_auth_reminder'
const LINK = 'POST /api/user/v2/wallet/create_face_auth_renew_link'

test('a user whose face verification expires is told once a day and can renew it', async () => {
  const app = await openPage(MINE, { as: founderWithoutAccounts })
  await app.see('人脸认证即将到期')
  // A link of only a space has to count as no link, so the user gets a message instead of an empty
  // page.
  await app.answer(LINK, { code: 0, http: 200, data: { face_auth_link: ' ' } })
  await app.tap('去认证')
  await app.see('获取认证链接失败，请稍后重试')
  await app.answerAsUsual()
  await app.tap('去认证')
  await app.at('subpackages/packageForWallet/auth_web_view/index')
  await app.page.frameLocator('iframe').getByText('人脸认证成功').waitFor()
  await app.tap('返回')
  await app.at(MINE)
  await app.dontSee('人脸认证即将到期')
  await app.page.reload()
  await app.see('通用功能')
  // Still one request after the reload, so the reminder wasn't asked for again on the same day.
  await expect.poll(() => app.requests(REMINDER)).toHaveLength(1)
})

test('without access to the camera the verification doesn\'t open', async () => {
  const app = await openPage(MINE, { as: founderWithoutAccounts, phoneSetup: { permissions: { camera: false } } })
  await app.tap('去认证')
  await app.see('进行人脸认证需要相机权限。请在系统设置中允许后重试。')
  await app.tap('知道了')
  // Reading the permission now throws, which tests a check that fails, as opposed to access that
  // is refused.
  await app.page.evaluate(() => Object.defineProperty(window.phoneSetup!.permissions, 'camera', {
    enumerable: true,
    get: () => { throw new Error('no answer') },
  }))
  await app.tap('去认证')
  await app.see('权限检查失败，请稍后重试')
  await app.tap('知道了')
  await app.tap('稍后再说')
  // Neither attempt got as far as requesting a link.
  expect(app.requests(LINK)).toEqual([])
})
