/*
 * Drives the task detail page as a user would, from reading a project to applying for promotion
 * and reporting works. Each test opens the page for one project id, taps and types through the
 * flow, then checks what is shown and often the recorded requests. `app.answer` replaces single
 * answers of the back end, so it has to be called before the step that sends the request.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder } from '../../../../sandbox/world/people'

const FOLDER = 'subpackages/packageForPromotion/'
const DETAIL = `${FOLDER}task-detail/main`
const API = '/api/monetize_traffic/v1/'

test('a project is read, its courses come at the second try, and its official tasks are opened', async () => {
  const app = await openPage(`${DETAIL}?id=501`, { as: founder })
  await app.see('¥ 8.8')
  await app.dontSee('会员首购')
  await app.tap('展开')
  await app.tap('会员首购')
  await app.see('详情')
  await app.tap('关闭')
  await app.dontSee('内部测试')
  await app.tap('素材库')
  await app.see('链接已复制')

  // The failure is set before the reload, so that the fresh page meets it when it asks for the
  // courses. `unrouteAll` then takes it away; otherwise the retry would fail again.
  await app.answer('POST /api/study_center/v1/course/list', { status: 500 })
  await app.page.reload()
  await app.tap('教程')
  await app.see('课程加载失败，点击重试')
  await app.page.unrouteAll()
  await app.tap('课程加载失败，点击重试')
  await app.see('限时特惠 ¥9.90')
  await app.dontSee('下架的课程')

  await app.tap(/官方任务台/)
  await app.at(`${FOLDER}official-task-link/main`)
  await app.see('https://talent.example/tasks')
  await app.tap('复制链接')
  await app.tap('打开浏览器')
  expect(await app.phone.calls('openExternal')).toHaveLength(1)
  await app.page.goBack()
  // Polled because nothing on the screen tells when the request goes out after the return.
  // Comparing the whole list also proves that it was sent just once.
  await expect.poll(() => app.requests(`POST ${API}fanqie/sync_official_records`).map(({ body }) => body)).toEqual([{ vqr_pids: ['501'] }])
})

test('who has no account of 番茄 binds one, and then applies for keywords until none is refused', async () => {
  const app = await openPage(`${DETAIL}?id=507`, { as: founder })
  let isBound = false
  // The answer is a function that reads `isBound` at each request, so flipping the variable
  // changes later answers without a new route.
  await app.answer(`GET ${API}fanqie/fq_check_registered`, () => ({ code: 0, http: 200, data: isBound ? { registered: true, binding_status: 4 } : { registered: false, binding_status: 1, phone: '13800000009' } }))
  await app.tap('申请推广')
  await app.tap('获取验证码')
  await app.type('验证码', '000000')
  await app.tap('下一步')
  await app.see('验证码错误')
  await app.type('验证码', '123456')
  await app.tap('下一步')
  await app.see('验证码发送至：13800000009')
  await app.tap('随机密码')
  await app.tap('获取验证码')
  await app.type('验证码', '123456')
  // Flipped before the tap, so that a check made right after the binding already finds the account
  // registered.
  isBound = true
  await app.tap('确定')

  await app.type('关键词1', '长风渡春')
  await app.tap('添加关键词')
  await app.type('关键词2', '热门好书')
  await app.tap('立即申请')
  await app.see('请输入bookID')
  // Nineteen digits exceed what a number holds exactly, so the id has to stay text up to the
  // request body below.
  await app.type('bookID', '1234567890123456789')
  await app.tap(/请选择发文类型/)
  await app.tap('解压视频')
  await app.tap('确定')
  await app.tap('立即申请')
  await app.see('关键词已被占用')
  // The accepted keyword has left the form, so the refused one moves up from the second row to the
  // first.
  expect(await app.page.getByLabel('关键词1').inputValue()).toBe('热门好书')
  await app.type('关键词1', '冷门好书')
  await app.tap('立即申请')
  await app.see('申请已提交')
  // The last request holds only the corrected keyword; the one accepted before must not be applied
  // for again.
  expect(app.requests(`POST ${API}fanqie/apply_keyword`).at(-1)!.body).toEqual({
    vqr_pid: 507,
    keyword_list: [{ book_id: '1234567890123456789', alias_post_type: 2, keywords: ['冷门好书'] }],
  })
  await app.tap('去查看')
  await app.see('冷门好书')
})

test('a code is applied for with an account, whose new picture is kept', async () => {
  const app = await openPage(`${DETAIL}?id=502`, { as: founder })
  await app.tap('申请推广')
  await app.tap('立即申请')
  await app.see('请选择账号')
  await app.tap(/推广方式/)
  await app.tap('直播')
  await app.tap('确定')
  await app.type('直播间链接', 'https://live.example/1')
  await app.tap(/请选择书单/)
  await app.tap(/古言精选1/)
  await app.tap('确定')
  await app.tap(/请选择账号/)
  await app.tap('账号信息不完善，请更新信息')
  await app.at('subpackages/packageForAccountList/douYin/update-link')
  // The account picker is expected to be still open after the return, as the next tap chooses an
  // account in it.
  await app.page.goBack()
  await app.tap(/橙子的厨房/)
  await app.tap('确定')
  await app.see('抖音UID：')
  await app.type('姓名', '山茶')
  // Switching tabs must not empty the form: the name isn't typed again before the application is
  // sent.
  await app.page.getByRole('tab', { name: '提交回填' }).tap()
  await app.see('创建时间：')
  await app.tap('申请推广')
  await app.choosePicture('上传图片')
  await app.page.getByAltText('已上传图片').waitFor()
  await app.tap('立即申请')
  await app.see('申请已提交')

  // The first recorded application is already the complete one, so the earlier tap without an
  // account sent nothing.
  const { body } = app.requests(`POST ${API}rentuibang/apply_promote`)[0]!
  expect(body).toMatchObject({ vqr_pid: 502, platform: 1, account: { account_name: '橙子的厨房' } })
  expect((body as { data_list: { bs: string }[] }).data_list.map(({ bs }) => bs)).toEqual(['name', 'mobile_number', 'way_live', 'live_url', 'snap', 'jianying_uid', 'douyin_uid', 'shudan_id'])
  // The uploaded picture is also written back to the account, apart from the application itself.
  expect(app.requests(`PUT ${API}promote/sync_account`).at(-1)!.body).toMatchObject({ snap: 'https://files.example/picture.png' })
})

test('a web platform asks for a Douyin account, and its refusal is read', async () => {
  const app = await openPage(`${DETAIL}?id=522`, { as: founder })
  await app.tap('申请推广')
  await app.tap('立即申请')
  await app.see('请选择抖音账号')
  await app.tap(/抖音账号/)
  await app.tap(/橙子的厨房/)
  await app.tap('确定')
  await app.choosePicture('上传图片')
  await app.page.getByAltText('已上传图片').waitFor()
  const IMPORT = `POST ${API}qingfengyun/import_qfy_web_keywords`
  // The request itself succeeds and the refusal sits in `data`, so `success` has to be read. The
  // row prefix is gone from the text shown.
  await app.answer(IMPORT, { code: 0, http: 200, data: { success: false, message: '第1条导入数据校验失败：账号已申请过' } })
  await app.tap('立即申请')
  await app.see('账号已申请过')
  expect(app.requests(IMPORT)[0]!.body).toMatchObject({ platform_id: 902, project_id: 522 })
})

test('a reminder of one voucher opens its form, once', async () => {
  const app = await openPage(`${DETAIL}?id=502&open_backfill=1&record_id=7002`, { as: founder })
  await app.at('subpackages/packageForPromotion/submit-backfill-anchor/main')
  await app.tap('返回')
  await app.tap('申请推广')
  await app.see('立即申请')
  await app.page.getByRole('tab', { name: '提交回填' }).tap()
  await app.see('创建时间：')
  await app.tap('待审核')
  await expect.poll(() => app.requests(`POST ${API}promote/get_apply_code_list`).at(-1)!.body).toMatchObject({ apply_status: 1 })
  // One request for the form's fields in the whole test: coming back and changing tabs didn't open
  // the form again.
  expect(app.requests(`POST ${API}rentuibang/get_tj_info_filed_from_rtb`)).toHaveLength(1)
})

// The notice holds back the list of vouchers until it is confirmed.
test('what has to be read comes before what a reminder opens', async () => {
  const app = await openPage(`${DETAIL}?id=505&open_backfill=1&apply_status=3`, { as: founder })
  await app.see('请先阅读')
  await app.dontSee('创建时间：')
  await app.tap('我已知晓')
  await app.see('创建时间：')
  // The very first list request carries the state from the address, so no unfiltered list is
  // loaded before it.
  expect(app.requests(`POST ${API}promote/get_apply_code_list`)[0]!.body).toMatchObject({ apply_status: 3, vqr_pid: '505' })
})
