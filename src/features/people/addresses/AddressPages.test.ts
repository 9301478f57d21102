/*
 * Walks through the address pages as a user with no addresses and as one who has some, then checks
 * the form's rules directly through `complaintAbout`. Many tests turn on timing: a save or the
 * list is held or made to fail while the user moves on, and the list must still end up right.
 * After `answerAsUsual` the simulated back end responds normally again.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder, newcomer } from '../../../../sandbox/world/people'
import { complaintAbout } from './address-form'

const MANAGE = 'subpackages/packageForspecial/address-manage/main'
const EDIT = 'subpackages/packageForspecial/address-edit/main'
const LIST = 'GET /zevo/v1/address/address_list'

test('the first address begins with the user\'s phone number, is completed, and appears in the list', async () => {
  const app = await openPage(MANAGE, { as: newcomer })
  await app.see('你还没有收货地址哦~')
  await app.tap('新增收货地址')
  await app.at(EDIT)
  await expect.poll(() => app.page.getByLabel('手机号').inputValue()).toBe(newcomer.phone)
  await app.type('请输入收货人姓名', '豆包')
  await app.type('请输入收货人手机号', '+86 138 0013 8000')
  // The country code and the spaces are removed as the number is entered, which leaves its eleven
  // digits.
  expect(await app.page.getByLabel('手机号').inputValue()).toBe('13800138000')
  await app.tap('保存')
  await app.see('请选择所在地区')
  await app.tap(/所在地区/)
  await app.tap('浙江省')
  await app.tap('宁波市')
  // No district was tapped: choosing 宁波市 already selects 海曙区.
  await app.tap('确定')
  await app.see('浙江省，宁波市，海曙区')
  await app.type('请输入收货人的详细地址', '药行街 1 号')
  await app.answer(LIST, { status: 500 })
  await app.tap('保存')
  // The old empty list doesn't make the next address the first one.
  await app.see('加载失败')
  await app.tap('新增收货地址')
  await app.at(`${EDIT}?info=&is_default=0&no_address=0`)
  await app.answerAsUsual()
  await app.tap('返回')
  await app.see('浙江省宁波市海曙区药行街 1 号')
  await app.see('默认地址')
})

test('a user who goes back while an address is being added finds it in the list', async () => {
  const app = await openPage(MANAGE, { as: newcomer })
  await app.see('你还没有收货地址哦~')
  await app.answer('GET /zevo/v1/address/get_address_default_info', { code: 1000, data: { contact_name: '豆包', province: '浙江省', city: '宁波市', district: '海曙区', code: '330000,330200,330203', address: '药行街 1 号' } })
  await app.tap('新增收货地址')
  await expect.poll(() => app.page.getByLabel('收货人').inputValue()).toBe('豆包')
  await app.type('请输入收货人手机号', newcomer.phone)
  // Keeps the save unfinished while the user goes back. The list is first shown without the
  // address, so it has to be updated once the save is done.
  const saving = app.hold('POST /zevo/v1/address/address_add')
  await app.tap('保存')
  await app.phone.fire('backKey')
  await app.see('你还没有收货地址哦~')
  saving.release()
  await app.see('浙江省宁波市海曙区药行街 1 号')
})

test('a refused change shows its reason and keeps the text; a user who leaves during a save isn\'t taken back twice', async () => {
  const app = await openPage('pages/mine/main', { as: founder })
  await app.tap('地址管理')
  await app.tap('修改')
  await app.type('请输入收货人姓名', '程小橙')
  await app.answer('POST /zevo/v1/address/address_edit', { code: 5, msg: '该地区暂不支持配送' })
  await app.tap('保存')
  await app.see('该地区暂不支持配送')
  expect(await app.page.getByLabel('收货人').inputValue()).toBe('程小橙')
  await app.answerAsUsual()
  // The list's answer is held, so the new name seen on it must come from the saved form.
  const list = app.hold(LIST)
  await app.tap('保存')
  await app.at(MANAGE)
  await app.see('程小橙')
  list.release()

  const saving = await app.hold('POST /zevo/v1/address/address_edit')
  await app.tap('修改')
  await app.tap('保存')
  await app.phone.fire('backKey')
  await app.at(MANAGE)
  saving.release()
  await app.see('保存成功')
  // The late save has reported its success by now. If it also went back, it would close the page
  // opened here.
  await app.tap('新增收货地址')
  await app.at(EDIT)
})

test('an address in a city without counties is saved, and can be moved elsewhere', async () => {
  const app = await openPage(MANAGE, { as: founder })
  await app.tap('修改')
  await app.tap(/所在地区/)
  // 佛山市 is passed on the way to 东莞市, which has no counties. The district chosen along with the
  // first city must not be left in the address.
  for (const region of ['广东省', '佛山市', '东莞市', '确定'])
    await app.tap(region)
  await app.see('广东省，东莞市')
  await app.tap('保存')
  await app.see('广东省东莞市文三路 90 号 3 幢 502 室')
  await app.tap('修改')
  await app.tap(/所在地区/)
  // The province is still selected from the saved address, so tapping a city is enough, and a
  // district is chosen again.
  await app.tap('潮州市')
  await app.tap('确定')
  await app.see('广东省，潮州市，湘桥区')
})

test('the default address changes, and an address is deleted', async () => {
  const app = await openPage(MANAGE, { as: founder })
  await app.tap('设为默认')
  await app.see('操作成功')
  await expect.poll(() => app.page.getByRole('heading').filter({ hasText: '默认地址' }).textContent()).toContain('橙子优选仓库')
  await app.answer('POST /zevo/v1/address/address_delete', { code: 5, msg: '删除太频繁' })
  await app.tap('删除')
  await app.tap('确定')
  await app.see('删除太频繁')
  // After a refusal the question stays open, so the user can confirm again without starting over.
  await app.see('确认要删除该地址吗？')
  await app.answerAsUsual()
  await app.tap('确定')
  await app.see('删除成功')
  await app.dontSee('程橙')
})

test('an address that was deleted on another phone leaves the list, and the question about it closes', async () => {
  const app = await openPage(MANAGE, { as: founder })
  await app.tap('删除')
  await app.see('确认要删除该地址吗？')
  // Unlike the refusal with code 5 above, this code means that the address is already gone. The
  // question closes and the list is loaded anew.
  await app.answer('POST /zevo/v1/address/address_delete', { code: 5701, msg: '地址不存在' })
  await app.answer(LIST, { code: 1000, data: { list: [] } })
  await app.tap('确定')
  await app.see('地址不存在')
  await app.see('你还没有收货地址哦~')
  await app.dontSee('确认要删除该地址吗？')
})

test('a list that fails to load isn\'t shown as empty', async () => {
  // Starts on another page so that the failure is set before the list first loads. The address
  // below differs just in its hash, which keeps the app and its answers alive.
  const app = await openPage(EDIT, { as: founder })
  await app.answer(LIST, { status: 500 })
  await app.page.goto(`${app.page.url().split('#')[0]}#/${MANAGE}`)
  await app.see('加载失败')
  await app.dontSee('你还没有收货地址哦~')
  // An address added now doesn't become the default one.
  await app.tap('新增收货地址')
  await app.at(`${EDIT}?info=&is_default=0&no_address=0`)
  await app.tap('返回')
  await app.at(MANAGE)
  await app.answerAsUsual()
  await app.tap('重试')
  await app.see('程橙')
})

/**
 * A form without complaints; the cases below replace the fields under test.
 */
const good = { contact_name: '程橙', contact_phone: '13800000001', province: '浙江省', city: '杭州市', district: '西湖区', address: '文三路', code: '', is_default: 0 }

// Lengths are tried on both sides of the limit: 25 and 60 characters pass, 26 and 61 don't. The
// refused phone number has the right length, but starts with 12.
test.each([
  [{}, undefined],
  [{ contact_name: '' }, '请输入收货人姓名'],
  [{ contact_name: '程' }, '收货人请至少填写2个字'],
  [{ contact_name: '橙'.repeat(25), address: '橙'.repeat(60) }, undefined],
  [{ contact_name: '橙'.repeat(26) }, '收货人请最多填写25个字'],
  [{ contact_phone: '12800000001' }, '请输入正确的手机号格式'],
  [{ address: '橙'.repeat(61) }, '详细地址请最多填写60个字'],
])('a form with %o', (change, complaint) => {
  expect(complaintAbout({ ...good, ...change })).toBe(complaint)
})
