/*
 * Runs the download page in a real browser against a simulated back end and phone. Most tests put
 * unfinished tasks into localStorage under live-slice-tasks, let the page pick them up, and steer
 * the answers for the video, the report and the list of finished downloads. Success is judged by
 * what leaves the page: files handed to the album, reports sent, and the list that is asked for
 * again afterwards. Answers that the first load should already get need a reload, because openPage
 * has loaded the page by then.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { goods } from '../../../../../sandbox/world/goods'
import { founder } from '../../../../../sandbox/world/people'

const PAGE = 'subpackages/packageForLiveSlice/material-download-list/main'
const REPORT = 'POST /api/slice/v1/live_period/download_report'
const QUERY = 'POST /api/slice/v1/live_period/batch_clip_task_query'
const REPORTS = 'POST /api/slice/v1/live_period/download_report_list'

/**
 * 4 MiB, the size of the sandbox's videos; the page shows it as 4M, and the album has to receive
 * files of exactly this size.
 */
const SIZE = 4 * 1024 * 1024
const videos = goods.slice(0, 4).map(({ cover }) => cover.replace('.png', '-slice0.mp4'))
/**
 * The place ties a task together: task(1, …) has the id task1, the name 切片1号, the period p1 and
 * the address videos[1]. With isClip false, its report carries the period's id and type 1.
 */
const task = (place: number, state: string, more: object = {}) =>
  ({ id: `task${place}`, name: `切片${place}号`, url: videos[place], save_id: `s${place}`, period_id: `p${place}`, state, isClip: false, ...more })

test('downloads continue in order after a restart or a lost network, except those that the user has paused', async () => {
  const app = await openPage(PAGE, { as: founder })
  // The first part of the video arrives; the second is held back until the network returns.
  const VIDEO = `GET ${videos[1]}`
  // A request without a range header doesn't count as a first piece either.
  const isFirst = ({ headers }: { headers: Record<string, string> }) => !!headers.range?.startsWith('bytes=0-')
  // The promise below replaces this function as soon as it is created, so calling bringSecond
  // later does release the answer.
  let bringSecond = () => {}
  const second = new Promise<undefined>(resolve => bringSecond = () => resolve(undefined))
  await app.answer(VIDEO, request => (isFirst(request) ? undefined : second) as never)
  // Storing and reloading in one step makes the page start with these tasks. The running one and
  // the one marked isInterrupted should go on by themselves; the third was paused by the user and
  // should not.
  await app.page.evaluate((kept) => {
    localStorage.setItem('live-slice-tasks', kept)
    location.reload()
  }, JSON.stringify([task(1, '下载中'), task(2, '已暂停', { isInterrupted: true }), task(3, '已暂停')]))
  await app.see(/4M · .*B\/s/)
  // The interrupted task has to wait its turn while the first one is loading.
  await app.see('等待下载')
  // Asking for a later piece shows that the first has arrived. Going offline before that would
  // leave nothing to resume from.
  await expect.poll(() => app.requests(VIDEO).some(request => !isFirst(request))).toBe(true)
  const firstPieces = app.requests(VIDEO).filter(isFirst).length
  await app.page.context().setOffline(true)
  // Two downloads stopped by the lost network, plus the one that was paused already.
  await expect.poll(() => app.page.getByText('下载已暂停').count()).toBe(3)
  await app.page.context().setOffline(false)
  bringSecond()

  const albumSizes = async () => (await app.phone.calls('saveToAlbum')).map(({ args: [file] }) => (file as { size: number }).size)
  // Two files and not three: 切片3号 stays paused although the network is back.
  await expect.poll(albumSizes, { timeout: 15_000 }).toEqual([SIZE, SIZE])
  // Phones also send this event when they change to another network.
  await app.page.evaluate(() => dispatchEvent(new Event('online')))
  // Nothing visible happens if the event is rightly ignored, so there is no change to wait for,
  // just a moment in which a wrong start would show.
  await app.page.waitForTimeout(300)
  await app.see('下载已暂停')
  await app.tap('开始 切片3号')
  await expect.poll(albumSizes, { timeout: 15_000 }).toEqual([SIZE, SIZE, SIZE])
  // The part that had arrived isn't downloaded again.
  expect(app.requests(VIDEO).filter(isFirst)).toHaveLength(firstPieces)
  await expect.poll(() => app.requests(REPORT).map(({ body }) => body)).toEqual([1, 2, 3].map(place => ({ live_period_id: `p${place}`, name: `切片${place}号`, type: 1 })))
  await app.dontSee('正在下载')
  expect(await app.page.evaluate(() => localStorage.getItem('live-slice-tasks'))).toBeNull()
  // The list of finished downloads was updated.
  await app.see('切片3号')
}, 60_000)

