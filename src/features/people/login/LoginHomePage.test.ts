/*
 * Tries the WeChat login from the login home: without WeChat, without a code, with a failed
 * request and with a good answer. The last test replaces the answer about the app's review status
 * and expects the password login without the WeChat one.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'

const LOGIN_HOME = 'subpackages/packageForUser/login-home/main'
const WECHAT_LOGIN = 'POST /zevo/api/v1/app_login/wx'

test('a WeChat login that isn\'t possible shows the reason', async () => {
  const app = await openPage(LOGIN_HOME, { phoneSetup: { wechat: { installed: false } } })
  await app.tap('快捷登录/注册')
  await app.tap('同意')
  await app.see('请先安装微信')
  // WeChat is there now but gives an empty code; the consent given above still holds, so it isn't
  // asked for again.
  await app.page.evaluate(() => window.phoneSetup = { wechat: { code: '' } })
  await app.tap('快捷登录/注册')
  await app.see('授权登陆失败')
})

test('a failed WeChat login shows an error, and a good one returns to the page that asked for it', async () => {
  const app = await openPage(LOGIN_HOME)
  await app.answer(WECHAT_LOGIN, 'fail')
  await app.tap('快捷登录/注册')
  await app.tap('同意')
  await app.see('网络连接异常，请检查网络后重试')
  await app.answerAsUsual()
  await app.tap('快捷登录/注册')
  await app.at('pages/index/main')
  await expect.poll(() => app.requests(WECHAT_LOGIN).at(-1)!.body).toEqual({ wx_code: 'wx1' })
})

test('during the App Store\'s review there is no WeChat login', async () => {
  const app = await openPage('subpackages/packageForUser/forget-pwd/main', { device: 'iphone' })
  await app.answer('GET /zevo/api/v1/app/check_status', { code: 1000, data: { check_status: true } })
  // Opened only now, so that the login home meets the replaced status from the start.
  await app.page.evaluate(route => location.hash = `/${route}`, LOGIN_HOME)
  await app.see('账号密码登录')
  await app.dontSee('快捷登录/注册')
})
