/*
 * Drives the writing tools' pages from the input page to the result, the records and back, and
 * checks what is shown and what was sent. A test steers the back end by holding, failing or
 * replacing single answers, and `answerAsUsual` ends the replaced ones. Order matters throughout:
 * an answer has to be set before the tap or the return that triggers its request. The Chinese
 * strings are labels and messages of the pages and of `writingTools`, so a changed wording there
 * breaks steps here.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { goods } from '../../../../sandbox/world/goods'
import { founder } from '../../../../sandbox/world/people'
import { styledItems } from './writing-tools'

const FOLDER = 'subpackages/packageForToolbox'
const WRITE = 'POST /api/creative_assistant/v1/tools/dialog_extract_generate'
const [product] = goods

test('titles come in lines with their style', () => {
  // A line without "】：[" becomes a title with empty content, and the newline at the end adds no
  // item because blank lines are dropped.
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
  // The spaces at both ends must be gone in the request body that is compared below.
  await app.type('原始文本', ' 冬天的羽绒服 ')
  await app.type('扩写要求', '多写细节')
  // A text that nobody has waited for doesn't empty the page either.
  const held = await app.hold(WRITE)
  await app.tap('生成扩写内容')
  await app.at(`${FOLDER}/AI-expand-article/detail`)
  await app.tap('返回')
  held.release()
  await app.answer(WRITE, { status: 500 })
  await app.tap('生成扩写内容')
  await app.see('当前访问比较火爆')
  await app.tap('返回')
  // The wish has survived an abandoned text and a failed one.
  expect(await app.page.getByLabel('扩写要求').inputValue()).toBe('多写细节')
  await app.tap('生成扩写内容')
  await app.see('当前访问比较火爆')
  await app.answerAsUsual()
  await app.tap('重试一下')
  await app.see(/【结尾】/)
  // The retry sends the whole order again: 13 is `AiResultSource.Expand`, and the wish travels as
  // `content_ext`.
  await expect.poll(() => app.requests(WRITE).at(-1)!.body).toEqual({ content: '冬天的羽绒服', source: 13, content_ext: '多写细节' })
  await app.tap('再生成一个')
  await app.see('生成结果2')
  await app.tap('返回')
  await app.see(/免费次数2次/)
  // This text arrived while its page was open, so the first page has cleared its input.
  expect(await app.page.getByLabel('原始文本').inputValue()).toBe('')
})

test('who has no uses left is told and can get more', async () => {
  const app = await openPage(`${FOLDER}/xhs-hot-title/main`, { as: founder })
  await app.type('内容主题', '保温杯')
  await app.tap('生成爆款标题')
  await app.see('后悔没早点知道！保温杯')
  // This route stays for the rest of the test, so writing again and a new order both meet the
  // limit. `hasReachedUsageLimit` compares with this reason.
  await app.page.route('**/dialog_extract_generate', route => route.fulfill({ status: 400, json: { reason: 'CONTENT_USAGE_LIMIT' } }))
  await app.tap('再生成一个')
  await app.see('今日生成次数已达上限，请明日再来')
  await app.tap('返回')
  await app.type('内容主题', '保温杯')
  await app.tap('生成爆款标题')
  await app.see('今日生成次数已达上限，请明日再来')
  // Trying again can't help once the limit is reached, so no retry is offered.
  expect(await app.page.getByText('重试一下').count()).toBe(0)
  // The free count comes as a string and the package count is absent; `quota` reads both as 0, so
  // `isUsedUp` becomes true. It is set before the return because `useToolUsage` loads the quota
  // when the page is shown.
  await app.answer('POST /api/creative_assistant/v1/tools/usage_total', { code: 0, http: 200, data: { free_remaining_num: '0' } })
  await app.tap('返回')
  // The topic isn't typed again: the order was refused, so the field still holds it.
  await app.tap('生成爆款标题')
  await app.see('今日生成次数已用完，请明日再来')
  await app.tap('获取更多')
  await app.tap('兑换')
  await app.see('兑换成功，使用次数+5')
})

