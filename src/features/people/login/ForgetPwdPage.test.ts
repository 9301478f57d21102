/*
 * Plays the reset of a password from the login home to a login with the new one. The share
 * parameters travel along the whole way, and field errors, a wrong code and a failed request are
 * met before the reset succeeds.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { SMS_CODE, staff } from '../../../../sandbox/world/people'

test('a forgotten password is replaced, and the log-in with the new one returns to the shared page', async () => {
  const app = await openPage('subpackages/packageForUser/login-home/main?shareId=12&channel=3')
  await app.tap('账号密码登录')
  await app.type('请输入密码', 'forgotten')
  await app.tap('忘记密码?')

  await app.type('请输入手机号', '13912345678')
  await app.type('请输入验证码', '000000')
  await app.see('您的手机号还未注册，请使用微信注册')
  await app.type('请输入手机号', staff.phone)
  // Both field errors show before any tap on 确定: `short-1` has 7 characters and differs from
  // `new-pass-1`.
  await app.type('请输入新密码', 'short-1')
  await app.type('请再次确认新密码', 'new-pass-1')
  await app.see('密码长度至少8个字符')
  await app.see('两次密码不一致')
  await app.type('请输入新密码', 'new-pass-1')
  await app.tap('确定')
  await app.see('验证码错误')
  await app.type('请输入验证码', SMS_CODE)
  await app.answer('POST /zevo/api/login/updatePwd', 'fail')
  await app.tap('确定')
  await app.see('服务器又开小差了，请稍后再试')
  await app.answerAsUsual()
  await app.tap('确定')
  await app.see('重置成功')
  await expect.poll(() => app.requests('POST /zevo/api/login/updatePwd').at(-1)!.body).toEqual(
    { phone: staff.phone, code: SMS_CODE, password: 'new-pass-1', password_confirmation: 'new-pass-1' },
  )

  // `shareId=12` came in and continues as `share_id=12`; `login_type=1` brings up the password
  // form.
  await app.at('subpackages/packageForUser/login-form/main?share_id=12&channel=3&login_type=1')
  expect(await app.page.getByPlaceholder('请输入密码').inputValue()).toBe('')
  await app.type('请输入用户名 或 手机号', staff.phone)
  await app.type('请输入密码', 'new-pass-1')
  await app.tap('登录')
  await app.tap('同意')
  await app.at('subpackages/packageForZevo/share-recommendation/main?share_id=12&channel=3')
})