test('a saved download is listed as finished, even if its report takes long', async () => {
  const app = await openPage(PAGE, { as: founder, storage: { 'live-slice-tasks': [task(1, '已暂停')] } })
  await app.page.route(`**${videos[1]}`, route => route.fulfill({ contentType: 'video/mp4', body: 'x'.repeat(2000) }))
  // Holding back the report separates the moment the file is saved from the moment the back end
  // knows of it.
  const report = app.hold(REPORT)
  await app.tap('开始 切片1号')
  // The list was asked for too early.
  await expect.poll(() => app.requests(REPORTS).length).toBe(2)
  // The second list was fetched while the report was still open, so it can't contain the new
  // download. It has to appear after the release without a further tap.
  await app.dontSee('切片1号')
  report.release()
  await app.see('切片1号')
})

test('a new download is put above the finished ones with a single request, and the reader keeps their place', async () => {
  const app = await openPage(PAGE, { as: founder, storage: { 'live-slice-tasks': [task(1, '已暂停')] } })
  let count = 60
  // The cursor is used as an offset, and an empty one becomes 0. With a count of 60 the first page
  // starts at 旧的60号, the last record is 旧的1号, and an empty next_cursor ends the paging.
  await app.answer(REPORTS, ({ body }) => {
    const { cursor, page_size } = body as { cursor: string, page_size: number }
    const from = Number(cursor)
    const list = Array.from({ length: count }, (_, place) => ({ id: count - place, name: `旧的${count - place}号`, video_url: '', video_size: 1536 })).slice(from, from + page_size)
    return { code: 0, http: 200, data: { list, next_cursor: from + page_size < count ? String(from + page_size) : '', total: count } }
  })
  await app.page.reload()
  await app.see('旧的60号')
  const last = app.page.getByText('旧的1号')
  // Scrolling is part of the poll because reaching the bottom loads just the next page, which
  // moves the bottom further down.
  await expect.poll(async () => {
    await app.page.locator('.page-body').last().evaluate(body => body.scrollTo(0, body.scrollHeight))
    return last.count()
  }).toBe(1)
  await app.see('旧的1号')
  const place = async () => Math.round((await last.boundingBox())!.y)
  const asked = app.requests(REPORTS).length
  await app.page.route(`**${videos[1]}`, route => route.fulfill({ contentType: 'video/mp4', body: 'x'.repeat(2000) }))
  // Clicked from within the page, since Playwright's own click would scroll the button into view
  // and lose the reader's place.
  await app.page.getByRole('button', { name: '开始 切片1号' }).evaluate((button: HTMLElement) => button.click())
  // The section of running downloads takes up room above the list, so the position is measured
  // once it has gone.
  await app.page.getByText('正在下载').waitFor({ state: 'detached' })
  const before = await place()
  // The answer reads count on each request, so from here on the back end lists 旧的61号 at the top.
  count++
  await expect.poll(() => app.page.getByText('旧的61号').count()).toBe(1)
  expect(app.requests(REPORTS)).toHaveLength(asked + 1)
  // Less than 3 pixels of difference is allowed, which covers the rounding.
  expect(Math.abs(await place() - before)).toBeLessThan(3)
})

test('only a complete video in the album counts as saved', async () => {
  const app = await openPage(PAGE, {
    as: founder,
    phoneSetup: { permissions: { album: false } },
    storage: { 'live-slice-tasks': [task(0, '等待下载'), task(1, '等待下载'), task(2, '等待下载'), task(3, '剪辑失败', { url: '', clipObj: { live_id: '7', author_id: '1', product_id: '', live_time: 1, time_start: 2, time_end: 3 } })] },
  })
  await app.answer(`GET ${videos[0]}`, { status: 403 })
  // The login page of a public network.
  await app.page.route(`**${videos[1]}`, route => route.fulfill({ contentType: 'text/html', body: '<h1>请登录</h1>' }))
  await app.page.route(`**${videos[2]}`, route => route.fulfill({ contentType: 'video/mp4', body: 'x'.repeat(2000) }))
  // Three different causes end in the same message: a 403, a page of HTML instead of a video, and
  // an album that may not be written to. The failed cut has a message of its own.
  await expect.poll(() => app.page.getByText('网络错误，请重新下载').count()).toBe(3)
  await app.see('素材剪辑失败，请重新选择素材时间段')
  expect(app.requests(REPORT)).toEqual([])

  // With the permission for the album, it is saved without a second download.
  await app.page.evaluate(() => Object.assign(window, { phoneSetup: {} }))
  await app.tap('重试 切片2号')
  await expect.poll(() => app.requests(REPORT).length).toBe(1)
  // Requests with x-oss-process ask the storage service for a processed version, such as a still
  // picture, so they don't count as downloads of the video.
  await expect.poll(() => app.requests(`GET ${videos[2]}`).filter(({ query }) => !('x-oss-process' in query))).toHaveLength(1)

  await app.tap('全部暂停')
  await app.tap('全部删除')
  await app.see('删除后任务不可恢复')
  await app.tap('确定')
  await app.dontSee('正在下载')
})

