/*
 * Checks the profile page and its text editor through a running app, for a company's founder, a
 * member of its staff and a guest. Changes are compared with the recorded requests, and failures
 * are provoked to see which parts of the page still work. The ranking data comes from a request of
 * its own, so the page can show the rest without it.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder, staff } from '../../../../../sandbox/world/people'

const PROFILE = 'subpackages/packageFormine/edit-mine-info/main?page_type=edit-info'
const CONFIG = 'POST /zevo/api/applet/personal/update_rank_config'

test('a company changes its picture, its city and its part in the rankings', async () => {
  const app = await openPage(PROFILE, { as: founder })
  await app.see('浙江省 杭州市')
  // The profile isn't answered until the new picture has been seen, so the page must show it
  // without waiting for the reload.
  const profile = app.hold('GET /zevo/api/common/my_info')
  await app.choosePicture(/^头像/)
  await app.see('更新成功')
  await expect.poll(() => app.page.getByRole('button', { name: /^头像/ }).locator('img').first().getAttribute('src')).toContain('user-avatar')
  profile.release()
  await expect.poll(() => app.requests('POST /zevo/api/user/update_image')[0]!.body).toEqual({ id: founder.id, image: expect.stringContaining('user-avatar') })

  await app.tap(/^所在城市/)
  await app.tap('北京市')
  await app.tap('确定')
  await app.see('北京市 北京市')

  await app.answer(CONFIG, { code: 5, showMsg: '今日已修改过' })
  await app.tap('参与排行')
  // A refused change leaves the switch on, so the same tap can be repeated below and still means
  // switching off.
  await app.see('今日已修改过')
  await app.answerAsUsual()
  await app.tap('参与排行')
  await app.see('更新配置成功，明日起生效')
  await app.page.getByRole('switch', { name: '参与排行', checked: false }).waitFor()
  // One endpoint serves the different texts and switches of the ranking data: `updateField` names
  // the field and `updateContent` holds its new value.
  await expect.poll(() => app.requests(CONFIG).at(-1)!.body).toEqual({ updateField: 'is_show_rank', updateContent: 0 })

  await app.tap(/^机构介绍/)
  // The editor gets the field and its present text in the address; this company has no
  // introduction yet, so `value` is empty.
  await app.at('subpackages/packageFormine/rank-set-baseInfo/main?type=identity_desc&value=')
})

test('a company\'s name can\'t be emptied, even when its ranking data can\'t be loaded', async () => {
  const app = await openPage(PROFILE, { as: founder })
  await app.answer('POST /zevo/api/applet/personal/get_rank_config', { code: 5, msg: '暂无权限' })
  await app.page.reload()
  await app.see('部分信息加载失败')
  await app.tap(/^机构名称/)
  const name = app.page.getByLabel('修改机构名称')
  expect(await name.inputValue()).toBe('橙子优选')
  // A blank alone counts as empty too.
  await name.fill(' ')
  await app.tap('确定')
  await app.see('机构名称不能为空')
  expect(app.requests(CONFIG)).toEqual([])
})

test('a company\'s contact number may be typed with a country code and blanks', async () => {
  const app = await openPage('subpackages/packageFormine/rank-set-baseInfo/main?type=other_phone', { as: founder })
  await app.type('联系方式', '+86 138 0000 0001')
  await app.tap('确定')
  await app.see('修改成功')
  // The country code and the blanks are removed before sending: '+86 138 0000 0001' becomes the
  // eleven digits of the number.
  expect(app.requests(CONFIG)[0]!.body).toEqual({ updateField: 'other_phone', updateContent: '13800000001' })
})

test('a member sees their group, and no ranking data is requested', async () => {
  const app = await openPage(PROFILE, { as: staff })
  // Waiting for the group shows that the profile has loaded. The two checks after it don't wait,
  // and would pass on a page that is still empty.
  await app.see('短视频组')
  expect(await app.page.getByText('参与排行').count()).toBe(0)
  expect(app.requests('POST /zevo/api/applet/personal/get_rank_config')).toEqual([])
})

test('a guest who declines the login reads that the profile needs one', async () => {
  // Without `as` the user is a guest, and the page leads straight to the login.
  const app = await openPage(PROFILE)
  await app.at('subpackages/packageForUser/login-home/main')
  await app.tap('返回')
  await app.see('登录后可查看')
  await app.dontSee('权限角色')
  await app.tap('去登录')
  await app.tap('账号密码登录')
  await app.type('请输入用户名 或 手机号', founder.username)
  await app.type('请输入密码', founder.password)
  await app.tap('登录')
  await app.tap('同意')
  // After the login the user is back on the page that asked for it, now with its data.
  await app.at(PROFILE)
  await app.see('公司负责人')
})
