/*
 * Drives the pages for composing clips in the browser against the sandbox, from choosing videos
 * and settings to the finished clip. The tests tap through the pages as a user does, then check
 * the texts shown, the requests sent and the calls made to the phone. Where a failure is needed,
 * one answer is replaced and later released with unrouteAll, so the same step can be seen to
 * succeed afterwards.
 */
import { Buffer } from 'node:buffer'
import { readFile } from 'node:fs/promises'
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder } from '../../../../sandbox/world/people'

const AREA = 'subpackages/packageForLiveSlice/one-key-compose'
const SUBMIT = 'POST /api/slice/v1/compose_job/submit'

test('clips are made of chosen videos, paid for, and found in the history', async () => {
  const app = await openPage(`${AREA}/create/main`, { as: founder })
  const video = (name: string) => app.page.getByRole('checkbox', { name })
  await app.tap('生成')
  await app.see('请先添加视频素材')

  await app.tap(/^添加素材/)
  await video('试吃环节-近景').tap()
  await app.tap('添加 1 个素材')
  await app.at(`${AREA}/create/main`)
  await app.tap('生成')
  await app.see('素材总时长不能少于 30 秒')

  await app.tap('添加素材')
  // The library learns the earlier choice from the page that opened it, which may take a moment,
  // hence the poll.
  await expect.poll(() => video('试吃环节-近景').getAttribute('aria-checked')).toBe('true')
  await video('工厂实拍').tap()
  // The refused video isn't added, which is why the button below counts 2 and not 3.
  await app.see('所选素材总时长不能超过 10 分钟')
  await video('连衣裙上身展示').tap()
  await app.tap('添加 2 个素材')
  // 69 seconds of at most 600, written as minutes and seconds.
  await app.see('总时长：1:09 / 10:00')
  await app.tap(/^成片倍速/)
  await app.tap('1.2x')
  await app.tap('增加')
  // Two clips with one free: the other costs 100 points.
  await app.see('免费额度 1 条 · 积分 100')

  // The message is empty, so the dialog has to come from the code alone.
  await app.answer(SUBMIT, { code: 'points_insufficient', http: 400, message: '' })
  await app.tap('生成')
  await app.see('积分不足，请先充值')
  await app.tap('取消')
  await app.page.unrouteAll()
  await app.tap('生成')
  await app.tap('前往历史记录')
  // Index 1 is the second attempt, as the refused one was recorded first. The speed goes out in
  // percent, 1.2x as 120.
  expect(app.requests(SUBMIT)[1]!.body).toMatchObject({ variant_count: 2, render_config: { speed_percent: 120 } })

  await app.at(`${AREA}/history/main`)
  await app.see('智能成片_54')
  await app.see(/ 2条 · 成功1 \/ 失败0/)
  await app.tap('返回')
  await app.at(`${AREA}/main`)
  await app.tap('开始 AI 成片')
  // The speed of the last job is offered again for the next one.
  await app.see(/^1.2x/)
})

test('the settings of a job go to their pages and come back', async () => {
  const app = await openPage(`${AREA}/create/main`, { as: founder })
  await app.tap(/^自动字幕/)
  await app.tap('开启字幕')
  await app.tap('选择字体颜色')
  // Five digits are refused; three are accepted further down and doubled to six, abc becoming
  // #AABBCC.
  await app.type('HEX 色值', '#12345')
  await app.tap('确定')
  await app.see('请输入正确的 HEX 色值')
  await app.type('HEX 色值', 'abc')
  await app.tap('确定')
  // Waits for the colour dialog to go, so that the next 确定 is the one of the subtitle page.
  await app.dontSee('清空')
  await app.tap('增大字体')
  await app.tap('确定')

  await app.tap(/^背景音乐/)
  await app.tap('轻快')
  await app.tap(/^轻快 2/)
  await app.tap('试听')
  await app.see('停止')
  await app.tap('确定')
  // Opened again and left at once, it keeps the music though the library has not answered yet.
  const library = await app.hold('GET /api/slice/v1/music/list')
  await app.tap(/^背景音乐/)
  await app.tap('确定')
  library.release()
  await app.at(`${AREA}/create/main`)

  await app.tap(/^默认模板/)
  await app.tap(/^我的口播模板/)
  await app.tap('编辑')
  await app.type('模板名称', ' ')
  await app.tap('保存')
  await app.see('请填写模板名称')
  await app.type('模板名称', '新口播')
  await app.tap('保存')
  await app.see('保存成功')
  await app.tap('返回')
  await app.see(/^新口播/)

  await app.tap(/^添加素材/)
  await app.page.getByRole('checkbox').first().tap()
  await app.tap('添加 1 个素材')
  await app.tap('生成')
  await app.see('任务已提交')
  // The size is 45 because one tap adds 2 to the default of 43. In the switches 1 means on and 2
  // off. The template is sent as its prompt, so its new name doesn't show up here.
  expect(app.requests(SUBMIT)[0]!.body).toMatchObject({
    music_id: 200,
    render_config: { use_subtitle: 1, primary_color: '#AABBCC', font_size: 45, use_music: 1, template: '适合商品讲解、强调卖点、字幕节奏偏快。' },
  })
})

