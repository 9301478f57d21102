/*
 * Tests the wallet's pages that are given an address, a token or account details by their link.
 * The verification page starts a mini-program and opens the redirect only when the same token
 * comes back; links to other sites open no frame and start nothing. The last test checks that the
 * account form neither accepts values from a link nor shows the verified identity.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder } from '../../../../../sandbox/world/people'

const token = '0123456789abcdef-0123456789abcdef-01'
const PAGE = `subpackages/packageForWallet/auth_web_view/jump?token=${token}&redirect=${encodeURIComponent('/api/user/v2/wallet/demo_face_auth?user=1001')}`

test('after a passed verification the next page opens, and an earlier verification is ignored', async () => {
  const app = await openPage(PAGE, { as: founder })
  await app.see('请在微信中完成人脸识别')
  await expect.poll(() => app.phone.calls('launchMiniProgram')).toMatchObject([{ args: [{ extraData: { token } }] }])
  const comeBack = (extraData?: object) => app.phone.fire('miniProgramReturn', { appId: '', extraData })
  // A return with another token, or with no data at all, must leave the page waiting, even though
  // the first one says `verifyDone`.
  await comeBack({ token: 'another', verifyDone: true })
  await comeBack(undefined)
  await app.see('请在微信中完成人脸识别')
  await comeBack({ token, verifyDone: true })
  // The redirect already has a query, so the token is joined to it with "&".
  expect(await app.page.locator('iframe').getAttribute('src')).toContain(`user=1001&token=${token}`)
  await app.page.frameLocator('iframe').getByText('人脸认证成功').waitFor()
})

test.each([
  ['a document on another site is not shown, only the name of the site', 'withdrawal-detail/down?url=https://elsewhere.example/a.pdf', 'elsewhere.example'],
  ['the identity page takes no address from a link', 'auth_web_view/index?url=https://elsewhere.example/', '认证链接已失效'],
  ['no other site gets the token of a verification', `auth_web_view/jump?token=${token}&redirect=https://elsewhere.example/?a`, '传入的token有误'],
])('under the wallet\'s header, %s', async (_name, address, text) => {
  const app = await openPage(`subpackages/packageForWallet/${address}`, { as: founder })
  await app.see(text)
  expect(await app.page.locator('iframe').count()).toBe(0)
  expect(await app.phone.calls('launchMiniProgram')).toEqual([])
})

test('a link can\'t fill in an account, and the form doesn\'t reveal a verified identity', async () => {
  const app = await openPage('subpackages/packageForWallet/add-account/main?type=card&old_account=6222020200001846&old_tel=13800000000', { as: founder })
  await app.see('身份证照片已通过验证')
  // The first two inputs hold the masked name and number; the other two stay empty although the
  // link carries an account and a phone number.
  const fields = await app.page.locator('.page:visible input:not([type=checkbox])').evaluateAll(inputs => inputs.map(input => (input as HTMLInputElement).value))
  expect(fields).toEqual([expect.stringMatching(/^.\*+$/), expect.stringMatching(/^\d{6}\*{8}\d{3}[\dX]$/), '', ''])
})
