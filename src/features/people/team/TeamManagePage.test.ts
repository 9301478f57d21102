/*
 * Drives the team page in a browser: members, groups and invitations. The tests act through the
 * sheets, then compare what the page shows with the requests it sent. `app.answer` replaces the
 * answers of one endpoint until `answerAsUsual`, and `app.hold` delays them until `release`, which
 * makes failures and races repeatable. The helpers look only at the dialog in front, so they also
 * work when a question lies over a sheet.
 */
import type { Locator } from 'playwright-core'
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder, staffWithoutCommission } from '../../../../sandbox/world/people'

const PAGE = 'subpackages/packageForWorkBox/team-manage-page/main'
const MEMBERS = 'POST /api/user/v2/user/user_management_list'
const UPDATE = 'POST /api/user/v2/user/update'
const CREATE = 'POST /api/user/v2/group/create'

const open = () => openPage(PAGE, { as: founder })
type App = Awaited<ReturnType<typeof open>>

/** The sheet in front: the page behind it has similar fields and names. */
const sheet = (app: App) => app.page.getByRole('dialog').last()
const confirm = (app: App) => sheet(app).getByRole('button', { name: '确认' })
const choose = (app: App, name: RegExp) => sheet(app).getByRole('radio', { name }).tap()
/**
 * Both clicks happen in one call inside the page, so there is no round trip between them in which
 * a test would have to wait for the button.
 */
const tapTwice = (button: Locator) => button.evaluate((element: HTMLElement) => { element.click(); element.click() })
/** Opens all closed groups of the sheet, level by level. */
async function unfold(app: App) {
  // A locator is evaluated anew at each use. Opened groups no longer match, newly shown closed
  // ones do, and the loop ends when none is left.
  const closed = sheet(app).getByRole('button', { name: '展开' })
  while (await closed.count())
    await closed.first().tap()
}

test('a founder finds one of thousands of members and changes their group and role', async () => {
  const app = await open()
  await app.see('机构负责人：橙子优选')
  await app.type('请输入员工昵称', staffWithoutCommission.nickname)
  // Waits until the search has taken effect; before that the first edit button could belong to
  // someone else.
  await app.dontSee('小鹿日常')
  await app.see('短视频组 > 剪辑小组')
  await app.tap(/^编辑/)
  await app.tap(/分组 剪辑小组/)
  await unfold(app)
  await choose(app, /包子馒头/)
  await app.tap(/角色 员工/)
  await choose(app, /运营组长/)
  await confirm(app).tap()
  await app.see('更新成功')
  await app.see('短视频组 > 美食账号小组 > 家常菜 > 快手早餐 > 包子馒头')
  // Asks the back end for the member's own profile, which proves that the change was stored and
  // not merely shown.
  const profile = await app.page.evaluate(async id => (await fetch('/zevo/api/common/my_info', { headers: { authorization: `bearer demo-${id}-x` } })).json() as Promise<unknown>, staffWithoutCommission.id)
  expect(profile).toMatchObject({ data: { role_name: '运营组长', department_name: '包子馒头', permissions: [2, 3] } })
})

test('a member who was moved shows the new group also when the list can\'t be loaded again', async () => {
  const app = await open()
  await app.type('请输入员工昵称', staffWithoutCommission.nickname)
  await app.dontSee('小鹿日常')
  await app.tap(/^编辑/)
  await app.tap(/分组 剪辑小组/)
  await unfold(app)
  await choose(app, /包子馒头/)
  // Set only now, so that the first list loads normally and just the loading after the save fails.
  await app.answer(MEMBERS, { status: 500 })
  await confirm(app).tap()
  await app.see('短视频组 > 美食账号小组 > 家常菜 > 快手早餐 > 包子馒头')
})

test('users can\'t edit the founder or themselves', async () => {
  const app = await openPage(PAGE, { as: { id: 1002 } })
  await app.see('阿布带好货')
  const editable = (name: string) => app.page.getByRole('article').filter({ hasText: name }).getByRole('button', { name: '编辑' }).count()
  // The founder and the user themselves have no edit button; the third member shows that this user
  // can edit others.
  expect([await editable('橙子优选'), await editable('阿布带好货'), await editable('小鹿日常')]).toEqual([0, 0, 1])
})

