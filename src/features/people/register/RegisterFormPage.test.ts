/*
 * Completes the profile form that follows a checked phone number and looks at the request it
 * sends. Most tests start from `fillIn`, which leaves only the last button to tap. They cover
 * double taps, the way back to a shared page or a mini-program, an upload that is still running,
 * and refusals.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder, SMS_CODE } from '../../../../sandbox/world/people'

/**
 * The form asks for none of these three; they come with the address and go into the registration.
 */
const FORM = `subpackages/packageForUser/register-form/main?phone=13912345678&code=${SMS_CODE}&unionid=u1`
const REGISTER = 'POST /zevo/api/login/register'

async function fillIn(query = '', visit = {}) {
  const app = await openPage(FORM + query, visit)
  await app.choosePicture('上传头像')
  // Waits for the uploaded picture, since tapping the last button earlier is answered with a
  // request to wait.
  await app.page.locator('img[src*="/uploads/user-avatar-"]').waitFor()
  await app.type('请输入昵称', '小麦')
  await app.tap('我已阅读并同意')
  return app
}

test('two taps register one account, and the user returns to the shared page', async () => {
  const app = await fillIn('&shareId=12&channel=3')
  // Both clicks happen in one run of the page's script, so no answer can arrive between them.
  await app.page.getByRole('button', { name: '进入velquarin' }).evaluate((button: HTMLElement) => { button.click(); button.click() })
  // The address says `shareId`, while the shared page and the back end get `share_id`.
  await app.at('subpackages/packageForZevo/share-recommendation/main?share_id=12&channel=3')
  await expect.poll(() => app.requests(REGISTER).map(request => request.body)).toEqual([{
    share_id: '12',
    channel: '3',
    name: '小麦',
    phone: '13912345678',
    code: SMS_CODE,
    image: expect.stringMatching(/user-avatar-[\da-f]{32}\.png$/) as string,
    unionid: 'u1',
    is_code: 2,
    team_type: 1,
    register_type: 2,
    promoter_invite_code: '',
  }])
})

test('a user from a mini-program returns there after the login, and the previous user is logged out first', async () => {
  const app = await fillIn('', { as: founder })
  await app.phone.fire('miniProgramReturn', { appId: 'wxasks', extraData: { action: 'loginVqr', returnPath: 'pages/mine' } })
  await app.tap('进入velquarin')
  await app.at('pages/mine/main')
  await expect.poll(() => app.phone.calls('launchMiniProgram')).toHaveLength(1)
  // The logout must carry the previous user's token, which shows that it went out before that
  // token was replaced.
  await expect.poll(() => app.requests('GET /zevo/api/logout').map(request => request.headers.authorization)).toEqual([`bearer demo-${founder.id}-test`])
})

test('nobody is registered with the old picture while a new one is being uploaded', async () => {
  const app = await fillIn()
  // Holding the second upload keeps the form in the state between the old picture and the new one.
  const upload = app.hold('POST /api/user/v1/ali_cloud/upload_file')
  await app.choosePicture('上传头像')
  await app.tap('进入velquarin')
  await app.see('头像上传中，请稍候')
  expect(app.requests(REGISTER)).toEqual([])
  upload.release()
})

test('a refusal shows its reason, and an outdated registration starts again', async () => {
  const app = await fillIn()
  await app.answer(REGISTER, { code: 5006, msg: '该手机号已注册，请直接登录' })
  await app.tap('进入velquarin')
  await app.see('该手机号已注册，请直接登录')
  // This exact text makes `showRegisterFailure` go to the log-in after its toast; the refusal
  // above only shows a toast and leaves the user on the form.
  await app.answer(REGISTER, { code: 1, msg: '发生了异常错误，请刷新重试' })
  await app.tap('进入velquarin')
  await app.at('subpackages/packageForUser/login-home/main')
})
