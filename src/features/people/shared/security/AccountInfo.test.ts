/*
 * Walks through the account settings as a founder: changing the phone number, changing the
 * password and deleting the account. Each test first confirms the present phone with an SMS code
 * and then submits the change itself. Besides the texts on the page, the tests compare the
 * recorded requests, which shows what was or wasn't sent.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder, SHORT_SMS_CODE, staff } from '../../../../../sandbox/world/people'

const SETTINGS = 'subpackages/packageFormine/edit-mine-info/main?page_type=account-setting'

test('a new phone number needs the old one\'s code, and can\'t belong to another account', async () => {
  const app = await openPage(SETTINGS, { as: founder })
  await app.tap('手机绑定')
  await app.tap('获取验证码')
  await app.see(/^\d+s$/)
  await app.type('请输入验证码', '123')
  await app.tap('下一步')
  await app.see('验证码错误')
  // Three digits are too few for a code, so the page refuses them without asking the back end.
  expect(app.requests('POST /zevo/api/login/verify_phone')).toEqual([])
  await app.type('请输入验证码', SHORT_SMS_CODE)
  await app.tap('下一步')

  await app.type('请输入新手机号', founder.phone)
  await app.see('该手机号与原手机号一致')
  // Holding the answer makes the tap come before the number is known to be taken; even then no SMS
  // may be sent.
  const check = app.hold('GET /api/user/v1/auth/check_access')
  await app.type('请输入新手机号', staff.phone)
  await app.tap('获取验证码')
  check.release()
  await app.see(/不可重复绑定/)
  expect(app.requests('POST /zevo/api/common/update_phone_code')).toEqual([])
  await app.type('请输入新手机号', '13912345678')
  await app.tap('获取验证码')
  await app.type('请输入验证码', '9999')
  await app.tap('确认换绑')
  await app.see('验证码错误')
  await app.type('请输入验证码', SHORT_SMS_CODE)
  await app.tap('确认换绑')
  await app.see('手机号换绑成功')
  await app.see('13912345678')
})

test('a new password has to be typed twice', async () => {
  const app = await openPage(SETTINGS, { as: founder })
  await app.tap('登录密码')
  await app.type('请输入验证码', SHORT_SMS_CODE)
  await app.tap('下一步')
  await app.type('请输入新密码', 'short')
  await app.type('请再次输入确认新密码', 'another')
  await app.see('密码长度至少8个字符')
  await app.type('请输入新密码', 'long-enough')
  await app.type('请再次输入确认新密码', 'long-enough')
  await app.tap('确认修改')
  await app.see('重置密码成功')
  await expect.poll(() => app.requests('POST /zevo/api/login/updatePwd')[0]!.body).toMatchObject({ phone: founder.phone, password: 'long-enough' })
})

test('a user who deletes their account accepts to lose the wallet\'s balance; a refusal changes nothing', async () => {
  const DELETE = 'POST /zevo/api/v1/staff/self_delete'
  const app = await openPage(SETTINGS, { as: founder })
  await app.tap('注销账号')
  await app.tap('仍要注销')
  await app.type('请输入验证码', SHORT_SMS_CODE)
  await app.tap('下一步')
  await app.see(/账号内所有成员均无法再登录/)
  // The first deletion is refused, so the dialog has to stay usable for a second tap.
  await app.answer(DELETE, { code: 7, msg: '请稍后再试' })
  await app.tap('确认注销')
  await app.see('请稍后再试')
  await app.answerAsUsual()
  await app.tap('确认注销')
  await app.at('pages/inspection/main?platform_id=8')
  // Both tries carry the consent to lose the balance: the refused one and the one that succeeded.
  await expect.poll(() => app.requests(DELETE).map(({ body }) => body)).toEqual([{ pass: 'balance' }, { pass: 'balance' }])
})
