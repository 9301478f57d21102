/*
 * Checks logins by password and by SMS code through the browser, including where the user ends up
 * afterwards. The tests fill in the form and compare the messages shown, the path reached, the
 * requests recorded or the token in `localStorage`. Timing is controlled in two ways: `app.hold`
 * keeps a login unanswered until `release`, and the page's clock is moved by hand for the
 * countdown of an SMS code. Refusals come from wrong input or from `app.answer`, which applies
 * until `app.answerAsUsual`.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder, newcomer, SMS_CODE } from '../../../../sandbox/world/people'

const LOGIN_HOME = 'subpackages/packageForUser/login-home/main'
const FORM = 'subpackages/packageForUser/login-form/main'
const LOGIN = 'POST /zevo/api/login'

test('a seller logs in with name and password', async () => {
  const app = await openPage(LOGIN_HOME)
  await app.tap('账号密码登录')
  await app.type('请输入用户名 或 手机号', founder.username)
  await app.type('请输入密码', founder.password)
  await app.tap('登录')
  expect(app.requests(LOGIN)).toEqual([]) // not before the consent
  await app.tap('同意')
  await app.at('pages/index/main')
  await expect.poll(() => app.requests(LOGIN).map(request => request.body)).toEqual([{ username: founder.username, password: founder.password }])
  expect((await app.page.evaluate(() => localStorage.getItem('UserLoginTools-Token')))).toMatch(/"tokenType":"bearer","accessToken":"demo-1001-/)
})

test('errors appear at their fields, and the typed text stays', async () => {
  const app = await openPage(`${FORM}?login_type=1`)
  await app.type('请输入用户名 或 手机号', 'nobody')
  await app.type('请输入密码', 'x')
  await app.tap('我已阅读并同意')
  await app.tap('登录')
  await app.see('您的账号不存在，可使用微信注册')
  await app.type('请输入用户名 或 手机号', founder.username)
  await app.tap('登录')
  await app.see('用户名或密码错误')
  await app.answer(LOGIN, 'fail')
  await app.tap('登录')
  await app.see('网络连接异常，请检查网络后重试')
  // The password outlives an unknown account, a wrong password and a failed request, so the user
  // needn't type it again.
  expect(await app.page.getByPlaceholder('请输入密码').inputValue()).toBe('x')
})

test('a number can be pasted from the address book, and a name may end with the blank that keyboards add', async () => {
  const app = await openPage(`${FORM}?login_type=2`)
  // `insertText` enters the text in one piece, as a paste does, without single key presses.
  const paste = async (field: string, text: string) => {
    await app.page.getByPlaceholder(field).focus()
    await app.page.keyboard.insertText(text)
  }
  // The country code and the blanks must go: `+86 138 0000 0001` is sent as `13800000001`.
  await paste('请输入手机号', '+86 138 0000 0001')
  await app.tap('获取验证码')
  await app.see(/^\d+秒$/)
  await expect.poll(() => app.requests('POST /zevo/api/login/update_pwd_code')[0]!.body).toMatchObject({ phone: '13800000001' })

  await app.tap('账号密码登录')
  await paste('请输入用户名 或 手机号', `${founder.username} `)
  await app.type('请输入密码', founder.password)
  await app.tap('我已阅读并同意')
  await app.tap('登录')
  await app.at('pages/index/main')
})

test('two taps send one login request', async () => {
  const app = await openPage(FORM)
  await app.type('请输入用户名 或 手机号', founder.username)
  await app.type('请输入密码', founder.password)
  await app.tap('我已阅读并同意')
  const held = await app.hold(LOGIN)
  // Both clicks happen in one call, so the second comes before the page can redraw a disabled
  // button.
  await app.page.getByRole('button', { name: '登录', exact: true }).evaluate((button: HTMLElement) => { button.click(); button.click() })
  await expect.poll(() => app.requests(LOGIN).length).toBe(1)
  held.release()
  await app.at('pages/index/main')
  // Counted again after the login has finished, when a delayed second request would show up.
  await expect.poll(() => app.requests(LOGIN).length).toBe(1)
})

test('a user who goes back during a login is neither logged in nor led to another page', async () => {
  const app = await openPage('pages/inspection/main')
  await app.tap('订单')
  await app.tap(/立即登录/)
  await app.tap('账号密码登录')
  await app.type('请输入用户名 或 手机号', founder.username)
  await app.type('请输入密码', founder.password)
  await app.tap('我已阅读并同意')
  const held = await app.hold(LOGIN)
  await app.tap('登录')
  await expect.poll(() => app.requests(LOGIN).length).toBe(1)
  await app.phone.fire('backKey')
  await app.at(LOGIN_HOME)
  // The answer arrives only now, when the form that asked for it has been left.
  held.release()

  await app.tap('账号密码登录')
  await app.tap('忘记密码?')
  await app.type('请输入手机号', founder.phone)
  await app.type('请输入验证码', SMS_CODE)
  await app.type('请输入新密码', 'new-pass-1')
  await app.type('请再次确认新密码', 'new-pass-1')
  await app.tap('确定')
  await app.see('重置成功')
  await app.phone.fire('backKey')
  await app.phone.fire('backKey')
  // Leaves time for a late move by the held login or by the reset, which otherwise opens the login
  // form after its message. Neither may take the user away from here, and no token may be stored.
  await app.page.waitForTimeout(1500)
  await app.at(LOGIN_HOME)
  expect(await app.page.evaluate(() => localStorage.getItem('UserLoginTools-Token'))).toBeNull()
  await app.phone.fire('backKey')
  await app.at('pages/index/main')
})

test('a new phone number logs in by SMS code and is greeted', async () => {
  // A set time lets the test move the page's clock, so the countdown takes no real minute.
  const app = await openPage(`${FORM}?login_type=2`, { time: new Date() })
  await app.type('请输入手机号', '1380000')
  await app.page.clock.runFor(300)
  await app.see('请输入正确的手机号')
  await app.type('请输入手机号', newcomer.phone)
  await app.page.clock.runFor(300)
  await app.tap('获取验证码')
  await app.see('60秒')
  await app.page.clock.runFor(1000)
  await app.see('59秒')
  await app.type('请输入验证码', '000000')
  await app.tap('我已阅读并同意')
  await app.tap('登录')
  await app.see('验证码错误')
  await app.page.clock.runFor(60_000)
  await app.see('重新获取')
  // `is_register` marks an account made by this login, which leads to the guide instead of the
  // home page.
  await app.answer('POST /zevo/api/login/login_phone', { code: 1000, data: { access_token: 'demo-1005-x', is_register: true } })
  await app.type('请输入验证码', SMS_CODE)
  await app.tap('登录')
  await app.at('subpackages/packageForMpVelquarin/private-domain-guide/main')
})

test('a code for a phone that is not registered leads to the registration', async () => {
  const app = await openPage(`${FORM}?login_type=2&share_id=12&channel=3`)
  await app.type('请输入手机号', '13900001234')
  // A deleted user stays on the form with a message; the usual answer for an unregistered phone
  // opens the registration, with the phone and share parameters in the query.
  await app.answer('POST /zevo/api/login/update_pwd_code', { code: 4002, msg: 'user deleted' })
  await app.tap('获取验证码')
  await app.see('此用户已注销，请重新注册登录')
  await app.answerAsUsual()
  await app.tap('获取验证码')
  await app.at('subpackages/packageForUser/register-tel/main?unregistered=1&phone=13900001234&share_id=12&channel=3')
})

test('a login leads back to where the user came from: a mini-program, or a shared recommendation', async () => {
  const asked = { appId: 'gh_asks', returnPath: 'pages/mine' }
  const app = await openPage(`${FORM}?share_id=12&channel=3`)
  const login = async () => {
    await app.type('请输入用户名 或 手机号', founder.username)
    await app.type('请输入密码', founder.password)
    await app.tap('我已阅读并同意')
    await app.tap('登录')
  }
  await login()
  await app.at('subpackages/packageForZevo/share-recommendation/main?share_id=12&channel=3')

  // Differs from the present address only after `#`, so the app isn't reloaded and keeps its state
  // in memory.
  await app.page.goto(`${app.page.url().split('#')[0]}#/${FORM}`)
  await app.see('密码登录')
  await app.phone.fire('miniProgramReturn', { appId: asked.appId, extraData: { action: 'loginVqr', returnPath: asked.returnPath } })
  // The user leaves the app to read the SMS code.
  await app.page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')))
  // The mini-program's request for a login must survive the change of visibility above.
  await login()
  await app.at('pages/mine/main')
  await expect.poll(() => app.phone.calls('launchMiniProgram')).toMatchObject([{ args: [{ userName: asked.appId, path: asked.returnPath }] }])
})
