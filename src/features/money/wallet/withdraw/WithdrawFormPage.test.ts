/*
 * Walks through withdrawals and checks both what the user sees and which requests were sent. The
 * flow under test is the form, the checks, face verification where it is needed, the confirmation
 * with a code for larger amounts, and then the withdrawal request. Tests hold, replace or fail
 * single answers to reach the moments between these steps. Such an answer must be set up before
 * the tap that triggers its request, and polling is used where a request may be recorded only
 * after the tap returns.
 */
import { Buffer } from 'node:buffer'
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder, SHORT_SMS_CODE, staffOnBrokerage } from '../../../../../sandbox/world/people'
import { LONG_ID } from '../../../../../sandbox/world/wallet'

const HOME = 'subpackages/packageForWallet'
const PAGE = `${HOME}/withdraw-form/main`
const WITHDRAW = 'POST /api/user/v2/wallet/withdraw'

test('a withdrawal is sent once, and the wallet shows it afterwards', async () => {
  const app = await openPage(`${HOME}/my-wallet/main`, { as: founder })
  await app.tap('去提现')
  await app.tap('确认提现')
  await app.see('请输入提现金额')
  await app.type('提现金额', '9.999')
  await app.see('最低提现10元')
  // Input is cut to two decimals, so 9.999 becomes 9.99 and isn't rounded up to the minimum of 10.
  expect(await app.page.getByLabel('提现金额').inputValue()).toBe('9.99')
  await app.type('提现金额', '1000.29')
  await app.tap(/支付宝\(/)
  await app.tap(/6222020200001846238/)
  await app.tap('企业')
  await app.see('开票类型')
  await app.tap('个人')
  await app.see('银行卡(6238)')
  await app.type('提现金额', '1000.29')
  await app.tap('确认提现')
  await app.see('￥1,000.29')
  // 0.6% of the whole 1000.29 would be about 6.00; ¥1.20 matches a fee on only about 200 of it.
  await app.see('三方平台收取手续费¥1.20（费率0.6%）')
  await app.see('已向 138****0001 发送验证码')
  await app.type('验证码', '99')
  await app.see('验证码错误')
  expect(app.requests('POST /zevo/api/login/verify_phone')).toEqual([])
  await app.type('验证码', SHORT_SMS_CODE)
  await app.see('可以在提现记录查看提现进度')
  await app.tap('确定')
  await app.at(`${HOME}/withdrawal-record/main`)
  await app.see('1000.29')
  // The picker starts at the present month, where the newest withdrawals are.
  await app.tap('选择时间')
  await app.tap('确定')
  // Adding eight hours before reading the UTC text gives the month in China: 17:00 UTC on 31
  // January is already February there.
  await app.see(new Date(Date.now() + 8 * 3_600_000).toISOString().slice(0, 7))
  await app.see('1000.29')
  // Comparing the whole list proves that exactly one withdrawal was sent. 1000.29 yuan goes out as
  // 100,029 cents.
  await expect.poll(() => app.requests(WITHDRAW).map(({ body }) => body)).toEqual([{ phone: founder.phone, code: SHORT_SMS_CODE, amount_deduction: 100_029, account_id: LONG_ID }])

  await app.tap('返回')
  await app.see('提现处理中 1,000.29元')
  await app.tap('去提现')
  await app.tap('确认提现')
  await app.see('已提现1,000.29元，目前正在处理中')
})

// None of these answers tells whether the withdrawal was accepted. A second try could pay out
// twice, so the user is led to the records and the request count must stay at one.
test.each<[string, 'fail' | object, string]>([
  ['no', 'fail', '网络异常'],
  ['an empty', { code: 0, http: 200, data: null }, '网络异常'],
  ['an undecided', { code: 500, http: 500, message: '收款账户不可用，请更换' }, '收款账户不可用，请更换'],
])('a small amount needs no code; after %s answer, the user is sent to the records instead of trying again', async (_, reply, doubt) => {
  const app = await openPage(PAGE, { as: founder })
  await app.answer(WITHDRAW, reply)
  await app.type('提现金额', '20')
  await app.tap('确认提现')
  await app.see('￥20.00')
  await app.page.getByRole('dialog').getByRole('button', { name: '确认提现' }).tap()
  await app.see(`${doubt}，暂时无法确认提现申请是否已提交`)
  await app.tap('查看提现记录')
  await app.at(`${HOME}/withdrawal-record/main`)
  await expect.poll(() => app.requests(WITHDRAW)).toHaveLength(1)
})

test('a refusal keeps the form, and closing the dialog while the code is checked cancels the withdrawal', async () => {
  const app = await openPage(PAGE, { as: founder })
  await app.page.route('**/wallet/withdraw', route => route.fulfill({ status: 400, json: { message: '账号涉及站外搬单' } }))
  await app.type('提现金额', '300')
  await app.tap('确认提现')
  // The code check is held open so that the dialog can be closed and a new amount confirmed while
  // it is pending. After its release the old 300 must not be sent.
  const checking = await app.hold('POST /zevo/api/login/verify_phone')
  await app.type('验证码', SHORT_SMS_CODE)
  await expect.poll(() => app.requests('POST /zevo/api/login/verify_phone').length).toBe(1)
  await app.tap('关闭')
  await app.type('提现金额', '400')
  await app.tap('确认提现')
  await app.see('￥400.00')
  checking.release()
  await app.page.waitForLoadState('networkidle')
  expect(app.requests(WITHDRAW)).toEqual([])

  await app.type('验证码', SHORT_SMS_CODE)
  await app.see('危险账户提示')
  await app.tap('知道了')
  expect(await app.page.getByLabel('提现金额').inputValue()).toBe('400')
  // Both dialogs share one text message: closing the first and confirming 400 doesn't send another
  // code.
  await expect.poll(() => app.requests('POST /api/user/v2/wallet/send_verification_code')).toHaveLength(1)
})

test('the owner of a blocked account is told so, not sent to the records, when the back end breaks down over it', async () => {
  const app = await openPage(PAGE, { as: founder })
  // Status 500 can leave the outcome undecided, but this message identifies a blocked account and
  // takes precedence.
  await app.answer(WITHDRAW, { code: 500, http: 500, message: '账号涉及站外搬单' })
  await app.type('提现金额', '20')
  await app.tap('确认提现')
  await app.page.getByRole('dialog').getByRole('button', { name: '确认提现' }).tap()
  await app.see('危险账户提示')
})

test('after a refusal the form reloads the balance and accounts, which another phone may have changed', async () => {
  const app = await openPage(PAGE, { as: founder })
  await app.see(/支付宝\(/)
  await app.type('提现金额', '20')
  await app.tap('确认提现')
  await app.answer(WITHDRAW, { code: 400, http: 400, message: '收款账户不可用' })
  // Replaced only now, after the form has loaded its usual accounts, so the card ending in 0099
  // can only come from a reload.
  await app.answer('GET /api/user/v2/wallet/account', { code: 0, http: 200, data: { real_name: { id: 1, status: 2 }, account: [{ id: 5, type: 2, status: 1, account: '6222020200001840099' }] } })
  await app.page.getByRole('dialog').getByRole('button', { name: '确认提现' }).tap()
  await app.see('收款账户不可用')
  await app.see('银行卡(0099)')

  // This refusal comes from the earlier check, not from the withdrawal itself. The balance 1234 is
  // in cents and shows as 12.34, while the typed 20 stays although it is now higher.
  await app.answer('POST /api/user/v2/wallet/withdraw_check', { code: 400, http: 400, message: '余额不足' })
  await app.answer('GET /api/user/v2/wallet/overview', { code: 0, http: 200, data: { balance: '1234' } })
  await app.tap('确认提现')
  await app.see('12.34')
  expect(await app.page.getByLabel('提现金额').inputValue()).toBe('20')
})

test('the form is blocked while a withdrawal is checked, and leaving the page cancels it', async () => {
  const app = await openPage(`${HOME}/my-wallet/main`, { as: founder })
  await app.tap('去提现')
  await app.type('提现金额', '300')
  const checking = await app.hold('POST /api/user/v2/wallet/withdraw_check')
  await app.tap('确认提现')
  await app.see('加载中')
  await app.phone.fire('backKey')
  await app.at(`${HOME}/my-wallet/main`)
  checking.release()
  await app.see('去提现')
  // A request for the face state after the release would mean that the abandoned withdrawal went
  // on.
  expect(app.requests('GET /api/user/v2/wallet/face_auth_state')).toEqual([])
})

test('the face is verified first, and without access to the camera the page can\'t be entered', async () => {
  const app = await openPage(PAGE, { as: staffOnBrokerage })
  await app.type('提现金额', '10')
  await app.tap('确认提现')
  await app.at(`${HOME}/auth_web_view/index`)
  await app.page.frameLocator('iframe').getByText('人脸认证成功').waitFor()
  await app.tap('返回')
  await app.type('提现金额', '10')
  await app.tap('确认提现')
  await app.see('￥10.00')

  const other = await openPage(`${HOME}/my-wallet/main`, { as: staffOnBrokerage, phoneSetup: { permissions: { camera: false } } })
  // The page is left before the reminder's answer arrives; the late answer must not open a dialog
  // over the wallet. On the second entry nothing is held, and the dialog appears.
  const asked = await other.hold('GET /api/user/v2/wallet/face_auth_reminder')
  await other.tap('去提现')
  await other.at(PAGE)
  await other.phone.fire('backKey')
  await other.at(`${HOME}/my-wallet/main`)
  asked.release()
  await other.page.waitForLoadState('networkidle')
  expect(await other.page.getByRole('dialog').count()).toBe(0)

  await other.tap('去提现')
  await other.see('进入提现页面需要相机权限')
  await other.page.getByRole('dialog').getByRole('button', { name: '返回' }).tap()
  await other.at(`${HOME}/my-wallet/main`)
})

test('a company withdraws with invoices, at the cost that was shown', async () => {
  const app = await openPage(`${PAGE}?tab=qy`, { as: founder })
  await app.type('提现金额', '1000.10')
  await app.tap('3%')
  // 3% of 1000.10 is 30.003, shown as 30.00, which leaves 970.10.
  await app.see('¥30.00（税损3%）')
  await app.see('¥970.10')
  await app.tap('确认提现')
  await app.see('请上传发票')
  const upload = async (name: string) => {
    // The wait for the picker starts together with the tap; if it started afterwards, the event
    // could fire unheard.
    const [chooser] = await Promise.all([app.page.waitForEvent('filechooser'), app.tap('点击上传发票')])
    // The picker has closed, and the page is touched before the file arrives.
    await app.page.evaluate(() => {
      dispatchEvent(new Event('focus'))
      dispatchEvent(new PointerEvent('pointerdown'))
    })
    await chooser.setFiles({ name, mimeType: 'application/pdf', buffer: Buffer.from('%PDF') })
  }
  // The picker is closed without a file, which older web views don't report.
  await app.page.evaluate(() => { CSS.supports = () => false })
  await Promise.all([app.page.waitForEvent('filechooser'), app.tap('点击上传发票')])
  await app.page.waitForTimeout(1000)
  // Only the last extension counts, so this PNG is refused; the upper-case PDF after it is
  // accepted.
  await upload('发票.PDF.png')
  await app.see('请上传受支持的文件类型')
  await upload('发票.PDF')
  await app.see('发票.PDF')
  await app.answer('POST /api/user/v2/wallet/withdraw_common_check_black', 'fail')
  await app.tap('确认提现')
  await app.see('提现校验失败，请稍后重试')
  await app.answerAsUsual()
  // Answers just one check with 429, so the next tap passes. Being throttled must not be read as a
  // blocked account.
  await app.page.route('**/wallet/withdraw_common_check_black', route => route.fulfill({ status: 429, json: {} }), { times: 1 })
  await app.tap('确认提现')
  await app.see('提现校验失败，请稍后重试')
  await app.dontSee('危险账户提示')
  await app.tap('确认提现')
  await app.see('增值税专用发票（开票税率3%)')
  await app.type('验证码', SHORT_SMS_CODE)
  await app.see('操作成功')
  // The rate goes out as the percentage 3, not 0.03, and the amount in cents.
  await expect.poll(() => app.requests('POST /api/user/v2/wallet/corporate_withdraw').map(({ body }) => body)).toEqual([{
    phone: founder.phone,
    code: SHORT_SMS_CODE,
    amount_deduction: 100_010,
    invoice_type: 1,
    tax_rate: 3,
    account_id: 6011,
    invoice_url: [expect.stringContaining('发票.PDF')],
  }])
})

test('a user without a phone number binds one before withdrawing', async () => {
  const app = await openPage(`${HOME}/my-wallet/main`, { as: founder })
  // This route stays active, so a profile loaded later lacks a phone too; the 139 number at the
  // end must come from the binding.
  await app.page.route('**/zevo/api/common/my_info*', async (route) => {
    const response = await route.fetch()
    const body = await response.json() as { data: object }
    await route.fulfill({ response, json: { ...body, data: { ...body.data, phone: '' } } })
  })
  await app.tap('去提现')
  await app.see('提现需要手机号验证，请先绑定手机号')
  await app.dontSee('请输入手机号并完成验证')
  await app.type('请输入手机号', '13912345678')
  await app.tap('获取验证码')
  await app.type('请输入验证码', SHORT_SMS_CODE)
  await app.tap('确认绑定')
  await app.see(/^绑定成功$/)
  await app.dontSee('提现需要手机号验证，请先绑定手机号')
  await app.type('提现金额', '100')
  await app.tap('确认提现')
  await app.see('已向 139****5678 发送验证码')
})

test('while the profile can\'t be loaded, the user isn\'t asked to bind a phone number', async () => {
  const PROFILE = 'GET /zevo/api/common/my_info'
  const app = await openPage(PAGE, { as: founder })
  await app.answer(PROFILE, { status: 500 })
  // The reload makes the page ask for the profile again, now with an error. An unknown phone must
  // not be treated as a missing one.
  await app.page.reload()
  await app.type('提现金额', '300')
  await app.tap('确认提现')
  await app.see('账号信息加载失败，请重试')
  await app.dontSee('手机号绑定')
  await app.answerAsUsual()
  await app.tap('确认提现')
  await app.see('￥300.00')
})