test('a failed save shows its reason and keeps the sheet with the typed text', async () => {
  const app = await open()
  const nickname = sheet(app).getByPlaceholder('请输入员工昵称')
  await app.tap(/^编辑/)
  await nickname.fill('')
  await confirm(app).tap()
  await app.see(/^请输入昵称$/)
  // An empty name is refused before a request is made.
  expect(app.requests(UPDATE)).toEqual([])
  // One character more than the 20 that are allowed.
  await nickname.fill('好'.repeat(21))
  await confirm(app).tap()
  await app.see('更新失败：员工昵称应为1至20个字')
  // An answer without a message leaves only the general text, with no colon or reason after it.
  await app.answer(UPDATE, { code: 9, http: 200 })
  await nickname.fill('新名字')
  await confirm(app).tap()
  await app.see(/^更新失败$/)
  await app.tap(/分组 短视频组/)
  await app.phone.fire('backKey') // one step, not the whole sheet
  expect(await nickname.inputValue()).toBe('新名字')

  await app.tap('取消')
  await app.tap(/^编辑/)
  // Cancelling discards the typed name: the reopened sheet shows the stored one. It is polled
  // because the field may fill later than the sheet opens.
  await expect.poll(() => nickname.inputValue()).toBe('阿布带好货')
})

test('a deleted member leaves the list', async () => {
  const app = await open()
  await app.tap(/^编辑/)
  await app.tap('删除')
  await app.see('删除后该员工将无法登录当前公司系统')
  await confirm(app).tap()
  await app.see('删除成功')
  await app.dontSee('阿布带好货')
})

const gone = (message: string) => ({ code: 404, http: 400, message })

test('a member who was deleted elsewhere leaves the list, and their sheet closes', async () => {
  const app = await open()
  await app.tap(/^编辑 /)
  await app.see('编辑员工')
  await app.answer(UPDATE, gone('员工不存在'))
  await app.answer('GET /api/user/v2/user/get_info', gone('员工不存在'))
  // The list that is loaded after the failed save no longer has the member.
  await app.answer(MEMBERS, { code: 0, http: 200, data: { list: [{ id: 7, nickname: '剩下的人' }] } })
  await confirm(app).tap()
  await app.see('更新失败：员工不存在')
  await app.dontSee('编辑员工')
  await app.see('剩下的人')
  await app.dontSee('阿布带好货')
  // A member who was deleted meanwhile can't be opened either.
  await app.answer(MEMBERS, { code: 0, http: 200, data: { list: [] } })
  await app.tap(/^编辑 /)
  await app.see('员工不存在')
  await app.dontSee('剩下的人')
})

test('a group that was deleted elsewhere leaves the tree, and its sheet closes; a failed load of groups shows its reason', async () => {
  const app = await open()
  await app.tap('分组管理')
  await app.page.getByText(/^直播组/).locator('..').getByRole('button', { name: '编辑' }).tap()
  await app.see('编辑分组')
  await app.answer('POST /api/user/v2/group/update', gone('分组不存在'))
  await app.answer('GET /api/user/v2/group/list_tree_group', { code: 0, http: 200, data: { list: [{ id: 1, name: '别的组' }] } })
  await confirm(app).tap()
  await app.see('操作失败：分组不存在')
  await app.dontSee('编辑分组')
  await app.see(/^别的组/)
  // Going to the members and back loads the groups again, this time with a refusal.
  await app.answer('GET /api/user/v2/group/list_tree_group', gone('您无此权限'))
  await app.tap('成员管理')
  await app.tap('分组管理')
  await app.see('获取分组失败：您无此权限')
})

