import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { goods } from '../../../../sandbox/world/goods'
import { founder } from '../../../../sandbox/world/people'
import { styledItems } from './writing-tools'

const FOLDER = 'subpackages/packageForToolbox'
const WRITE = 'POST /api/creative_assistant/v1/tools/dialog_extract_generate'
const [product] = goods

test('titles come in lines with their style', () => {
  expect(styledItems('【悬念型】：[你一定[想]不到]\n【数字型】：[3个理由]\n无格式\n')).toEqual([
    { title: '悬念型', content: '你一定[想不到]' },
    { title: '数字型', content: '3个理由' },
    { title: '无格式', content: '' },
  ])
})

test('a text is written from a text and a wish, and once more', async () => {
  const app = await openPage(`${FOLDER}/AI-expand-article/main`, { as: founder })
  await app.tap('生成扩写内容')
  await app.see('请输入原始文本')
  await app.type('原始文本', ' 冬天的羽绒服 ')
  await app.type('扩写要求', '多写细节')
  await app.answer(WRITE, { status: 500 })
  await app.tap('生成扩写内容')
  await app.see('当前访问比较火爆')
  await app.page.unrouteAll()
  await app.tap('重试一下')
  await app.see(/【结尾】/)
  expect(app.requests(WRITE).at(-1)!.body).toEqual({ content: '冬天的羽绒服', source: 13, content_ext: '多写细节' })
  await app.tap('再生成一个')
  await app.see('生成结果2')
  await app.tap('返回')
  await app.see(/免费次数3次/)
  expect(await app.page.getByLabel('原始文本').inputValue()).toBe('')
})

test('who has no uses left is told and can get more', async () => {
  const app = await openPage(`${FOLDER}/xhs-hot-title/main`, { as: founder })
  await app.type('内容主题', '保温杯')
  await app.tap('生成爆款标题')
  await app.see('后悔没早点知道！保温杯')
  await app.page.route('**/dialog_extract_generate', route => route.fulfill({ status: 400, json: { reason: 'CONTENT_USAGE_LIMIT' } }))
  await app.tap('再生成一个')
  await app.see('今日生成次数已达上限，请明日再来')
  await app.answer('POST /api/creative_assistant/v1/tools/usage_total', { code: 0, http: 200, data: { free_remaining_num: '0' } })
  await app.tap('返回')
  await app.tap('生成爆款标题')
  await app.see('今日生成次数已用完，请明日再来')
  await app.tap('获取更多')
  await app.tap('兑换')
  await app.see('兑换成功，使用次数+5')
})

test('a live script is written for a product, read from the teleprompter, and found among the records', async () => {
  const app = await openPage(`${FOLDER}/live-script/main`, { as: founder })
  await app.type('商品链接或ID', '404')
  await app.tap('查找')
  await app.see('没有查询到商品，请重新输入')
  await app.type('商品链接或ID', `https://shop.example/item?id=${product!.id}`)
  await app.tap('生成直播话术')
  await app.see(/【催单】/)
  expect(app.requests(WRITE).at(-1)!.body).toEqual({ content: '无', source: 3, product_id: product!.id })
  await app.tap('返回')
  await app.tap('我的生成记录')
  await app.tap(new RegExp(product!.title.slice(0, 6)))
  await app.tap('去提词直播')
  await app.at(`${FOLDER}/autocue/main?auto_input_text=1`)
})

test('titles for a product are written anew in place, with the ways to sell it', async () => {
  const app = await openPage(`${FOLDER}/catching-title/main`, { as: founder })
  await app.type('商品链接或ID', product!.id)
  await app.tap('生成标题')
  await app.see('买它的3个理由，第2个最打动我')
  await app.see('加选品车')
  const again = 'POST /api/creative_assistant/v1/tools/dialog_extract_reset'
  const held = await app.hold(again)
  await app.tap('重新生成')
  await app.tap('取消生成')
  held.release()
  await app.see('买它的3个理由，第2个最打动我')
  await app.page.unrouteAll()
  await app.tap('重新生成')
  await app.see(/全新：/)
})

test('a new wording is changed by hand, kept, and checked for words that platforms punish', async () => {
  const app = await openPage(`${FOLDER}/aiwrite-up/main?link=${encodeURIComponent('这是最好的锅')}`, { as: founder })
  await app.tap('仿写文案')
  await app.see('换个说法：这是最好的锅')
  await app.tap('编辑')
  await app.type('仿写结果', '全网第一，最好的锅')
  await app.tap('保存')
  await app.see('保存成功')
  await app.tap('检查违规词汇')
  await app.tap('立即检测')
  await app.see(/敏感词汇共2处/)
  await app.tap('替换为拼音')
  await app.see(/全网dì yī，zuì hǎo的锅/)
})