test('a result without an order leads to its tool, where a text can be typed also before more uses are earned', async () => {
  const app = await openPage(`${FOLDER}/xhs-hot-title/main`, { as: founder })
  // Without any counts, free and packaged uses are both 0, so the tool is used up; `sharing_num:
  // 0` means that sharing can still earn one.
  await app.answer('POST /api/creative_assistant/v1/tools/usage_total', { code: 0, http: 200, data: { sharing_num: 0 } })
  // Opened by its address instead of `openWith`, the result page receives no order.
  await app.page.evaluate(route => location.hash = `#/${route}`, `${FOLDER}/aiwrite-edit/main`)
  await app.at(`${FOLDER}/aiwrite-up/main`)
  await app.see('分享好友')
  await app.type('请输入要仿写的原文案', '这是最好的锅')
})

test('coins whose exchange got no answer are counted anew before they are spent again', async () => {
  const app = await openPage(`${FOLDER}/xhs-hot-title/main`, { as: founder })
  const overview = 'GET /api/user_point/v1/user_point/overview'
  const exchange = 'POST /api/creative_assistant/v1/tools/exchange_package'
  await app.answer(overview, { status: 500 })
  await app.tap(/获取更多$/)
  await app.see(/金币余额--/)
  await app.tap('兑换')
  await app.see('金币余额加载失败，请重试')
  // While the balance is unknown, no exchange may be sent.
  expect(app.requests(exchange)).toEqual([])
  await app.answerAsUsual()
  await app.answer(exchange, 'fail')
  await app.answer(overview, { code: 0, http: 200, data: { point: 500 } })
  await app.tap('兑换')
  await app.see('兑换结果待确认')
  await app.answer(overview, { code: 0, http: 200, data: { point: 50 } })
  await app.tap('知道了')
  await app.see(/金币余额500/)
})

test('a tool that is writing keeps only its own kind waiting', async () => {
  const app = await openPage(`${FOLDER}/xhs-popular-notes/main`, { as: founder })
  await app.type('内容主题', '保温杯')
  const first = await app.hold(WRITE)
  await app.tap('生成热门笔记')
  await app.see('正在输出热门笔记，请稍等...')
  await app.tap('返回')
  await app.see('正在生成中')
  await app.tap('返回')
  // This tool has the lock "rewrite", while the held note has taken "texts", so its button still
  // shows the normal action.
  await app.tap('文案仿写')
  await app.see('仿写文案')
  await app.tap('返回')
  await app.tap(/^热门笔记/)
  await app.see('正在生成中')
  // The answer frees the lock, and the button offers its action again.
  first.release()
  await app.see('生成热门笔记')
})

test('whoever has left a text hears no more of the next one', async () => {
  const app = await openPage(`${FOLDER}/xhs-popular-notes/main`, { as: founder })
  await app.type('内容主题', '保温杯')
  await app.tap('生成热门笔记')
  await app.see(/【结尾】/)
  let leave = () => {}
  // The executor runs at once, so `leave` is already the real resolver when the route below waits
  // for `left`.
  const left = new Promise<void>(resolve => leave = resolve)
  await app.page.route('**/dialog_extract_generate', async (route) => {
    await left
    await route.abort()
  })
  await app.tap('再生成一个')
  await app.tap('返回')
  // Listening starts before `leave()`, otherwise the failure could pass unnoticed and the test
  // would wait in vain.
  const failure = app.page.waitForEvent('requestfailed')
  leave()
  await failure
  // A message that must not appear can't be waited for; without this pause the count would be 0
  // simply because it was read too early.
  await app.page.waitForTimeout(500)
  expect(await app.page.getByText(/火爆|开小差/).count()).toBe(0)
})

