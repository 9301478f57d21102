/*
 * Drives the pages for reporting works as a user would and compares the requests that result.
 * openForm takes the common path from a project's detail page to its form; tests that need another
 * route open their page themselves. The sandbox answers requests, app.answer replaces the answer
 * of one endpoint, and answerAsUsual takes such replacements back. Steps within a test build on
 * the same page state, so they can't be reordered freely.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder } from '../../../../../sandbox/world/people'

const FOLDER = 'subpackages/packageForPromotion/'
const DETAIL = `${FOLDER}task-detail/main`
const API = '/api/monetize_traffic/v1/'

async function openForm(projectId: number) {
  const app = await openPage(`${DETAIL}?id=${projectId}`, { as: founder })
  await app.tap('提交回填')
  await app.tap('生效中')
  // The anchors matter: without them the pattern would also match 提交回填, the button tapped two
  // steps earlier.
  await app.tap(/^(?:追加)?回填$/)
  return app
}

test('a work for a code is reported with the platform\'s questions, and the list is updated', async () => {
  const app = await openForm(502)
  await app.at(`${FOLDER}submit-backfill-anchor/main`)
  await app.type('推广视频链接', 'v.douyin.example/abc')
  await app.tap('提交')
  await app.see('请输入有效的链接')
  await app.see('请输入视频发布日期')
  // Shared text with a link inside is accepted, and the error disappears on typing, before another
  // submit.
  await app.type('推广视频链接', '看看 https://v.douyin.example/abc 复制打开')
  await app.dontSee('请输入有效的链接')
  await app.tap(/视频发布日期/)
  await app.tap('确定')
  await app.tap(/作品形式/)
  await app.tap('混剪')
  await app.tap('确定')
  // Confirming without a choice takes the option that is already selected, which the request below
  // shows to be 1 万以下.
  await app.tap(/播放量区间/)
  await app.tap('确定')
  await app.choosePicture('上传图片')
  await app.page.getByAltText('已上传图片').waitFor()

  const SEND = `POST ${API}rentuibang/submit_refill`
  // After a failed request nobody knows whether the report arrived, so the page says that the
  // result is unconfirmed. The form keeps its answers: the second submit succeeds without any
  // retyping.
  await app.answer(SEND, { status: 500 })
  await app.tap('提交')
  await app.see('回填结果待确认')
  await app.tap('知道了')
  await app.answerAsUsual()
  // Counted before the submit, so that exactly one more request proves that the list was loaded
  // again on return.
  const before = app.requests(`POST ${API}promote/get_apply_code_list`).length
  await app.tap('提交')
  await app.see('提交成功')
  await app.at(DETAIL)
  await expect.poll(() => app.requests(`POST ${API}promote/get_apply_code_list`).length).toBe(before + 1)
  const { body } = app.requests(SEND).at(-1)!
  expect(body).toMatchObject({ vqr_pid: '502', qr_code: 'TG100237' })
  // The date depends on the day of the run, so for id 2 the comparison puts true in place of the
  // value. The other rows are compared exactly.
  expect((body as { data_list: { id: number, value: string }[] }).data_list.slice(0, 4).map(({ id, value }) => [id, id === 2 || value])).toEqual([
    [1, '看看 https://v.douyin.example/abc 复制打开'],
    [2, true],
    [42, '混剪'],
    [5, '1 万以下'],
  ])
})

test('works for a keyword are found by their links, or described', async () => {
  const app = await openForm(503)
  const copy = (text: string) => app.page.evaluate(text => navigator.clipboard.writeText(text), text)
  // The paste button reads the real clipboard, so the browser has to allow it before the first
  // copy.
  await app.page.context().grantPermissions(['clipboard-read', 'clipboard-write'])
  await copy('https://v.douyin.example/review')
  await app.tap('粘贴并识别')
  await app.see('视频未过审,请稍后再试')
  await app.tap('提交')
  await app.see('请至少填写一个有效的作品')
  await copy('复制打开 https://v.douyin.example/abc')
  await app.tap('粘贴并识别')
  await app.see('橙子的厨房')
  await app.tap('提交')
  await app.page.getByRole('alert').getByText('请选择素材类型').waitFor()
  await app.type('作品链接', 'https://v.douyin.example/abc')
  await app.see('橙子的厨房')
  // Changing the link discards the work that was found for the old one. With an empty clipboard
  // the button then looks up the typed link, as the request body below confirms.
  await app.type('作品链接', 'https://v.douyin.example/other')
  await app.dontSee('橙子的厨房')
  await copy('')
  await app.tap('粘贴并识别')
  await app.see('橙子的厨房')
  await expect.poll(() => app.requests(`POST ${API}promote/get_smart_refill_info`).at(-1)!.body).toEqual({ refill_link: 'https://v.douyin.example/other' })

  await app.tap('手动回填')
  await app.type('作品链接', 'https://www.xiaohongshu.example/1')
  // Accounts belong to a platform, so the account picker refuses to open until one is chosen.
  await app.tap(/平台账号/)
  await app.see('请先选择推广平台')
  await app.tap(/推广平台/)
  await app.tap('小红书')
  await app.tap('确定')
  await app.tap(/平台账号/)
  await app.tap(/橙子的便当盒/)
  await app.tap('确定')
  await app.tap(/视频发布时间/)
  await app.tap('确定')
  await app.tap(/素材类型/)
  await app.tap('混剪')
  await app.tap('确定')
  await app.tap('添加')
  // A second work with nothing but a link is incomplete and blocks the whole submit, even though
  // the first one is in order.
  await app.page.getByLabel('作品链接').last().fill('https://www.xiaohongshu.example/2')
  await app.tap('提交')
  await app.see('请检查并完善相关信息')
  await app.page.getByLabel('作品链接').last().fill('')
  // A chosen kind alone, which can't be unchosen, is not a work.
  await app.page.getByRole('button', { name: /素材类型/ }).last().tap()
  await app.tap('混剪')
  await app.tap('确定')
  // The described works are now in order, but the work found by its link still lacks its kind.
  // Submitting therefore switches back to that part of the form, which the test recognizes by its
  // hint.
  await app.tap('提交')
  await app.see('智能回填目前只支持抖音视频链接')
  await app.tap(/素材类型/)
  await app.tap('混剪')
  await app.tap('确定')
  await app.tap('手动回填')
  await app.tap('提交')
  await app.see('提交成功')
  await app.at(DETAIL)
  // toMatchObject compares the length of arrays, so this proves that there was a single request
  // with exactly two works: the found one first, then the described one, and nothing for the
  // emptied row.
  await expect.poll(() => app.requests(`POST ${API}qimao/submit_refill`).map(({ body }) => body)).toMatchObject([{
    vqr_pid: '503',
    work_list: [{
      refill_link: 'https://v.douyin.example/other',
      account: { account_name: '橙子的厨房' },
      material_type_id: 3,
    }, { refill_link: 'https://www.xiaohongshu.example/1', platform: { platform_id: 4, platform_name: '小红书' }, account: { account_name: '橙子的便当盒', follower_count: expect.any(Number) }, material_type_id: 3 }],
  }])
})

test('番茄 takes nothing once another account is bound', async () => {
  const app = await openForm(501)
  // The account is registered and its binding is active, but the version differs from the one in
  // the record. That alone has to stop the report, and the last check makes sure that nothing was
  // sent.
  await app.answer(`GET ${API}fanqie/fq_check_registered`, { code: 0, http: 200, data: { registered: true, binding_status: 4, binding_version: '9' } })
  await app.page.context().grantPermissions(['clipboard-read', 'clipboard-write'])
  await app.page.evaluate(() => navigator.clipboard.writeText('https://v.douyin.example/nobody'))
  await app.tap('粘贴并识别')
  await app.tap(/素材类型/)
  await app.tap('确定')
  await app.tap('提交')
  await app.see('番茄账号绑定已变更，该记录无法继续回填或更新状态')
  expect(app.requests(`POST ${API}fanqie/submit_fanqie_refill`)).toEqual([])
})

test('a web platform asks for works of an account, whose id it knows', async () => {
  const CONFIG = `POST ${API}qingfengyun/get_qfy_web_platform_config`
  const app = await openPage(`${DETAIL}?id=522`, { as: founder })
  await app.tap('提交回填')
  await app.see('橙子的厨房（chengzi88）')
  await app.answer(CONFIG, { status: 500 })
  await app.tap(/^(?:追加)?回填$/)
  await app.see('加载失败')
  // Without the configuration the page can't know which questions to ask, so submitting is refused
  // until a retry has loaded it.
  await app.tap('提交')
  await app.see('平台配置获取失败，请刷新后重试')
  await app.answerAsUsual()
  await app.tap('重试')
  await app.tap('提交')
  await app.see('请输入作品类型')
  await app.type('作品链接', 'https://v.douyin.example/1')
  await app.tap(/作品类型/)
  await app.tap('视频')
  await app.tap('确定')
  await app.tap('提交')
  await app.see('提交成功')
  // Nobody typed douyin_uid or keyword_record_id; both come from the voucher that the form was
  // opened for.
  await expect.poll(() => app.requests(`POST ${API}qingfengyun/import_qfy_web_backfills`).map(({ body }) => body)).toMatchObject([{
    platform_id: 902,
    items: [{ fields: { douyin_uid: '998877', keyword_record_id: 'kr-902', workUrl: 'https://v.douyin.example/1', workType: '视频' } }],
  }])
})

test('after an application without an account, the picture of the homepage goes only to the platform', async () => {
  const app = await openPage(`${FOLDER}promotion-manage/main`, { as: founder })
  // The picture is made the only question, so that nothing else has to be filled in.
  await app.answer(`POST ${API}rentuibang/get_tj_info_filed_from_rtb`, { code: 0, http: 200, data: { list: [{ id: 6, name: '主页截图', bs: 'snap', type: '2', is_required: 1, select_arr: '', children: '' }] } })
  // Changing just the hash keeps the running app and its replaced answer. Platform and accountId
  // are empty, so there is no account whose stored picture could be used.
  await app.page.evaluate(address => location.hash = address, `#/${FOLDER}submit-backfill-anchor/main?id=508&rtbId=47&pCode=TG1&platform=&accountId=`)
  await app.choosePicture('上传图片')
  await app.page.getByAltText('已上传图片').waitFor()
  await app.tap('提交')
  await app.see('提交成功')
  await expect.poll(() => app.requests(`POST ${API}rentuibang/submit_refill`)[0]!.body).toMatchObject({ qr_code: 'TG1', data_list: [{ id: 6, value: 'https://files.example/picture.png' }] })
})
