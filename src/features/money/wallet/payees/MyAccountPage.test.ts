/*
 * Drives the payee pages in a browser as different users: adding a first bank card, correcting an
 * abnormal one, unbinding, and replacing a company account. Each test opens a page as one person,
 * acts through visible texts and labels, and then checks the screen or the requests that were
 * sent. Answers are held back or replaced to reach states that otherwise pass too quickly or don't
 * occur.
 */
import { Buffer } from 'node:buffer'
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder, founderWithoutAccounts, newcomer, staff } from '../../../../../sandbox/world/people'

/** A picture of a single pixel. */
const picture = Buffer.from('iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==', 'base64')
const PAGE = 'subpackages/packageForWallet/my-account/main'

test('the first account is added with its owner\'s identity, then the user returns', async () => {
  const app = await openPage(PAGE, { as: newcomer })
  await app.tap('新增银行卡')
  // Submitting the empty form first shows that the missing identity is reported before anything is
  // sent.
  await app.tap('新增提现账户')
  await app.see('请完善身份证验证')
  await app.type('姓名', '刘 豆包')
  await app.type('身份证号', '110101199003070021')
  // The last digit is a check digit. The weighted sum of the first 17 digits is 156, which leaves
  // 2 when divided by 11, and that stands for X, not 1. The next entry has the right one, with
  // spaces and a small x that must be accepted.
  await app.see('身份证号填写错误')
  await app.type('身份证号', '110101 19900307 002x')
  await app.choosePicture('上传身份证人像页')
  // A photo of a large camera is made smaller before its size is judged.
  const [chooser] = await Promise.all([app.page.waitForEvent('filechooser'), app.tap('上传身份证国徽页')])
  // 11 MiB of zeros after the end of the picture make the file heavy, while it still decodes as a
  // single pixel. The capital extension must be accepted too.
  await chooser.setFiles({ name: 'DSC_0001.PNG', mimeType: 'image/png', buffer: Buffer.concat([picture, Buffer.alloc(11 * 1024 * 1024)]) })
  await app.type('银行卡号', '6222 0202 0000 1846 238')
  await app.type('预留手机号', newcomer.phone)
  await app.tap('新增提现账户')
  await app.see('请阅读并同意协议')
  await app.tap('阅读并同意协议')
  await app.tap('新增提现账户')
  // A user without a face check does it now.
  await app.at('subpackages/packageForWallet/auth_web_view/index')
  await app.page.frameLocator('iframe').getByText('人脸认证成功').waitFor()
  // Holding this answer keeps the form waiting after the return, long enough to look at its
  // disabled button.
  const checking = app.hold('GET /api/user/v2/wallet/face_auth_state')
  await app.tap('返回')
  // The account is saved already: another tap must not send it again.
  await expect.poll(() => app.page.getByRole('button', { name: '加载中' }).isDisabled()).toBe(true)
  checking.release()
  await app.see('新增成功')
  await app.at(PAGE)
  await app.see('**** **** **** **** 6238')
  // `toMatchObject` also compares the length of an array, so this proves that the account was sent
  // exactly once. Name and number arrive without the typed spaces.
  await expect.poll(() => app.requests('POST /api/user/v2/wallet/add_account').map(({ body }) => body)).toMatchObject([{
    name: '刘豆包',
    account: '6222020200001846238',
    type: 2,
    id_card_portrait_url: expect.stringMatching(/\?x-oss-process=image\/resize,l_1200$/) as string,
  }])
})

