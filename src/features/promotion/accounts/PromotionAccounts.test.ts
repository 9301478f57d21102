/*
 * Plays the life of promotion accounts through the pages of the app: adding, changing, deleting,
 * searching, and finishing a change that was interrupted. The tests make single requests fail,
 * hang or answer differently, and then check what the list and the form show. `answerAsUsual` ends
 * such replacements, so that the following steps can succeed. The platform in the address selects
 * the list; without one it is that of Douyin.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder } from '../../../../sandbox/world/people'

const FOLDER = 'subpackages/packageForPromotion/account/'
const PROMOTE = '/api/monetize_traffic/v1/promote/'

test('an account is added, given a picture, renamed and deleted', async () => {
  const app = await openPage(`${FOLDER}main?platform=6`, { as: founder })
  await app.see('账号ID：10086123')
  await app.tap('添加新账号')
  // The first digits are full-width, as a Chinese keyboard can enter them; the account can still
  // be added.
  await app.type('请输入QQ账号', '２００77')
  // The nickname is still missing, so this attempt must end with a message and leave the form open
  // for the next steps.
  await app.tap('确认添加')
  await app.see('请填写QQ昵称')
  await app.type('请输入QQ昵称', '山茶书摘')
  await app.choosePicture('上传主页截图')
  await app.page.getByAltText('主页截图').waitFor()
  await app.tap('确认添加')
  await app.see('添加成功')
  await app.at(`${FOLDER}main`)

  await app.tap(/山茶书摘/)
  await app.page.getByAltText('主页截图').waitFor()
  await app.type('请输入QQ昵称', '山茶读书')
  // Only the update fails. The form stays open, so the same change can be saved again once answers
  // are back to normal.
  await app.answer(`PUT ${PROMOTE}update_promotion_account`, { status: 500 })
  await app.tap('保存')
  await app.see('操作未完成，请到账号列表重试')
  await app.answerAsUsual()
  await app.tap('保存')
  await app.at(`${FOLDER}main`)
  await app.tap(/山茶读书/)
  await app.tap('删除')
  await app.tap('确定')
  await app.at(`${FOLDER}main`)
  await app.dontSee('山茶读书')
})

test('an account of WeChat Channels is added with its fans and its picture', async () => {
  const app = await openPage(`${FOLDER}main?platform=3`, { as: founder })
  await app.tap('添加新账号')
  await app.type('请输入账号ID', 'sph-shancha')
  await app.type('请输入账号名称', '山茶的视频号')
  // The exact match is needed because the other placeholders also contain 请输入. The full-width
  // number must appear in the list as 2048.
  await app.page.getByPlaceholder('请输入', { exact: true }).fill('２０４８')
  await app.choosePicture('上传主页截图')
  await app.page.getByAltText('主页截图').waitFor()
  await app.tap('确认添加')
  await app.see('添加成功')
  await app.at(`${FOLDER}main`)
  await app.see('粉丝数：2048')
  await app.tap(/山茶的视频号/)
  await app.page.getByAltText('主页截图').waitFor()
})

test('a change that the traffic business didn\'t get is continued from the list', async () => {
  const app = await openPage(`${FOLDER}main?platform=4`, { as: founder })
  const CLEAR = `DELETE ${PROMOTE}clear_account`
  // The deletion takes the account off the list although this request fails, which leaves an
  // operation to be finished.
  await app.answer(CLEAR, 'fail')
  await app.tap(/橙子的便当盒/)
  await app.tap('删除')
  await app.tap('确定')
  // Waits until the request has been sent; going back earlier could leave before the deletion has
  // reached this step.
  await expect.poll(() => app.requests(CLEAR)).toHaveLength(1)
  await app.page.goBack()
  await app.see('暂无推广账号')
  await app.tap('添加新账号')
  // An unfinished operation blocks adding another account.
  await app.see('请先完成列表中的待同步操作')
  await app.answerAsUsual()
  // The first request has worked, only its answer was lost.
  await app.answer(CLEAR, { code: 404, http: 400, data: { message: '账号不存在' } })
  // While the profile is held, the list can already be seen; the unfinished operation has to be
  // offered once the profile arrives.
  const profile = app.hold('GET /zevo/api/common/my_info')
  await app.page.reload()
  await app.see('添加新账号')
  profile.release()
  await app.tap('账号操作未完成，点击继续处理')
  // The 404 says that the account is already gone, which is what the deletion wanted, so it counts
  // as success.
  await app.see('处理完成')
  await app.dontSee('账号操作未完成，点击继续处理')
  await expect.poll(() => app.requests(CLEAR).at(-1)!.query).toMatchObject({ platform: '4' })

  // A change that is still running isn't shown as unfinished.
  await app.tap(/^哔哩哔哩/)
  await app.tap(/粉丝数/)
  const clearing = app.hold(CLEAR)
  await app.tap('删除')
  await app.tap('确定')
  // The three requests are the one that failed, the one that finished it, and the one now held.
  await expect.poll(() => app.requests(CLEAR)).toHaveLength(3)
  await app.page.goBack()
  await app.see('暂无推广账号')
  await app.dontSee('账号操作未完成，点击继续处理')
  clearing.release()
  await app.see('操作成功')
  await app.dontSee('账号操作未完成，点击继续处理')
})

test('the list shows a new name and a deletion, even if it can\'t be loaded again', async () => {
  const app = await openPage(`${FOLDER}main?platform=6`, { as: founder })
  await app.tap(/橙子书摘/)
  await app.see('账号信息')
  // Just the loading of the list fails, while the changes work. The page must therefore apply the
  // new name and the deletion to the entries it already has.
  await app.answer(`POST ${PROMOTE}get_account_list`, { status: 500 })
  await app.type('请输入QQ昵称', '橙子读书')
  await app.tap('保存')
  await app.at(`${FOLDER}main`)
  await app.see('加载失败')
  await app.tap(/橙子读书/)
  await app.tap('删除')
  await app.tap('确定')
  await app.at(`${FOLDER}main`)
  await app.see('加载失败')
  await app.dontSee('橙子读书')
})

test('after a login that expired during a deletion, the user can finish the deletion', async () => {
  const app = await openPage(`${FOLDER}main?platform=4`, { as: founder })
  // The 401 interrupts the deletion halfway and leads to the log-in. The unfinished operation must
  // outlast that, so the list can offer it afterwards.
  await app.answer(`DELETE ${PROMOTE}clear_account`, { status: 401 })
  await app.tap(/橙子的便当盒/)
  await app.tap('删除')
  await app.tap('确定')
  await app.tap('账号密码登录')
  await app.answerAsUsual()
  await app.type('请输入用户名 或 手机号', founder.username)
  await app.type('请输入密码', founder.password)
  await app.tap('登录')
  await app.tap('同意')
  await app.tap('账号操作未完成，点击继续处理')
  await app.see('处理完成')
})

test('accounts of Douyin are added by an authorisation; without a homepage the user is asked for it', async () => {
  const app = await openPage(`${FOLDER}main`, { as: founder })
  await app.tap('添加新账号')
  await app.see('授权已完成，请选择账号查看并刷新信息')
  await app.tap(/周末野餐清单/)
  await app.see('信息待补，请通过抖音主页链接更新账号信息。')
  await app.tap('更新账号信息')
  await app.at('subpackages/packageForAccountList/douYin/update-link?siteId=70009')
})

test('a search continues until it has found the account, on any page of the list', async () => {
  const LIST = 'GET /zevo/v3/site_info/get_site_list'
  const app = await openPage(`${FOLDER}main`, { as: founder })
  await app.see('周末野餐清单')
  const account = (id: number, nick_name: string) => ({ info_base: { site_info_id: id, author_id: String(id), nick_name } })
  // The first page is filled with 20 other accounts and the match is number 21, so the search must
  // go on to page 2 to find it.
  await app.answer(LIST, request => ({ code: 1000, data: {
    total: 21,
    list: new URL(request.url).searchParams.get('page') === '1' ? Array.from({ length: 20 }, (_, index) => account(index + 1, `别的账号${index}`)) : [account(21, '山茶书摘')],
  } }))
  await app.type('搜索账号名称或账号ID', '山茶')
  await app.page.keyboard.press('Enter')
  await app.see('山茶书摘')
  await app.dontSee('别的账号')

  // The answer has both a formatted and an exact number of fans; the list shows 12.8w and not
  // 128345.
  await app.answer('POST /api/kuaishou_account/v1/account/list', { code: 0, http: 200, data: { list: [{ id: '7', kuaishou_nickname: '山茶直播', follower_count: '12.8w', follower_count_int: 128_345 }], total: 1 } })
  await app.tap(/^快手/)
  await app.see('粉丝数：12.8w')
})