test('the list loads page by page, filtered by group and name, and a failed page can be loaded again', async () => {
  const app = await open()
  await app.see('一颗小番茄')
  const toBottom = () => app.page.locator('.page-body').evaluate(body => body.scrollTo(0, body.scrollHeight))
  const pages = () => app.requests(MEMBERS).map(({ body }) => (body as { page: number }).page)
  // The answer is worked out per request, so changing this flag is enough to bring the network
  // back.
  let isOffline = true
  await app.answer(MEMBERS, () => isOffline ? 'fail' : { code: 0, http: 200, data: { list: [{ id: 7, nickname: '第十一位' }], total: 11 } })
  await toBottom()
  await app.see('获取用户列表失败')
  isOffline = false
  await app.tap('重试')
  await app.see('第十一位')
  // The failed page 2 is asked for again; page 1 isn't loaded twice and page 3 isn't skipped to.
  expect(pages()).toEqual([1, 2, 2])

  await app.answerAsUsual()
  await app.tap('分组筛选')
  await choose(app, /直播组/)
  await app.see('南枝直播')
  await app.dontSee('一颗小番茄')
  await app.tap('清除筛选')
  await app.see('一颗小番茄')
  // The first three requests are those compared above. Setting or clearing the filter starts again
  // at page 1, and a cleared one sends null.
  await expect.poll(() => app.requests(MEMBERS).slice(3).map(({ body }) => body)).toMatchObject([{ page: 1, group_id: 12 }, { page: 1, group_id: null }])
})

test('a new group needs a parent above the fifth level and a free name, and two taps add only one', async () => {
  const app = await open()
  await app.tap('分组管理')
  await app.tap('新增分组')
  const name = sheet(app).getByPlaceholder('请输入分组名称')
  await name.fill('剪辑小组')
  await app.see('该分组已存在')
  await name.fill('')
  // Sixteen characters typed one by one, as `fill` would set the value without regard to a maximum
  // length. The last one is dropped, which gives 15/15.
  await name.pressSequentially('一二三四五六七八九十一二三四五六')
  await app.see('15/15')
  await name.fill('夜宵')
  await app.dontSee('该分组已存在')
  await confirm(app).tap()
  await app.see('请选择分组')
  await app.tap(/所属分组/)
  await unfold(app)
  // This group is itself on the fifth level, so a child would be on a sixth.
  await choose(app, /包子馒头/)
  await app.see('分组结构最大为5层，请选中其他层级分组')
  await choose(app, /直播组/)
  await app.tap(/设置上级/)
  await app.type('搜索员工昵称', '禾木')
  await choose(app, /禾木爱下厨/)
  await tapTwice(confirm(app))
  await app.see('操作成功')
  await app.see('夜宵（0）')
  // The two taps made a single request.
  await expect.poll(() => app.requests(CREATE).map(({ body }) => body)).toEqual([{ id: null, name: '夜宵', group_user_id: 1012, parent_id: 12 }])
})

test('a group is found by name on any level, renamed, and deleted only when it is empty', async () => {
  const app = await open()
  await app.tap('分组管理')
  await app.type('请输入分组名称', '早餐')
  await app.see(/^快手早餐/)
  await app.dontSee(/^直播组/)
  // While the second search is held, the first one's result must already be gone.
  const others = app.hold('GET /api/user/v2/group/list_tree_group')
  await app.type('请输入分组名称', '直播')
  await app.dontSee(/^快手早餐/)
  others.release()
  await app.see(/^直播组/)
  await app.type('请输入分组名称', '早餐')
  await app.see(/^快手早餐/)
  await app.page.getByText('快手早餐').locator('..').getByRole('button', { name: '编辑' }).tap()
  await app.tap('删除')
  await confirm(app).tap()
  await app.see('请先删除该分组的下级分组')
  // The question is the last dialog, so this cancels only the deletion; the sheet below stays open
  // for the renaming.
  await sheet(app).getByRole('button', { name: '取消' }).tap()
  await app.dontSee('确定要删除该分组吗')
  await sheet(app).getByPlaceholder('请输入分组名称').fill('早餐铺')
  await confirm(app).tap()
  await app.see('操作成功')
  await app.see(/^早餐铺/)
})

