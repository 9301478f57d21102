/*
 * Checks the pages for videos that sold well, from the filters to the retry on the detail page,
 * and then the functions for periods, counts and titles with fixed inputs.
 */
import { openPage } from '@test/open-page'
import dayjs from 'dayjs'
import { expect, test } from 'vitest'
import { countText, IDEA_DETAIL, IDEAS, publishTimes, publishWindows, shortTitle } from './ideas'

const LIST = 'POST /api/creative_assistant/v1/tools/creative_inspiration_list'
const DETAIL = 'POST /api/creative_assistant/v1/tools/creative_inspiration_detail'

test('videos are filtered by sales, time and category; one of them is watched and used', async () => {
  const app = await openPage(IDEAS)
  await app.tap('近24小时')
  await app.tap(/^近30日/)
  await app.tap('确定')
  await app.tap('销量榜')
  await app.tap('不限类目')
  await app.tap('食品')
  await app.tap('确定')
  // 0 would mean all categories, so this waits until the chosen one has been sent.
  await expect.poll(() => (app.requests(LIST).at(-1)!.body as { category_id: number }).category_id).toBeGreaterThan(0)
  await expect.poll(() => app.requests(LIST).at(-1)!.body).toMatchObject({ page: 1, page_size: 10, sort_type: 6 })
  await app.tap(/^复制商品ID/)
  await app.see('商品ID复制成功')

  // Set before the video is opened, so that its page starts with a failure and shows the retry.
  await app.answer(DETAIL, 'fail')
  await app.tap(/用过的都说好/)
  await app.at(IDEA_DETAIL)
  await app.see('重试')
  await app.answerAsUsual()
  await app.tap('重试')
  await app.tap('提取文案')
  await expect.poll(() => app.phone.calls('launchMiniProgram')).toHaveLength(1)
  await app.tap(/AI 一键仿拍/)
  await app.tap('申请体验')
  await app.see('申请通过后，会自动开放内测功能使用')
})

test('a period of days ends yesterday, a period of hours ends now', () => {
  const now = dayjs('2026-03-18T10:20:30')
  // Takes the first two windows, 24 hours and 7 days; `Object.values` gives the start before the
  // end.
  const [hours, days] = publishWindows.map(window => Object.values(publishTimes(window, now)).map(time => dayjs.unix(time).format('MM-DD HH:mm:ss')))
  expect(hours).toEqual(['03-17 10:20:30', '03-18 10:20:30'])
  expect(days).toEqual(['03-11 00:00:00', '03-17 23:59:59'])
})

// One is added before rounding up, so an exact 10000 also moves on: 10001 / 1000 gives 11, shown
// as 11000+.
test.each([[9999, '9999'], [10_000, '11000+'], [123_456, '124000+'], [Number.NaN, '--']])('%i is shown as %s', (count, text) => expect(countText(count)).toBe(text))
// The dots count too: 22 is cut to 21 + 3 = 24, and 50 to 43 + 3 = 46.
test.each([[20, 20], [22, 24], [30, 30], [50, 46]])('a title of %i characters is shown with %i', (length, shown) => expect(shortTitle('题'.repeat(length))).toHaveLength(shown))