test('a full phone is reported, and the video is saved once there is room', async () => {
  const app = await openPage(PAGE, { as: founder, storage: { 'live-slice-tasks': [task(1, '已暂停')] } })
  const devtools = await app.page.context().newCDPSession(app.page)
  const { origin } = new URL(app.page.url())
  // 1000 bytes are far less than the video's 4 MiB, so storing it has to fail. This command needs
  // a Chromium browser.
  await devtools.send('Storage.overrideQuotaForOrigin', { origin, quotaSize: 1000 })
  await app.tap('开始 切片1号')
  await app.see('存储空间不足，请清理后重试')
  // Without quotaSize the override is lifted.
  await devtools.send('Storage.overrideQuotaForOrigin', { origin })
  await app.tap('重试 切片1号')
  await expect.poll(() => app.phone.calls('saveToAlbum')).toHaveLength(1)
})

test('a cut that is ready is downloaded; records are deleted once the back end has done so', async () => {
  const clipObj = { live_id: '7', author_id: '1', product_id: '', live_time: 1, time_start: 2, time_end: 3 }
  const app = await openPage(PAGE, { as: founder, storage: { 'live-slice-tasks': [task(1, '剪辑中', { id: 'cut1', url: '', isClip: true, clipObj })] } })
  await app.see('素材剪辑中')
  await app.page.route(`**${videos[1]}`, route => route.fulfill({ contentType: 'video/mp4', body: 'x'.repeat(2000) }))
  await app.answer(QUERY, { code: 0, http: 200, data: { list: [{ task_id: 'cut1', video_url: videos[1] }] } })
  // For a cut, the report names the task's id instead of the period's, with type 2. The longer
  // timeout leaves room for the page to ask again whether the cut is ready.
  await expect.poll(() => app.requests(REPORT)[0]?.body, { timeout: 5000 }).toEqual({ live_period_id: 'cut1', name: '切片1号', type: 2 })

  const CLEAR = 'POST /api/slice/v1/live_period/download_report_clear'
  // The size is given in KB: 1536 / 1024 is the 1.5M expected below.
  await app.answer(REPORTS, { code: 0, http: 200, data: { list: [{ id: 5, name: '旧的', video_url: '', video_size: 1536 }], next_cursor: '', total: 1 } })
  await app.page.evaluate(() => location.reload())
  await app.see('1.5M')
  // The first attempt to clear fails, and the old record has to stay on the page; it may go just
  // after the second one succeeds.
  await app.answer(CLEAR, { status: 500 })
  await app.tap('清空')
  await app.tap('确定')
  await app.see('服务器又开小差了，请稍后再试')
  await app.see('旧的')
  await app.answer(CLEAR, { code: 0, http: 200, data: null })
  await app.answer(REPORTS, { code: 0, http: 200, data: { list: [], next_cursor: '', total: 0 } })
  await app.tap('清空')
  await app.tap('确定')
  await app.see('清空成功')
  await app.see('暂无数据')
})

test('a deleted record is gone at once, and stays so while the back end still lists it', async () => {
  const app = await openPage(PAGE, { as: founder })
  const list = [3, 2, 1].map(id => ({ id, name: `切片${id}号`, video_url: '', video_size: 1536 }))
  await app.answer(REPORTS, { code: 0, http: 200, data: { list, next_cursor: '', total: 3 } })
  await app.page.reload()
  await app.see('切片3号')
  // The newest record comes first, so the first button belongs to 切片3号.
  await app.page.getByRole('button', { name: '删除' }).first().evaluate((button: HTMLElement) => button.click())
  await app.tap('确定')
  // The answer still holds three records and a total of 3, so the page itself has to take the
  // deleted one off both the list and the count.
  await app.see('下载完成 2')
  await app.dontSee('切片3号')
})

test('after a login has expired, a guest doesn\'t see the downloads of its owner', async () => {
  // Opened without a user, while the stored tasks are marked as the founder's.
  const app = await openPage(PAGE, { storage: { 'unfinished-work-owner': founder.id, 'live-slice-tasks': [task(0, '已暂停')] } })
  await app.at('subpackages/packageForUser/login-home/main')
  await app.tap('返回')
  await app.at(PAGE)
  await app.dontSee('切片0号')
  // The tasks are hidden from the guest but kept in storage, so they aren't lost to their owner.
  expect(await app.page.evaluate(() => localStorage.getItem('live-slice-tasks'))).toContain('切片0号')
})
