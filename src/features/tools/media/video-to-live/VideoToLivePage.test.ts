/*
 * Tests the way from choosing a video to the saved live picture, first through the page with
 * drags, keys, cancelling and a refused permission, then through the pure functions of the
 * timeline. The page tests compare what the phone was asked to save, so they also cover the limits
 * that the selection passes through on its way there.
 */
import type { ClipSelection } from './clip'
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { VIDEO_TO_LIVE } from '../routes'
import { clampSelection, dragged, filmCells, firstSelection, lengthText, timeText, windowFor } from './clip'

const open = (visit = {}) => openPage(VIDEO_TO_LIVE, visit)
type App = Awaited<ReturnType<typeof open>>
/**
 * The selections handed to the phone for saving, in the order of the calls; empty if nothing was
 * saved.
 */
const saved = async (app: App) => (await app.phone.calls('saveToAlbum')).map(({ args }) => args[0] as ClipSelection)

async function drag(app: App, handle: string, by: number) {
  // `hover` waits until the handle stops moving, which is when the cover is loaded.
  await app.page.getByLabel(handle).hover()
  // Measured only after `hover`, since a box taken while the handle moves would send the mouse to
  // the wrong place.
  const { x, y, width, height } = (await app.page.getByLabel(handle).boundingBox())!
  await app.page.mouse.down()
  await app.page.mouse.move(x + width / 2 + by, y + height / 2, { steps: 5 })
  await app.page.mouse.up()
}
/**
 * Export is possible only once the cover for the present selection has loaded, so tests wait for
 * this after each change.
 */
const exportable = (app: App) => expect.poll(() => app.page.getByRole('button', { name: '导出' }).isEnabled()).toBe(true)

test('a clip is cut and saved with its cover, and then another one can be made', async () => {
  const app = await open()
  await app.tap('选择视频，时长 00:10')
  await exportable(app)
  await app.see('已选取最长 3.9 s')
  // Far more than needed, so the clip stops at its shortest length of 1000 ms. The cover, first at
  // 1950, is pulled back to the clip's last ms, 999.
  await drag(app, '调整片段结束', -1000)
  await app.see('已选取 1.0 s')
  await exportable(app)
  await app.tap('导出')
  await app.see(/^正在/)
  await app.see('已保存到相册')
  expect(await saved(app)).toEqual([{ kind: 'live', startMs: 0, durationMs: 1000, coverMs: 999 }])

  await app.tap('再处理一个')
  await app.tap('关闭相册')
  await app.see('已保存到相册')
})

test('start, end and cover are set by keyboard, too', async () => {
  const app = await open()
  await app.tap('选择视频，时长 00:10')
  await exportable(app)
  // Five steps of 100 ms move the start to 500 and leave 3400 ms; four steps back from the end
  // leave 3000. Home puts the cover on the clip's start.
  for (const [handle, key, times] of [['调整片段开始', 'ArrowRight', 5], ['调整片段结束', 'ArrowLeft', 4], ['拖动设置封面', 'Home', 1]] as const) {
    await app.page.getByRole('slider', { name: handle }).focus()
    for (let time = 0; time < times; time++)
      await app.page.keyboard.press(key)
  }
  await app.see('已选取 3.0 s')
  await exportable(app)
  await app.tap('导出')
  await app.see('已保存到相册')
  expect(await saved(app)).toEqual([{ kind: 'live', startMs: 500, durationMs: 3000, coverMs: 500 }])
})

test('without a choice the page closes, and a cancelled export saves nothing', async () => {
  const away = await openPage('subpackages/packageForWorkBox/toolbox/main')
  await away.tap('转实况')
  await away.tap('关闭相册')
  await away.at('subpackages/packageForWorkBox/toolbox/main')

  const app = await open()
  // This video lasts 1.5 s: the list shows whole seconds, rounded down, while the selection takes
  // its full length.
  await app.tap('选择视频，时长 00:01')
  await exportable(app)
  await app.tap('导出')
  await app.phone.fire('backKey')
  await app.see('已选取 1.5 s')
  expect(await saved(app)).toEqual([])
})

test('without access to the album the reason is explained, and the videos are listed once it is allowed', async () => {
  const app = await open({ phoneSetup: { permissions: { album: false } } })
  await app.see('需要读取相册视频以选取片段并制作实况图，请允许相册访问后重试')
  // The permission changes while the page is open, so the retry must ask for it again rather than
  // just repeat the list request.
  await app.page.evaluate(() => Object.assign(window.phoneSetup!, { permissions: { album: true } }))
  await app.tap('重试')
  await app.see('01:05')
})

const clip = (startMs: number, durationMs: number, coverMs: number): ClipSelection => ({ startMs, durationMs, coverMs })
const TOTAL = 10_000
// Each row has the handle, the clip before, the finger's way in ms, the clip after and the
// window's start after. In the first, the start would reach 3900 but stops at 3000, a second
// before the end at 4000; the window then moves to 4000 - 3900 = 100.
test.each([
  ['the beginning no nearer than a second', 'start', clip(1000, 3000, 2000), 2900, clip(3000, 1000, 3000), 100],
  ['the beginning no further than 3.9 s', 'start', clip(5000, 3000, 6000), -3000, clip(4100, 3900, 6000), 4100],
  ['the end up to the end of the video', 'end', clip(7000, 2000, 8000), 5000, clip(7000, 3000, 8000), 6100],
  ['the cover within the clip', 'cover', clip(1000, 2000, 1500), 5000, clip(1000, 2000, 2999), 0],
  ['the clip with its window', 'scroll', clip(1000, 2000, 1500), -4000, clip(5000, 2000, 5500), 4000],
  ['the clip no further than the beginning', 'scroll', clip(1000, 2000, 1500), 4000, clip(0, 2000, 500), 0],
] as const)('a finger moves %s', (_name, type, from, delta, to, start) => {
  const reached = dragged({ type, selection: from, window: windowFor(from, TOTAL, 0) }, delta, TOTAL)
  expect(reached.selection).toEqual(to)
  expect(reached.window.start).toBe(start)
})

test('clips stay within their video, and the film strip within its window', () => {
  expect(clampSelection(clip(9500, 500, 20_000), TOTAL)).toEqual(clip(9000, 1000, 9999))
  expect(firstSelection(2500)).toEqual(clip(0, 2500, 1250))
  // A cell lasts 3900 / 8 = 487.5 ms and is pictured at its middle, 243.75 rounded to 244. The
  // cell before the video's start is left out, so 10 of the 11 remain.
  expect(filmCells({ start: 0, length: 3900 }, TOTAL).map(({ timeMs }) => timeMs)).toEqual([244, 731, 1219, 1706, 2194, 2681, 3169, 3656, 4144, 4631])
  expect([lengthText(3900), lengthText(2000), timeText(999), timeText(65_000), timeText(3_725_000)])
    .toEqual(['已选取最长 3.9 s', '已选取 2.0 s', '00:00', '01:05', '01:02:05'])
})