test('an abnormal account can be corrected from the withdrawal form', async () => {
  // The correction starts at the withdrawal form, so saving must lead back there and not to the
  // list of accounts.
  const app = await openPage('subpackages/packageForWallet/withdraw-form/main', { as: staff })
  await app.tap(/支付宝\(/)
  await app.tap(/银行预留手机号不一致/)
  // The address holds only the id of the account, not its data.
  await app.at('subpackages/packageForWallet/add-account/main?type=card&account_id=4')
  expect(app.page.url()).not.toContain(staff.phone)
  // The number is not in the address, so the form has to look it up by the id.
  await expect.poll(() => app.page.getByLabel('银行卡号').inputValue()).toBe('6217001210008765432')
  await app.type('预留手机号', '13912345678')
  await app.tap('阅读并同意协议')
  await app.tap('更新信息')
  await app.see('更新成功')
  await app.at('subpackages/packageForWallet/withdraw-form/main')
  await app.tap(/支付宝\(/)
  await app.dontSee(/银行预留手机号不一致/)
})

test('an account is unbound after a confirmation, and a failure can be retried', async () => {
  const app = await openPage(PAGE, { as: founder })
  await app.see('**** **** **** **** 6238')
  await app.page.getByRole('button', { name: '更多' }).last().tap()
  await app.tap('解绑')
  await app.see('确定解绑账号为 6222020200001846238 的银行卡账户?')
  // The failure is set before the confirmation, since that tap sends the request. The dialog stays
  // open afterwards, so the second tap on the same button is the retry.
  await app.answer('POST /api/user/v2/wallet/del_account', 'fail')
  await app.tap('确定')
  await app.see('解绑失败，请重试')
  await app.answerAsUsual()
  await app.tap('确定')
  await app.see('解绑成功')
  await app.dontSee('**** **** **** **** 6238')
  // The list is there again.
  await app.see('新增银行卡')

  // A verified user needn't wait for the answer again.
  const asked = await app.hold('GET /api/user/v2/wallet/account')
  await app.tap('新增银行卡')
  await app.type('银行卡号', '6217001210008765432')
  await app.type('预留手机号', founder.phone)
  await app.tap('阅读并同意协议')
  await app.tap('新增提现账户')
  await app.see('新增成功')
  // Released only after the success message: the account was added while this answer was still
  // pending, from the identity known before.
  asked.release()
  const [{ body } = { body: {} }] = app.requests('POST /api/user/v2/wallet/add_account')
  // Lists the fields sent as empty strings. Only the two that the payload type fixes as empty may
  // appear, so the name and the identity number were filled in from the verified identity although
  // the user typed neither.
  expect(Object.entries(body as object).filter(([, value]) => value === '').map(([name]) => name)).toEqual(['id_card_url', 'fail_reason'])
})

test('an account that was unbound on another phone disappears, together with the open dialog', async () => {
  const app = await openPage(PAGE, { as: founder })
  await app.see('**** **** **** **** 6238')
  await app.page.getByRole('button', { name: '更多' }).last().tap()
  await app.tap('解绑')
  await app.see(/^确定解绑账号为/)
  // Both answers must be in place before the confirmation: the refusal of the unbinding, and a
  // list that no longer holds the account. The back end's own message is shown instead of the
  // general one, and the dialog closes because its account is gone.
  await app.answer('POST /api/user/v2/wallet/del_account', { code: 400, http: 400, message: '账户不存在' })
  await app.answer('GET /api/user/v2/wallet/account', { code: 0, http: 200, data: { real_name: { id: 1, status: 2, name: '程橙', id_card: '110101199003070021' }, account: [] } })
  await app.tap('确定')
  await app.see('账户不存在')
  await app.dontSee(/^确定解绑账号为/)
  await app.dontSee('**** **** **** **** 6238')
})

test('an abnormal company is unbound and added again from its documents', async () => {
  const app = await openPage('subpackages/packageForWallet/my-wallet/main', { as: founderWithoutAccounts })
  await app.see('0.00')
  await app.tap('收款账户')
  // This user's wallet leads straight to the company tab, where the abnormal account is.
  await app.at(`${PAGE}?tab=qy`)
  await app.see('[对公账户已注销]，请解绑后重新绑定')
  await app.tap('更多')
  await app.tap('解绑')
  await app.see('企业实名认证信息每年只允许更换3次')
  await app.tap('确定')
  await app.tap('新增企业账户')
  await app.tap('新增企业提现账户')
  await app.see('请完善企业营业执照')
  await app.tap('否')
  // Typing key by key with a space at the end shows whether cleaning the field during input would
  // swallow the space between two words.
  await app.page.getByLabel('开户银行名称').pressSequentially('Bank of ')
  expect(await app.page.getByLabel('开户银行名称').inputValue()).toBe('Bank of ')
  await app.tap('是')
  await app.choosePicture(/^点击上传企业营业执照/)
  // This number was never typed: it comes from the recognized photo of the licence, as the
  // identity number below comes from the portrait side.
  await app.see('91330106MA2EXAMPLE')
  await app.choosePicture('上传人像面')
  await app.see('11010119900307002X')
  await app.choosePicture('上传国徽面')
  // The permit is answered with another company's name and no account number, so it must be
  // refused. The same upload succeeds once the usual answers are back.
  await app.page.route('**/recognize_account_opening_permit', route => route.fulfill({ json: { code: 0, http: 200, data: { company_name: '别家公司' } } }))
  await app.choosePicture(/^点击上传开户许可证/)
  await app.see('未识别到有效信息')
  await app.answerAsUsual()
  await app.choosePicture(/^点击上传开户许可证/)
  await app.see('33050161982700004417')
  await app.tap('阅读并同意协议')
  await app.page.locator('.wallet-foot-button').tap()
  await app.see('新增成功')
  await app.at(`${PAGE}?tab=qy`)
  await app.see('**** **** **** **** 4417')
})
