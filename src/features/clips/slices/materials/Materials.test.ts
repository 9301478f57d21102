/*
 * Drives the material page in a browser the way a user does: ticking, previewing and queueing
 * slices, sending one to the clip editor, and logging in again on the way. Each test opens `PAGE`,
 * replaces back-end answers where it needs its own, and judges by the texts on the screen and the
 * requests sent. A replaced list of slices is followed by a reload, since the page was already
 * opened with the usual one. Tasks from an earlier session are handed in through the storage.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { poolOf } from '../../../../../sandbox/world/live-streams'
import { founder } from '../../../../../sandbox/world/people'
import { boundStreamer } from '../../../../../sandbox/world/slices'

const PERIODS = 'GET /api/slice/v1/live_period/list'
const CHECK = 'POST /api/slice/v1/live_period/download_check'
const CLIP = 'POST /api/slice/v1/live_period/clip'
const QUERY = 'POST /api/slice/v1/live_period/batch_clip_task_query'
const PAGE = `subpackages/packageForLiveSlice/material-download/main?author_id=${boundStreamer.id}&product_id=${poolOf(boundStreamer)[2]!.id}`

/**
 * Slices start 100 seconds apart and last 61 seconds each; 512 KB show as 0.5M. Place 1 runs from
 * 1714564900 to 1714564961, the stretch that the clip test expects in its request.
 */
const period = (place: number, more: object = {}) =>
  ({ period_id: 70 + place, product_id: '9', product_title: '牛轧糖', video_url: `/images/${place}.png`, video_size: 512, time_start: 1_714_564_800 + place * 100, time_end: 1_714_564_861 + place * 100, period_duration: 61, ...more })
const live = { author_id: '1', nick_name: '厨房', live_id: 7, live_name: '囤货日', live_time: 1_714_564_800, live_status: 2, video_urls: [] }
const lives = (list: object[]) => ({ code: 0, http: 200, data: { list: [{ ...live, list }] } })

test('at most ten slices are ticked and queued; those on the list already are counted separately', async () => {
  // Has the address and `save_id` of the first slice, the pair by which the store recognises a
  // duplicate. It is paused by the user, not interrupted, so it doesn't start by itself and stays
  // on the list.
  const known = { id: 'known', name: '旧任务', url: period(0).video_url, save_id: '70', period_id: '70', state: '已暂停' }
  const app = await openPage(PAGE, { as: founder, storage: { 'live-slice-tasks': [known] } })
  await app.see('以下直播中均讲解过当前商品：')
  await app.answer(PERIODS, lives(Array.from({ length: 11 }, (_, place) => period(place))))
  await app.page.evaluate(() => location.reload())
  await app.see('直播中')
  // Two slices are shown until the list is unfolded; then there are eleven, one more than may be
  // ticked.
  expect(await app.page.getByText('讲解时长：1分1秒').count()).toBe(2)
  await app.tap('展开')
  expect(await app.page.getByText('讲解时长：1分1秒').count()).toBe(11)

  await app.tap('商品素材')
  await app.page.getByRole('button', { name: /^预览/ }).last().tap()
  await app.tap('下载（0.5M）')
  // The note doesn't cover the close button.
  await app.see(/已添加\s*1\s*项至下载管理/)
  await app.tap('关闭')
  await app.dontSee('自定义剪辑')

  await app.tap('下载素材（共0M）')
  await app.see('请选择需要下载的素材')
  const boxes = app.page.getByRole('checkbox')
  // The eleventh tap is refused, so ten slices stay ticked, and 10 × 0.5M make the 5M on the
  // button.
  for (let place = 0; place < 11; place++)
    await boxes.nth(place).tap()
  await app.see('最多选择10个素材')
  await app.see('已选择(10/10)')

  // A refused check queues nothing, and the ticks must survive it so that the user can simply try
  // again.
  await app.page.route('**/download_check', route => route.fulfill({ status: 400, json: { code: 9, message: '今日下载次数已用完' } }))
  await app.tap('下载素材（共5M）')
  await app.see('今日下载次数已用完')
  await app.see('已选择(10/10)')
  await app.answer(CHECK, { code: 0, http: 200, data: null })
  await app.tap('下载素材（共5M）')
  await app.see(/已添加\s*10\s*项至下载管理/)
  // The ten ticked slices include the one already on the list, so nine are new and one is skipped.
  await app.see(/其中\s*1\s*项已存在，不再重复添加/)
  await app.see('已选择(0/10)')
  // Slice 70 is sent too, although it is on the list: the store asks about the whole batch first
  // and sorts out duplicates afterwards. Earlier checks are recorded as well, hence the last
  // request.
  await expect.poll(() => app.requests(CHECK).at(-1)?.body).toEqual({ period_ids: Array.from({ length: 10 }, (_, place) => 70 + place) })
  await app.tap('前往查看')
  // The file is a picture, not a video.
  await app.see('网络错误，请重新下载')
  await app.see('20240501_牛轧糖')
})

