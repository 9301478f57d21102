/*
 * Follows a registration by phone number: the number is checked, a picture captcha is solved, a
 * text message code is sent and the account is created. `readCaptcha` gives the tests the right
 * characters for each picture, so they can fail or pass it at will. Other tests cover how the two
 * fields clean their input, when a captcha is thrown away, and what is kept of a user who comes
 * from WeChat.
 */
import type { Page } from 'playwright-core'
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { captchaText } from '../../../../sandbox/captcha'
import { EXPIRED_CODE, founder, SMS_CODE } from '../../../../sandbox/world/people'

const REGISTER_TEL = 'subpackages/packageForUser/register-tel/main'
const CAPTCHA = 'POST /zevo/api/login/register_captcha'
const SEND = 'POST /zevo/api/login/register_code'
const REGISTER = 'POST /zevo/api/v1/app_login/register'
const PHONE = '13912345678'

/** Runs an action that loads a new captcha, and returns its picture. */
async function readCaptcha(page: Page, act: () => Promise<void>): Promise<string> {
  // The wait starts before the action, as an answer that came earlier would be missed.
  const [answer] = await Promise.all([page.waitForResponse('**/register_captcha'), act()])
  const { data } = await answer.json() as { data: { captcha_id: string } }
  await page.getByAltText('图形验证码').waitFor()
  return captchaText(data.captcha_id)
}

test('a new user registers with a phone number', async () => {
  const app = await openPage(`${REGISTER_TEL}?phone=${PHONE}&unregistered=1`)
  await app.see('该手机号未注册，请先注册')
  const first = await readCaptcha(app.page, () => app.tap('获取验证码'))
  // Sure to be wrong: if the picture happens to read 2222, 3333 is typed.
  await app.type('请输入图中字符', first === '2222' ? '3333' : '2222')
  // A picture is good for one attempt, so the wrong text loads another, which is read here.
  const second = await readCaptcha(app.page, () => app.tap('确认并发送'))
  await app.see('图形验证码错误')
  await app.type('请输入图中字符', second)
  await app.tap('确认并发送')
  // The countdown may have moved on by one second before the test looks.
  await app.see(/^(?:60|59)秒$/)
  await expect.poll(() => app.requests(SEND).at(-1)!.body).toMatchObject({ phone: PHONE, register_type: 0, captcha_code: second })

  await app.type('请输入验证码', EXPIRED_CODE)
  await app.tap('注册')
  await app.see('请先同意')
  await app.tap('取消')
  // Cancelling leaves the box unticked, so the next tap asks for consent again.
  expect(await app.page.getByRole('checkbox').getAttribute('aria-checked')).toBe('false')
  await app.tap('注册')
  await app.tap('同意')
  await app.tap('注册')
  await app.see('验证码错误')
  await app.type('请输入验证码', SMS_CODE)
  await app.page.getByRole('button', { name: '注册', exact: true }).evaluate((button: HTMLElement) => { button.click(); button.click() })
  await app.at('pages/index/main')
  // The try with the expired code is missing from this list: it was turned down before the account
  // was requested. The two clicks add a single entry.
  await expect.poll(() => app.requests(REGISTER).map(request => request.body)).toEqual([
    { phone: PHONE, code: SMS_CODE, name: '', image: '', open_id: '', unionid: '', apple_user_id: '', promoter_invite_code: '' },
  ])
})

test('a number that can\'t register shows an error, and no code is sent', async () => {
  const app = await openPage(REGISTER_TEL)
  const phone = app.page.getByPlaceholder('请输入手机号')
  await phone.focus()
  // `insertText` enters everything in one input event, as a paste does, so the spaces reach the
  // field together with the digits.
  await app.page.keyboard.insertText('139 1234 5678')
  expect(await phone.inputValue()).toBe('13912345678')
  await app.type('请输入手机号', '1390000')
  await app.see('请输入正确的手机号')
  await app.type('请输入手机号', founder.phone)
  await app.see('该手机号已绑定其他微信，请更换手机号')
  // A number that is already bound leaves the button disabled, so no captcha is loaded either.
  expect(await app.page.getByRole('button', { name: '获取验证码' }).isDisabled()).toBe(true)
  expect(app.requests(CAPTCHA)).toEqual([])
})

test('a code can be pasted with spaces, and a digit too many changes nothing', async () => {
  const app = await openPage(REGISTER_TEL)
  const code = app.page.getByPlaceholder('请输入验证码')
  await code.focus()
  await app.page.keyboard.insertText(' 123 456')
  expect(await code.inputValue()).toBe('123456')
  await app.page.keyboard.press('ArrowLeft')
  // The field is full, so the 7 is dropped; the cursor must stay between 5 and 6.
  await app.page.keyboard.press('7')
  expect(await code.inputValue()).toBe('123456')
  // The cursor is still before the last digit.
  await app.page.keyboard.press('Backspace')
  // Backspace therefore removes the 5. Had the cursor jumped to the end, 12345 would remain.
  expect(await code.inputValue()).toBe('12346')
})

test('the captcha closes when its number changes, and an old one is never sent', async () => {
  // With `time` set, the test moves the page's clock itself.
  const app = await openPage(`${REGISTER_TEL}?phone=${PHONE}`, { time: new Date() })
  await app.page.clock.runFor(300)
  const text = await readCaptcha(app.page, () => app.tap('获取验证码'))
  await app.type('请输入图中字符', text)
  // After 121 seconds the captcha has expired, so confirming loads a new picture and sends
  // nothing, though the text was right.
  await app.page.clock.runFor(121_000)
  await readCaptcha(app.page, () => app.tap('确认并发送'))
  expect(app.requests(SEND)).toEqual([])
  // Changes the number from script while the captcha is open; the captcha belongs to the old
  // number and has to close.
  await app.page.getByPlaceholder('请输入手机号').evaluate((input: HTMLInputElement) => {
    input.value = '13912345679'
    input.dispatchEvent(new Event('input'))
  })
  await app.dontSee('图形验证')
})

test('a user from WeChat keeps their name and picture', async () => {
  const app = await openPage('subpackages/packageForUser/login-home/main', { phoneSetup: { wechat: { code: 'nobody-yet' } } })
  await app.tap('快捷登录/注册')
  await app.tap('同意')
  await app.at(`${REGISTER_TEL}?unionid=union-nobody-yet&openid=open-nobody-yet`)
  await app.type('请输入手机号', PHONE)
  await app.type('请输入验证码', SMS_CODE)
  await app.tap('我已阅读并同意')
  await app.tap('注册')
  await app.at('pages/index/main')
  // The address checked above holds only the two ids, yet the name from WeChat must arrive too.
  await expect.poll(() => app.requests(REGISTER)[0]!.body).toMatchObject({ name: '微信里的小麦', unionid: 'union-nobody-yet', open_id: 'open-nobody-yet' })
})
