/*
 * A streamer's common questions are tested from the list through the search to the answer's text.
 * The first tests work with the list page and count its requests; the last two replace the
 * answer's content and inspect the HTML that the page makes of it. Those two open another page
 * first, so that the replaced answer is in place before the detail page asks for it.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder } from '../../../../../sandbox/world/people'

const AREA = 'subpackages/packageForLiveSlice'
const LIST = 'GET /api/slice/v1/faq/category_list'
const SEARCH = 'GET /api/slice/v1/faq/search'
const DETAIL = 'GET /api/slice/v1/faq/detail'

test('a streamer\'s slicers find answers by category or by word', async () => {
  // The streamer comes as `author_id` here and as `kol_author_id` in the next test; the list
  // accepts both, and its requests use the second name.
  const app = await openPage(`${AREA}/faq/list?author_id=550100`, { as: founder })
  await app.tap('素材与剪辑')
  await app.dontSee('整理中')
  await app.tap('哪些片段不能剪？')
  await app.see('与其他达人连麦')
  await app.tap('返回')
  await app.see('直播素材在哪里下载？')

  // Two spaces alone start no search, and they are missing from the keyword that is sent later.
  // The two characters typed 20 ms apart lead to a single request.
  await app.type('请输入您的问题', '  ')
  await app.page.getByPlaceholder('请输入您的问题').pressSequentially('授权', { delay: 20 })
  await app.tap('切片授权需要多久？')
  await expect.poll(() => app.requests(SEARCH).map(({ query }) => query)).toEqual([{ kol_author_id: '550100', keyword: '授权' }])
  await app.tap('授权说明')
  await app.see('链接已复制')
  await app.tap('返回')
  expect(await app.page.getByPlaceholder('请输入您的问题').inputValue()).toBe('')
  // 202 was opened from its category and 101 from the search, both with the streamer's id.
  await expect.poll(() => app.requests(DETAIL).map(({ query }) => query)).toEqual([{ id: '202', kol_author_id: '550100' }, { id: '101', kol_author_id: '550100' }])
})

test('a late answer to a search that was cleared is ignored', async () => {
  const app = await openPage(`${AREA}/faq/list?kol_author_id=550100`, { as: founder })
  // The answer is held back until the search has been cleared, then released before a search that
  // finds nothing. If it were still used, its question would appear in the empty result.
  const late = await app.hold(SEARCH)
  await app.type('请输入您的问题', '收益')
  await expect.poll(() => app.requests(SEARCH).length, { timeout: 5000 }).toBe(1)
  await app.tap('关闭搜索')
  late.release()
  await app.type('请输入您的问题', '没有这个词')
  await app.see('暂无相关信息')
  await app.dontSee('收益多久到账？')

  await app.answer(SEARCH, 'fail')
  await app.type('请输入您的问题', '授权')
  await app.see('加载失败，点击重试')
  await app.answerAsUsual()
  // The retry repeats the search with the word still in the field.
  await app.tap('加载失败，点击重试')
  await app.see('切片授权需要多久？')
})

test('without a streamer no questions are requested', async () => {
  const app = await openPage(`${AREA}/faq/list`, { as: founder })
  await app.see('暂无分类')
  expect(app.requests(LIST)).toEqual([])
})

test('an answer keeps its formatting, but its scripts don\'t run', async () => {
  const app = await openPage(`${AREA}/apply-entry/main`, { as: founder })
  // Each part tests one rule: `section` becomes `div` and `mark` becomes `span`, the colours and
  // the width stay, while `position`, the event handlers and the script go.
  const content = '<section style="color: red">红</section><p onclick="alert(1)"><strike>旧</strike><mark style="background-color: yellow; position: fixed">黄</mark><img src="/images/x.png" style="width: 40px" onerror="document.title = \'hacked\'"></p><script>document.title = "hacked"</script>'
  await app.answer(DETAIL, { code: 0, http: 200, data: { title: '排版', content } })
  await app.page.evaluate(route => location.hash = `#/${route}`, `${AREA}/faq/detail?id=1&kol_author_id=2`)
  await app.see('排版')
  const text = app.page.locator('.rich-text')
  // Picture addresses and Vue's `data-v` marks are cut out before comparing, so any other
  // attribute left over would fail the test.
  expect(await text.evaluate(element => element.innerHTML.replace(/ (?:src="[^"]*"|data-v-\w+="")/g, ''))).toContain('<div style="color: red;">红</div><p><strike>旧</strike><span style="background-color: yellow;">黄</span><img alt="" style="width: 40px;"></p>')
  // Both the script and the picture's `onerror` would set this title if they ran.
  expect(await app.page.title()).not.toBe('hacked')
})

test('a picture stands where its line is aligned', async () => {
  const app = await openPage(`${AREA}/apply-entry/main`, { as: founder })
  const picture = '<img src="/images/x.png" style="width: 40px">'
  // The pictures stand in a plain line, a centred one, a right-aligned one and a left-aligned one.
  // The `span` with `start` changes nothing, since `text-align` has no effect on inline elements.
  const content = `${picture}<section style="text-align: center">${picture}<p style="text-align: right"><span style="text-align: start">${picture}</span></p><p style="text-align: left">${picture}</p></section>`
  await app.answer(DETAIL, { code: 0, http: 200, data: { title: '排版', content } })
  await app.page.evaluate(route => location.hash = `#/${route}`, `${AREA}/faq/detail?id=1&kol_author_id=2`)
  await app.see('排版')
  expect(await app.page.locator('.rich-text').evaluate((text) => {
    const { left, right } = text.getBoundingClientRect()
    return [...text.querySelectorAll('img')].map((picture) => {
      const box = picture.getBoundingClientRect()
      // The place as a percentage of the free width: in a text 340 px wide, a 40 px picture that
      // starts at 150 gives 150 / 300, so 50.
      return Math.round((box.left - left) / (right - left - box.width) * 100)
    })
  })).toEqual([0, 50, 100, 0])
})