test('a slice ticked while others are being queued keeps its tick', async () => {
  const app = await openPage(PAGE, { as: founder })
  await app.tap('商品素材')
  await app.page.getByRole('checkbox').nth(0).tap()
  // Holds back the answer to the check, so that the second slice is ticked while the first is
  // still being queued. Afterwards only the first tick may be gone, which leaves one.
  const check = app.hold(CHECK)
  await app.tap(/^下载素材/)
  await expect.poll(() => app.requests(CHECK)).toHaveLength(1)
  await app.page.getByRole('checkbox').nth(1).tap()
  check.release()
  await app.see('已选择(1/10)')
})

test('the clip editor receives its material, and the new cut replaces a failed one in the downloads', async () => {
  // The name is what `clipName` makes of place 1 at UTC+8: 1714564900 is 20:01:40, and 61 seconds
  // later it is 20:02:41. A new cut finds the failed one by this name.
  const failed = { id: 'old', name: '20240501_200140_200241', state: '剪辑失败', isClip: true }
  const app = await openPage(PAGE, { as: founder, storage: { 'live-slice-tasks': [failed] } })
  await app.answer(PERIODS, lives([period(1)]))
  await app.page.evaluate(() => location.reload())
  await app.tap(/^去剪辑/)
  await app.at('subpackages/packageForLiveSlice/material-editing/main')
  const editor = app.page.frameLocator('iframe')
  await editor.getByText('直播 7').waitFor()

  // An empty address means that the cut isn't finished, so the task goes on the list as 剪辑中 and
  // the polling begins.
  await app.answer(CLIP, { code: 0, http: 200, data: { task_id: 9, video_url: '' } })
  // The second click meets the name of the first, still being asked for or already on the list,
  // and gets only the note; that is why a single request is expected below.
  await editor.getByText('剪辑并下载').dblclick()
  await app.see('当前素材已经在下载啦～换点其他素材试试吧')
  await editor.getByText('查看下载').waitFor()
  await expect.poll(() => app.requests(CLIP)[0]?.body).toEqual({ live_id: 7, time_start: 1_714_564_900, time_end: 1_714_564_961 })
  await expect.poll(() => app.requests(CLIP)).toHaveLength(1)

  await editor.getByText('查看下载').click()
  await app.see('素材剪辑中')
  // The failed task was taken off the list when the back end accepted the new cut.
  await app.dontSee(/素材剪辑失败/)
  // The id comes from the answer to the cut: it is kept as the task's `period_id`, which the
  // polling sends.
  await expect.poll(() => app.requests(QUERY)[0]?.body).toEqual({ task_ids: [9] })
})

test('after an expired login the clip editor continues with the new one', async () => {
  const app = await openPage(PAGE, { as: founder, phoneSetup: { wechat: { code: 'wx1' } } })
  await app.answer(PERIODS, lives([period(1)]))
  await app.page.evaluate(() => location.reload())
  await app.tap(/^去剪辑/)
  const editor = app.page.frameLocator('iframe')
  await editor.getByText('直播 7').waitFor()
  await editor.locator('body').evaluate(() => {
    const told: string[] = []
    // Puts a recorder in place of the editor's own receiver, so that the test can read what the
    // app tells it after the new login.
    Object.assign(window, { told, getMsgFromApp: (action: string, data: string) => told.push(`${action} ${data}`) })
  })
  // With this request answered by 401, the return to the app leads to the login page.
  await app.answer('GET /api/douyin_author_cooperation/v1/rebate/commerce_rebate_config_info', { status: 401 })
  await app.phone.fire('miniProgramReturn', {})
  await app.at('subpackages/packageForUser/login-home/main')
  await app.answerAsUsual()
  await app.tap('快捷登录/注册')
  await app.tap('同意')
  await app.at('subpackages/packageForLiveSlice/material-editing/main')
  // Read only after logging in, so it is the new token that the editor must be told.
  const login = await app.page.evaluate(() => (JSON.parse(localStorage.getItem('UserLoginTools-Token')!) as { accessToken: string }).accessToken)
  const told = () => editor.locator('body').evaluate(() => (window as unknown as { told: string[] }).told.join())
  // The message must carry both the new token and live stream 7, so the editor keeps its material.
  // The id may arrive as a number or as text, hence the optional quote.
  await expect.poll(told).toMatch(new RegExp(`pageLoad .*${login}.*"live_id":"?7`))
})
