/*
 * Follows accounts that are added by hand through their life: found by a link or typed in,
 * created, changed and deleted. Most tests use the real pages with the sandbox's back end; the
 * last one calls problemOf directly. Uploads and answers are held or replaced only where timing or
 * a failure matters.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder } from '../../../../../sandbox/world/people'
import { emptyForm, problemOf } from './fields'

const AREA = 'subpackages/packageForAccountList'
const UPLOAD = 'POST /api/user/v1/ali_cloud/upload_file'
const CREATE = 'POST /api/xiaohongshu_talent_saas/v1/account/create'

test('an account is found by the link that its owner shared, and added once', async () => {
  const app = await openPage(`${AREA}/main/main?platformId=11`, { as: founder })
  await app.tap('新增小红书账号')
  // Words stand before the address, as in a shared text; the check of parse_info below expects the
  // whole text to be sent, not the address alone.
  const link = '来看看我的主页 https://xhslink.com/m/chengzi 复制打开小红书'.replace(' 复制打开小红书', '')
  await app.type('请输入小红书主页链接', link)
  await app.see('识别成功')
  // An id that was recognised can't be edited, in contrast to one that has to be typed in.
  expect(await app.page.getByLabel('账号*').getAttribute('readonly')).not.toBeNull()
  await expect.poll(() => app.requests('GET /api/xiaohongshu_talent_saas/v1/account/parse_info').map(({ query }) => query)).toEqual([{ url: link }])
  // The spaces must be trimmed before sending, and the percent sign must survive the way to the
  // detail page, where the name is read again.
  await app.type('账号名称*', ' 100%好物 ')
  // Both clicks happen in one go, before the page can draw itself anew, so a button that is merely
  // disabled after the first click would be too late.
  await app.page.getByRole('button', { name: '确认添加' }).evaluate((button: HTMLElement) => { button.click(); button.click() })
  await app.see('新增成功')
  // A third click falls into the time in which the success message is shown and the page hasn't
  // left yet.
  await app.page.getByRole('button', { name: '确认添加' }).evaluate((button: HTMLElement) => button.click())
  await app.at(`${AREA}/main/main`)
  // The list must match in length, too, so the three clicks may create only one account.
  await expect.poll(() => app.requests(CREATE).map(({ body }) => body)).toMatchObject([{ red_id: 'idchengzi', nick_name: '100%好物', follower_count: 8638 }])

  await app.tap('100%好物')
  await app.at(`${AREA}/xiaohongshu/detail`)
  expect(await app.page.getByLabel('账号名称*').inputValue()).toBe('100%好物')
  // "0" is not an empty text, so fieldsOf keeps it and sends the number 0.
  await app.type('粉丝数', '0')
  await app.tap('保存')
  await app.see('保存成功')
  await app.tap('删除')
  // The account leaves the list also when that can't be loaded again.
  await app.answer('POST /api/xiaohongshu_talent_saas/v1/account/list', { status: 500 })
  await app.tap('确定')
  await app.see('删除成功')
  await app.at(`${AREA}/main/main`)
  await app.dontSee('100%好物')
})

test('an account whose homepage isn\'t recognised is typed in', async () => {
  const app = await openPage(`${AREA}/bilibili/add/main`, { as: founder })
  await app.type('请输入哔哩哔哩主页链接', 'https://space.bilibili.com/u404')
  await app.see('识别失败')
  // The form is there although recognition failed, but its id is empty and must be filled in
  // first.
  await app.tap('确认添加')
  await app.see('账号不能为空')
  await app.type('账号*', '34610')
  await app.tap('清空账号')
  await app.type('账号*', '3461')
  await app.type('账号名称*', '慢炖二号')
  await app.tap('确认添加')
  await app.see('新增成功')
})

test('only a pasted homepage link is recognised, and clearing it removes the form', async () => {
  const app = await openPage(`${AREA}/xiaohongshu/add/main`, { as: founder })
  await app.page.context().grantPermissions(['clipboard-read', 'clipboard-write'])
  // Three contents are tried in turn: nothing, a sentence without a link, and a homepage link.
  // Only the last one may be looked up.
  await app.page.evaluate(() => navigator.clipboard.writeText(''))
  await app.tap('粘贴并识别')
  await app.see('剪贴板为空')
  await app.page.evaluate(() => navigator.clipboard.writeText('只是一句话'))
  await app.tap('粘贴并识别')
  await app.see('请输入正确的小红书主页链接')
  await app.page.evaluate(() => navigator.clipboard.writeText('https://www.xiaohongshu.com/user/lulu'))
  await app.tap('粘贴并识别')
  await app.see('识别成功')
  expect(await app.page.getByLabel('账号*').inputValue()).toBe('idlulu')
  await app.tap('清空')
  await app.dontSee('账号名称')
})

test('a channel gets its own picture, even if the upload is slow', async () => {
  const app = await openPage(`${AREA}/weixinshipinhao/add/main`, { as: founder })
  // Held before the picture is chosen, so the upload is still running while the rest of the form
  // is filled in.
  const upload = await app.hold(UPLOAD)
  await app.choosePicture('更换头像')
  await app.type('请输入微信视频号ID', 'sphabc')
  await app.type('请输入微信视频号名称', '橙子二台')
  // The form is complete except for the picture; sending it now would create the account without
  // the one that was chosen.
  expect(await app.page.getByRole('button', { name: '添加微信视频号' }).isDisabled()).toBe(true)
  upload.release()
  await app.tap('添加微信视频号')
  await app.see('新增成功')
  // toEqual allows no further fields: the fans were left empty, so follower_count must be absent
  // rather than 0.
  await expect.poll(() => app.requests('POST /api/weixin_talent_saas/v1/weixin_channels_account/create')[0]!.body).toEqual({
    finder_id: 'sphabc',
    nick_name: '橙子二台',
    head_img: expect.stringMatching(/weixinshipinhao-avatar-[\da-f]{32}\.\w+$/) as string,
  })
})

test('a page opened with unreadable data shows an error and saves nothing', async () => {
  // The data decodes to "{broken", which isn't JSON.
  const app = await openPage(`${AREA}/bilibili/detail?data=%7Bbroken`, { as: founder })
  await app.see('数据解析失败')
  for (const name of ['保存', '删除'])
    expect(await app.page.getByRole('button', { name }).isDisabled()).toBe(true)
})

// Fans may consist of digits only: "12.0" and "-1" fail on the point and the sign, while "007"
// passes and would be sent as 7. A name of mere spaces counts as empty.
test.each([
  ['', '橙子', '', '账号不能为空'],
  ['1', '  ', '', '账号名称不能为空'],
  ['1', '橙子', '12.0', '粉丝数必须是正整数'],
  ['1', '橙子', '-1', '粉丝数必须是正整数'],
  ['1', '橙子', '0', ''],
  ['1', '橙子', '007', ''],
])('id "%s", name "%s", fans "%s": "%s"', (id, nick_name, follower_count, problem) => {
  expect(problemOf({ ...emptyForm(), id, nick_name, follower_count }, true)).toBe(problem)
})
