/*
 * Drives the teleprompter pages in a browser, from typing a script to reading it in landscape or
 * floating it over other apps. Each test also makes some requests fail and checks that the user
 * can go on from there. `answer` sets the outcome of a request and `answerAsUsual` ends that, so
 * their order around the taps matters.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder } from '../../../../sandbox/world/people'

const FOLDER = 'subpackages/packageForToolbox'
const SAVE = 'POST /zevo/api/tools/V1/script/save'
/**
 * 7 characters 200 times make 1400, the count that the records show, without the spaces typed
 * around the text.
 */
const long = '家人们看过来，'.repeat(200)

test('a script is read in landscape and in the user\'s font size, and found again', async () => {
  const app = await openPage(`${FOLDER}/autocue/main`, { as: founder })
  await app.tap('提词板')
  await app.see('请先输入内容')
  await app.type('提词内容', ` ${long} `)
  await app.tap('横屏')
  await app.answer(SAVE, { status: 500 })
  await app.tap('提词板')
  await app.see('保存失败，请重试')
  await app.answerAsUsual()
  await app.tap('提词板')
  await app.at(`${FOLDER}/autocue-detail/landscape`)
  await expect.poll(() => app.phone.calls('turnScreen')).toMatchObject([{ args: ['landscape'] }])
  await app.page.setViewportSize({ width: 812, height: 375 })
  const script = app.page.locator('.autocue-area p')
  // In landscape, 44 px stay free on both sides of the text.
  await expect.poll(async () => (await script.boundingBox())!.width).toBe(812 - 2 * 44)
  await app.tap('设置')
  await app.page.getByLabel('字体大小').fill('60')
  // Without a countdown the text moves as soon as it is started.
  await app.page.getByLabel('倒计时').fill('0')
  await app.tap('保存')
  const top = async () => (await script.boundingBox())!.y
  await expect.poll(() => script.evaluate(element => getComputedStyle(element).fontSize)).toBe('60px')
  // The position is measured only once the dialog is gone and the new font size applies.
  await app.page.getByRole('dialog').waitFor({ state: 'hidden' })
  const before = await top()
  await app.tap('开始')
  // The text moves up, so its top gets smaller.
  await expect.poll(top).toBeLessThan(before - 10)
  await app.page.locator('.autocue-area').tap()
  await app.tap('返回')
  // The second call comes from leaving the landscape page.
  await expect.poll(() => app.phone.calls('turnScreen')).toHaveLength(2)
  await app.tap('我的提词记录')
  await app.see(/1400字/)
})

test('a script that didn\'t load can be loaded again, but not played', async () => {
  const app = await openPage(`${FOLDER}/autocue/main`, { as: founder })
  await app.type('提词内容', long)
  await app.answer('GET /zevo/api/tools/V1/script/detail', 'fail')
  await app.tap('提词板')
  await app.see('加载失败')
  // Taps where the text would be. A player with nothing to scroll finishes at once, so a tap that
  // got through would show the text as played to its end.
  await app.page.locator('.autocue-area').tap({ position: { x: 50, y: 200 } })
  await app.answerAsUsual()
  await app.tap('重试')
  await app.see(/家人们看过来/)
  expect(await app.page.getByText('已完成播放').count()).toBe(0)
})

test('a script floats over other apps until it is stopped', async () => {
  const app = await openPage(`${FOLDER}/autocue/main`, { as: founder })
  await app.type('提词内容', '今天讲三个点')
  // Both the phone's back key and the page's own button must close only the enlarged input and
  // keep the text.
  for (const back of [() => app.phone.fire('backKey'), () => app.tap('返回')]) {
    await app.tap('展开')
    await app.see('收起')
    await back()
    await expect.poll(() => app.page.getByLabel('提词内容').inputValue()).toBe('今天讲三个点')
  }
  await app.tap('展开')
  await app.see('6/20000')
  const detail = 'GET /zevo/api/tools/V1/script/detail'
  await app.answer(detail, 'fail')
  await app.tap('悬浮提词')
  await app.see('加载失败')
  // Starting now would overwrite the settings, which are shared by all scripts.
  expect(await app.page.getByRole('button', { name: '开始提词' }).isDisabled()).toBe(true)
  await app.answerAsUsual()
  await app.tap('重试')
  await app.see('今天讲三个点')
  await app.tap('9:16')
  await app.answer('POST /zevo/api/tools/V1/script/setting', { code: 1001, msg: '设置暂不可用' })
  await app.tap('开始提词')
  await app.see('设置暂不可用')
  // The refused settings didn't prevent the start, as there is something to stop.
  await app.tap('停止提词')
  await app.at('subpackages/packageForWorkBox/autocue-xfsz/main')
  // The chosen shape outlasts the stop.
  expect(await app.page.getByRole('checkbox', { name: '9:16' }).getAttribute('aria-checked')).toBe('true')
})