test('a live script is written for a product, read from the teleprompter, and found among the records', async () => {
  const app = await openPage(`${FOLDER}/live-script/main`, { as: founder })
  await app.type('商品链接或ID', '404')
  await app.tap('查找')
  await app.see('没有查询到商品，请重新输入')
  // A failed request says nothing about the product, so the message must differ from the one for
  // an unknown product.
  await app.answer('GET /api/creative_assistant/v1/tools/product_info', 'fail')
  await app.tap('查找')
  await app.see('查询失败，请重试')
  await app.answerAsUsual()
  // 查找 isn't tapped this time, yet the order below must carry the product's id, so the link has to
  // be resolved on the way.
  await app.type('商品链接或ID', `https://shop.example/item?id=${product!.id}`)
  await app.tap('生成直播话术')
  await app.see(/【催单】/)
  // No selling points were typed, and the content is then sent as 无; 3 is
  // `AiResultSource.LiveScript`.
  await expect.poll(() => app.requests(WRITE).at(-1)!.body).toEqual({ content: '无', source: 3, product_id: product!.id })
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
  await app.tap('加选品车')
  await app.see('添加成功')
  await app.tap('返回')
  // Even when this check fails, the button must still offer removal for the product that was just
  // added.
  await app.answer('GET /zevo/v2/promotion_cart/exist', 'fail')
  await app.tap('移出选品车')
  await app.see('已从选品车移除')
  await app.answerAsUsual()
  await app.tap('返回')
  await app.see('加选品车')
  const again = 'POST /api/creative_assistant/v1/tools/dialog_extract_reset'
  // Held so that the cancel comes before the answer, which must then leave the shown titles alone.
  const held = await app.hold(again)
  await app.tap('重新生成')
  await app.tap('取消生成')
  held.release()
  await app.see('买它的3个理由，第2个最打动我')
  await app.answerAsUsual()
  await app.tap('重新生成')
  await app.see(/全新：/)
  await app.tap('返回')
  await app.tap('我的生成记录')
  // The cancelled one may have reached the back end.
  await app.see(/# (全新：)+悬念型/)
  await app.tap('更多风格')
  await app.see('加选品车')
  // A reload drops the order handed over in memory, yet the titles must return and the next
  // request must still name the product.
  await app.page.reload()
  await app.see('买它的3个理由，第2个最打动我')
  await app.tap('重新生成')
  await expect.poll(() => app.requests(again).at(-1)!.body).toMatchObject({ product_id: product!.id })
})

test('a new wording is checked to its end for words that platforms punish, changed by hand, folded away and kept', async () => {
  // 6 × 166 + 2 = 998 characters, just within the tool's limit of 1000. The listed word stands at
  // the very end, so a check that stopped early would find nothing.
  const text = `${'这是一口锅。'.repeat(166)}第一`
  const app = await openPage(`${FOLDER}/aiwrite-up/main?link=${encodeURIComponent(text)}`, { as: founder })
  await app.tap('仿写文案')
  await app.see(/^换个说法：这是/)
  await app.tap('检查违规词汇')
  await app.tap('立即检测')
  await app.see(/敏感词汇共1处/)
  await app.tap('返回')
  await app.tap('编辑')
  await app.type('仿写结果', '全网第一，最好的锅')
  await app.tap('收起文案')
  await app.tap('编辑')
  // Folding the text away doesn't save it, but the draft must survive.
  expect(await app.page.getByLabel('仿写结果').inputValue()).toBe('全网第一，最好的锅')
  await app.tap('保存')
  await app.see('保存成功')
  await app.tap('编辑')
  // This change isn't saved before the check, which must still count both 第一 and 最好.
  await app.type('仿写结果', '全网第一，真的是最好的锅')
  await app.tap('收起文案')
  await app.tap('检查违规词汇')
  await app.tap('立即检测')
  await app.see(/敏感词汇共2处/)
  await app.tap('替换为拼音')
  await app.see(/全网dì yī，真的是zuì hǎo的锅/)
})