test('a group is saved as it was confirmed, and its sheet stays open until then', async () => {
  const app = await open()
  await app.tap('分组管理')
  await app.type('请输入分组名称', '直播组')
  await app.page.getByText(/^直播组/).locator('..').getByRole('button', { name: '编辑' }).tap()
  const name = sheet(app).getByPlaceholder('请输入分组名称')
  await name.fill('带货直播组')
  // The save waits for this check of the name, which gives the test time to disturb it.
  const check = app.hold('GET /api/user/v2/group/check_name')
  await confirm(app).tap()
  await app.phone.fire('backKey')
  expect(await sheet(app).getByRole('button', { name: '取消' }).isDisabled()).toBe(true)
  // Typed after the confirmation, so it must not reach the request.
  await name.fill('直')
  check.release()
  await app.see('操作成功')
  expect(app.requests('POST /api/user/v2/group/update').map(({ body }) => body)).toMatchObject([{ name: '带货直播组' }])
})

test('an invitation is sent as a card or saved as a poster', async () => {
  const app = await open()
  const codes = 'GET /zevo/api/v1/user/get_invite_code'
  await app.see('橙子优选')
  // An invitation can be confirmed only after the roles have loaded.
  const roles = 'GET /api/user/v2/role/list_role_filter'
  await app.answer(roles, 'fail')
  // The failing answer is held across the reload: the button is disabled while the roles load and
  // usable again once that has failed.
  const slow = await app.hold(roles)
  await app.page.reload()
  await app.tap('批量邀请')
  expect(await confirm(app).isDisabled()).toBe(true)
  slow.release()
  await app.see('获取角色失败')
  await app.answerAsUsual()
  await confirm(app).tap()
  await app.see(/^运营专员$/)
  // After the failed load this tap brings up the role but doesn't ask for a code yet.
  expect(app.requests(codes)).toEqual([])
  await app.answer(codes, { code: 5602, msg: '请选择分组' })
  await confirm(app).tap()
  await app.see('邀请链接生成失败：请选择分组')
  // A successful answer without a code counts as a failure too.
  await app.answer(codes, { code: 1000, data: {} })
  await confirm(app).tap()
  await app.see('邀请链接生成失败，请稍后重试')
  await app.answerAsUsual()
  await tapTwice(confirm(app))
  await app.see('提示：邀请码3天内有效')
  // Three requests: the refused one, the empty one, and one for the two quick taps.
  await expect.poll(() => app.requests(codes).map(({ query }) => query)).toEqual(Array.from({ length: 3 }, () => ({ group_id: '11', role_id: '3' })))

  const card = { title: '【橙子优选】团队邀请你加入', path: expect.stringMatching(/^subpackages\/packageForInvite\/invite-join-team\/main\?inviteCode=T601\w+$/) as string }
  await app.tap('转发邀请链接')
  await expect.poll(() => app.phone.calls('shareCard')).toMatchObject([{ args: [card] }])
  // Sharing through the phone's own menu gives the same card as the button.
  expect(await app.phone.fire('share')).toMatchObject(card)

  await app.tap('下载邀请码')
  await app.see('保存成功')
  await expect.poll(() => app.requests('POST /api/v1/screenshot')[0]!.body).toMatchObject({
    url: expect.stringMatching(/\/invitedTeamShare\?field=inviteCode=T601\w+&url=subpackages\/packageForInvite\/invite-join-team\/main$/) as string,
  })
  await expect.poll(() => app.phone.calls('saveToAlbum')).toHaveLength(1)
  // Neither an error status nor a message in place of the picture may end up in the album.
  for (const reply of [{ status: 500 }, { message: 'too busy' }]) {
    await app.answer('GET /poster/*', reply)
    await app.tap('下载邀请码')
    await app.see('下载失败')
  }
  // Still the one picture from the successful download.
  expect(await app.phone.calls('saveToAlbum')).toHaveLength(1)
})

test('a guest who declines the login reads that the members need one, not that something failed', async () => {
  const app = await openPage(PAGE)
  // Guests are sent to the login first; going back from it returns them to the page without a
  // login.
  await app.at('subpackages/packageForUser/login-home/main')
  await app.tap('返回')
  await app.see('登录后可查看')
  await app.dontSee('加载失败')
})
