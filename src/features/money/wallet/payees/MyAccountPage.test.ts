import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder, founderWithoutAccounts, newcomer, staff } from '../../../../../sandbox/world/people'

const PAGE = 'subpackages/packageForWallet/my-account/main'

test('the first account: who it belongs to, then the way back', async () => {
  const app = await openPage(PAGE, { as: newcomer })
  await app.tap('新增银行卡')
  await app.tap('新增提现账户')
  await app.see('请完善身份证验证')
  await app.type('姓名', '刘 豆包')
  await app.type('身份证号', '11010119900307002x')
  await app.see('身份证号填写错误')
  await app.type('身份证号', '11010119900307002X')
  await app.choosePicture('上传身份证人像页')
  await app.choosePicture('上传身份证国徽页')
  await app.type('银行卡号', '6222 0202 0000 1846 238')
  await app.type('预留手机号', newcomer.phone)
  await app.tap('新增提现账户')
  await app.see('请阅读并同意协议')
  await app.tap('阅读并同意协议')
  await app.tap('新增提现账户')
  // Who has never shown their face does it now.
  await app.at('subpackages/packageForWallet/auth_web_view/index')
  await app.page.frameLocator('iframe').getByText('人脸认证成功').waitFor()
  await app.tap('返回')
  await app.see('新增成功')
  await app.at(PAGE)
  await app.see('**** **** **** **** 6238')
  expect(app.requests('POST /api/user/v2/wallet/add_account').map(({ body }) => body)).toMatchObject([{
    name: '刘豆包',
    account: '6222020200001846238',
    type: 2,
    id_card_portrait_url: expect.stringMatching(/\?x-oss-process=image\/resize,l_1200$/) as string,
  }])
})

test('an account that is out of order is repaired on the way to a withdrawal', async () => {
  const app = await openPage('subpackages/packageForWallet/withdraw-form/main', { as: staff })
  await app.tap(/支付宝\(/)
  await app.tap(/银行预留手机号不一致/)
  // The address says which account, not what it is.
  await app.at('subpackages/packageForWallet/add-account/main?type=card&account_id=4')
  expect(app.page.url()).not.toContain(staff.phone)
  await expect.poll(() => app.page.getByLabel('银行卡号').inputValue()).toBe('6217001210008765432')
  await app.type('预留手机号', '13912345678')
  await app.tap('阅读并同意协议')
  await app.tap('更新信息')
  await app.see('更新成功')
  await app.at('subpackages/packageForWallet/withdraw-form/main')
  await app.tap(/支付宝\(/)
  await app.dontSee(/银行预留手机号不一致/)
})

test('an account is unbound after a question; what failed can be tried again', async () => {
  const app = await openPage(PAGE, { as: founder })
  await app.see('**** **** **** **** 6238')
  await app.page.getByRole('button', { name: '更多' }).last().tap()
  await app.tap('解绑')
  await app.see('确定解绑账号为 6222020200001846238 的银行卡账户?')
  await app.answer('POST /api/user/v2/wallet/del_account', 'fail')
  await app.tap('确定')
  await app.see('解绑失败，请重试')
  await app.page.unrouteAll()
  await app.tap('确定')
  await app.see('解绑成功')
  await app.dontSee('**** **** **** **** 6238')
  await app.see('新增银行卡')
})

test('a company that is out of order is given up and bound anew from its documents', async () => {
  const app = await openPage('subpackages/packageForWallet/my-wallet/main', { as: founderWithoutAccounts })
  await app.see('0.00')
  await app.tap('收款账户')
  await app.at(`${PAGE}?tab=qy`)
  await app.see('[对公账户已注销]，请解绑后重新绑定')
  await app.tap('更多')
  await app.tap('解绑')
  await app.see('企业实名认证信息每年只允许更换3次')
  await app.tap('确定')
  await app.tap('新增企业账户')
  await app.tap('新增企业提现账户')
  await app.see('请完善企业营业执照')
  await app.choosePicture('点击上传企业营业执照')
  await app.see('91330106MA2EXAMPLE')
  await app.choosePicture('上传人像面')
  await app.see('11010119900307002X')
  await app.choosePicture('上传国徽面')
  await app.page.route('**/recognize_account_opening_permit', route => route.fulfill({ json: { code: 0, http: 200, data: { company_name: '别家公司' } } }))
  await app.choosePicture('点击上传开户许可证/基本存款账户信息')
  await app.see('未识别到有效信息')
  await app.page.unrouteAll()
  await app.choosePicture('点击上传开户许可证/基本存款账户信息')
  await app.see('33050161982700004417')
  await app.tap('阅读并同意协议')
  await app.page.locator('.wallet-foot-button').tap()
  await app.see('新增成功')
  await app.at(`${PAGE}?tab=qy`)
  await app.see('**** **** **** **** 4417')
})