test('a video that could not be stored is uploaded again, renamed and thrown away', async () => {
  const app = await openPage(`${AREA}/material/main`, { as: founder })
  const clip = await readFile('sandbox/world/clip.webm')
  async function upload(name: string, buffer = clip) {
    // The wait for the chooser has to start before the tap, or its event could be missed.
    const [chooser] = await Promise.all([app.page.waitForEvent('filechooser'), app.tap(/上传素材$/)])
    await chooser.setFiles({ name, mimeType: 'video/webm', buffer })
  }
  // Plain text under a video's name: it fails when the duration is read.
  await upload('notes.mp4', Buffer.from('no video'))
  await app.see('无法读取视频时长')
  await app.answer('POST /api/user/v1/ali_cloud/upload_file', { status: 502 })
  await upload('walk.MOV')
  await app.see('视频上传失败，请稍后重试')
  await app.page.unrouteAll()
  // Uploads the same file again without another chooser.
  await app.tap('继续上传')
  await app.see('已上传 1 个素材')
  await app.see('直播素材_901')
  await app.see('MOV · 0:04')

  await app.tap('编辑素材名称')
  // One character more than the 30 allowed.
  await app.type('请输入素材名称', '海'.repeat(31))
  await app.tap('确定')
  await app.see('素材名称最多 30 字')
  await app.type('请输入素材名称', '海边散步')
  await app.tap('确定')
  await app.type('搜索素材标题', '海边')
  await app.dontSee('试吃环节-近景')
  // A tap needs exactly one match, so the search has to have hidden the other videos and their
  // buttons first.
  await app.page.getByRole('button', { name: '删除' }).tap()
  await app.see('确认删除“海边散步”吗？')
  await app.tap('确定')
  // The search still applies; the list is empty although the library has other videos.
  await app.see('暂无素材')
})

test('a free clip is claimed once for each ad that was watched', async () => {
  const CLAIM = 'POST /api/slice/v1/free_quota/claim'
  const app = await openPage(`${AREA}/main`, { as: founder, phoneSetup: { adWatched: false } })
  await app.tap('立即领取')
  await app.see('广告未完整观看，暂未获得免费成片额度。')
  // Changes the phone's setup inside the open page, so the next ad counts as watched without a
  // reload.
  await app.page.evaluate(() => Object.assign(window.phoneSetup!, { adWatched: true }))
  await app.answer(CLAIM, 'fail')
  await app.tap('重新观看')
  await app.see('网络异常，免费额度领取未确认。')
  await app.tap('取消')
  await app.page.unrouteAll()
  await app.tap('立即领取')
  await app.see('领取成功，已获得1条免费额度')
  const [first, again] = app.requests(CLAIM).map(({ body }) => (body as { claim_id: string }).claim_id)
  expect(first).toMatch(/^compose-\d{13}-[a-z0-9]+$/)
  // The unconfirmed claim is repeated under its old id, so one watched ad can't be told apart as
  // two claims.
  expect(again).toBe(first)
})

test('a finished clip is watched and saved, a failed one says why', async () => {
  const app = await openPage(`${AREA}/history/main`, { as: founder })
  await app.tap(/^方便面试吃合集/)
  await app.see('可用镜头不足，请补充素材后重试')
  await app.see('额度已返回')
  await app.tap('查看')
  await app.tap('关闭成片预览')
  await app.tap('下载')
  await app.see('已保存到相册')
  // Matching against a list of one also checks that the clip was saved just once.
  expect(await app.phone.calls('saveToAlbum')).toMatchObject([{ args: [{ kind: 'video' }] }])
})

test('points are bought in the mini-program, and the guide helps beginners', async () => {
  // The query opens the recharge dialog with a package already chosen, which the pressed button
  // below confirms.
  const app = await openPage(`${AREA}/points/main?open_recharge=1&package_id=12`, { as: founder })
  await app.see('¥ 19.90')
  await expect.poll(() => app.page.getByRole('button', { name: /^1000 积分包/ }).getAttribute('aria-pressed')).toBe('true')
  await app.tap('确认支付')
  // Paying hands over to the mini-program, at the same page.
  await expect.poll(() => app.phone.calls('launchMiniProgram')).toMatchObject([{ args: [{ path: `${AREA}/points/main`, type: 0 }] }])
  await app.tap('关闭')
  await app.tap('查看')
  await app.see('+1000')
  await app.tap('返回')
  await app.tap('返回')

  await app.tap('新用户必读')
  await app.type('请输入您的问题', '怎么')
  await app.tap('免费额度怎么领取')
  await app.see('每天两条')
  await app.tap('返回')
  expect(await app.page.getByPlaceholder('请输入您的问题').inputValue()).toBe('')
  await app.see('快速上手')
})
