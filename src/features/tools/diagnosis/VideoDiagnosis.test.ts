/*
 * Drives the video diagnosis through a real page, from picking a file to saving the report, as the
 * user `founder`. Each test replaces or holds back single server answers to provoke a failure,
 * then checks which message or page follows. `answerAsUsual` ends the replacement, so the steps
 * after it show that the user can recover.
 */
import { Buffer } from 'node:buffer'
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder } from '../../../../sandbox/world/people'

const PAGE = 'subpackages/packageForToolbox/video-diagnosis/main'
/**
 * The first of the two analysis requests; replacing its answer makes the diagnosis fail before a
 * report is asked for.
 */
const WORDS = 'POST /api/creative_assistant/v1/tools/get_video_dialog'

test('a video is refused or judged; after a failure the user can try again', async () => {
  const app = await openPage(PAGE, { as: founder })
  async function pick(name: string) {
    // The wait for the file chooser has to begin before the tap, or the event could pass
    // unnoticed.
    const [chooser] = await Promise.all([app.page.waitForEvent('filechooser'), app.tap('上传本地视频')])
    await chooser.setFiles({ name, mimeType: 'video/mp4', buffer: Buffer.from('no video at all') })
  }
  await pick('clip.avi')
  await app.see('选中视频不符合操作要求')
  await app.tap('我知道了')
  // A blank dialog arrives with a successful code, but `getVideoDialog` trims it to nothing, and
  // the user must then see the busy message.
  await app.answer(WORDS, { code: 0, http: 200, data: { dialog: ' ' } })
  // The extension in capitals must be accepted, as the check compares it in lower case.
  await pick('clip.MOV')
  await app.see('当前用户访问火爆，请稍后再试')
  await app.at(PAGE)
  // The text extraction has to succeed again, so that the failures below come from the second
  // request.
  await app.answerAsUsual()
  // The server's own message wins when there is one; code 1001 without a message has a fixed text,
  // and a failed request counts as busy.
  for (const [reply, reason] of [
    ['fail', '当前用户访问火爆，请稍后再试'],
    [{ code: 1001, http: 200 }, '上传视频内容不符合带货场景，请重新选择'],
    [{ code: 1001, http: 200, message: '系统繁忙' }, '系统繁忙'],
  ] as const) {
    await app.answer('POST /api/creative_assistant/v1/tools/dialog_extract_generate', reply)
    await pick('clip.mp4')
    await app.see(reason)
    await app.at(PAGE)
  }
  await app.answerAsUsual()
  await pick('clip.mp4')
  await app.see('没有明确的下单指引')
  await app.tap('保存相册')
  await app.see('已保存到相册')
  expect(app.errors).toEqual([])
})

test('after an expired login, a video is judged once the same user has logged in again', async () => {
  const app = await openPage(PAGE, { as: founder, time: new Date() })
  await app.answer(WORDS, { status: 401 })
  const [chooser] = await Promise.all([app.page.waitForEvent('filechooser'), app.tap('上传本地视频')])
  await chooser.setFiles({ name: 'clip.mp4', mimeType: 'video/mp4', buffer: Buffer.from('no video at all') })
  await app.at('subpackages/packageForUser/login-home/main')
  // Restored before the log-in, so that both the log-in and the repeated extraction get normal
  // answers.
  await app.answerAsUsual()
  // The page below must not cover or close the log-in.
  await app.clock.runFor(2500)
  await app.tap('账号密码登录')
  await app.type('请输入用户名 或 手机号', founder.username)
  await app.type('请输入密码', founder.password)
  await app.tap('登录')
  await app.tap('同意')
  await app.see('没有明确的下单指引')
})

test('a user who doesn\'t log in again returns to the start', async () => {
  const app = await openPage(PAGE, { as: founder })
  await app.answer(WORDS, { status: 401 })
  const [chooser] = await Promise.all([app.page.waitForEvent('filechooser'), app.tap('上传本地视频')])
  await chooser.setFiles({ name: 'clip.mp4', mimeType: 'video/mp4', buffer: Buffer.from('no video at all') })
  await app.at('subpackages/packageForUser/login-home/main')
  await app.phone.fire('backKey')
  await app.at(PAGE)
})

test('after a timeout of the text extraction, the video isn\'t uploaded again', async () => {
  const app = await openPage(PAGE, { as: founder, time: new Date() })
  const held = await app.hold(WORDS)
  const [chooser] = await Promise.all([app.page.waitForEvent('filechooser'), app.tap('上传本地视频')])
  await chooser.setFiles({ name: 'clip.mp4', mimeType: 'video/mp4', buffer: Buffer.from('no video at all') })
  // The clock may move only once the request is on its way, or there would be nothing to time out.
  await expect.poll(() => app.requests(WORDS)).toHaveLength(1)
  await app.clock.fastForward(120_000)
  await app.tap('重试')
  await expect.poll(() => app.requests(WORDS)).toHaveLength(2)
  // The upload still counts one request after two extractions, so the retry must reuse the address
  // of the uploaded video.
  await expect.poll(() => app.requests('POST /api/user/v1/ali_cloud/upload_file')).toHaveLength(1)
  await app.clock.fastForward(120_000)
  await app.tap('取消')
  await app.at(PAGE)
  held.release()
})
