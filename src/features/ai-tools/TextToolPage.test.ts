/*
 * Runs the pages of the text tools in a browser against the sandbox, once for a tool that writes
 * an article and once for one that writes titles. Both tests go from the form to the result page
 * and back, and replace single answers of the back end to reach the failures.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder } from '../../../sandbox/world/people'

const FOLDER = 'subpackages/packageForToolbox'
const WRITE = 'POST /api/creative_assistant/v1/tools/dialog_extract_generate'
const usedUp = { status: 400, data: { reason: 'CONTENT_USAGE_LIMIT' } }

test('a text is written from a text and a wish, and once more', async () => {
  const app = await openPage(`${FOLDER}/AI-expand-article/main`, { as: founder })
  await app.tap('生成扩写内容')
  await app.see('请输入原始文本')
  await app.type('原始文本', ' 冬天的羽绒服 ')
  await app.type('扩写要求', '多写细节')
  await app.answer(WRITE, { status: 500 })
  await app.tap('生成扩写内容')
  await app.see('当前访问比较火爆')
  // Drops the 500 answer set above; without this the retry would fail as well.
  await app.page.unrouteAll()
  await app.tap('重试一下')
  await app.see(/【结尾】/)
  // The blanks around the typed text are gone. The last request is taken because the failed one
  // was recorded too.
  expect(app.requests(WRITE).at(-1)!.body).toEqual({ content: '冬天的羽绒服', source: 13, content_ext: '多写细节' })
  await app.tap('再生成一个')
  // The failed attempt left no result behind, so this is number 2 and not 3.
  await app.see('生成结果2')
  await app.tap('返回')
  await app.see(/免费次数3次/)
  expect(await app.page.getByLabel('原始文本').inputValue()).toBe('')
})

test('titles come to choose from; whoever has no uses left is told and can get more', async () => {
  const app = await openPage(`${FOLDER}/xhs-hot-title/main`, { as: founder })
  await app.type('内容主题', '保温杯')
  await app.tap('生成爆款标题')
  await app.see('后悔没早点知道！保温杯')
  await app.page.route('**/dialog_extract_generate', route => route.fulfill({ status: usedUp.status, json: usedUp.data }))
  await app.tap('再生成一个')
  await app.see('今日生成次数已达上限，请明日再来')
  // The form refuses by the remaining count, in other words than the result page, which learns of
  // the limit from the refused request.
  await app.answer('POST /api/creative_assistant/v1/tools/usage_total', { code: 0, http: 200, data: { free_remaining_num: '0' } })
  await app.tap('返回')
  await app.tap('生成爆款标题')
  await app.see('今日生成次数已用完，请明日再来')
  await app.tap('获取更多')
  await app.tap('兑换')
  await app.see('兑换成功，使用次数+5')
})
