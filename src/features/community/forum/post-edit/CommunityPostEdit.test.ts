/*
 * Takes the post editor from the first tap to the publish request, then checks the limits and the
 * HTML of articles by calling their functions without a page. Uploading and publishing are held
 * separately, because leaving means something different in each phase: during the upload the user
 * is asked and can still stop the post, but once the publish request is out there is no question
 * any more.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder } from '../../../../../sandbox/world/people'
import { articleHtml, insertPicture, textOf } from './article'
import { newDraft, problemOf } from './draft'

const EDIT = 'subpackages/packageForCommunity/post-edit/main'
const PUBLISH = 'POST /api/social_media/v1/post/publish'
const UPLOAD = 'POST /api/user/v1/ali_cloud/upload_file'
const BODY = '分享你的赚钱经验、见解和故事'

test('a search also finds tags on later pages', async () => {
  const app = await openPage(EDIT, { as: founder })
  await app.answer('POST /api/social_media/v1/tag/list', ({ body }) => {
    const { page } = body as { page: number }
    // 45 tags make pages of 20, 20 and 5. 标签39 is on the second page, so a search through the
    // first page alone would miss it.
    const list = Array.from({ length: 45 }, (_, index) => ({ id: index + 1, name: `标签${index + 1}`, is_show: 1 }))
    return { code: 0, http: 200, data: { list: list.slice(page * 20 - 20, page * 20), total: list.length } }
  })
  // The tags are loaded anew, now with the answer set above.
  await app.page.reload()
  await app.tap('标签')
  await app.type('请输入标签名称搜索', '标签3')
  await app.see('标签39')
})

test('a short post is published with its pictures, topics, tag and circle, and appears in the feed', async () => {
  const app = await openPage('subpackages/packageForCommunity/home/main', { as: founder })
  await app.tap('+ 发帖')
  await app.at(EDIT)
  await app.tap('发布')
  await app.see('请输入内容或图片')
  await app.page.getByRole('textbox', { name: BODY }).pressSequentially('今天爆单')
  await app.tap('表情')
  await app.page.getByRole('button', { name: /^表情 / }).first().tap()
  await app.choosePicture('上传图片')

  await app.tap('话题')
  for (const topic of ['我的第一单', '样品开箱'])
    await app.tap(topic)
  await app.tap('确定')
  await app.tap('标签')
  await app.tap('求助')
  await app.tap('确定')
  await app.tap('发布到圈子（选填）')
  await app.type('请输入圈子名称搜索', '剪辑')
  await app.dontSee('食品带货交流圈')
  await app.tap('剪辑互助小组')
  await app.tap('确定')

  // The upload fails only after the user has agreed to join the circle. The next attempt must work
  // with the same draft.
  await app.answer(UPLOAD, 'fail')
  await app.tap('发布')
  await app.see('加入圈子后才能发布')
  await app.tap('确认加入')
  await app.see('发布失败')
  await app.answerAsUsual()
  // Two separate holds: the upload can finish while the publish request, once sent, still waits.
  const publishing = app.hold(PUBLISH)
  const storing = app.hold(UPLOAD)
  await app.tap('发布')
  await app.see('发布中')
  await app.phone.fire('backKey')
  await app.see('离开编辑？')
  storing.release()
  // That something doesn't happen can't be polled for, so a wrong request gets a moment to appear.
  // The upload is done by now, and only the open question holds the post back.
  await app.page.waitForTimeout(300)
  expect(app.requests(PUBLISH)).toEqual([])
  // If the user goes on editing, nothing is published.
  await app.tap('继续编辑')
  await app.dontSee('发布中')
  expect(app.requests(PUBLISH)).toEqual([])
  // Going on with editing has cancelled the attempt, so publishing takes another tap.
  await app.tap('发布')
  await expect.poll(() => app.requests(PUBLISH).length).toBe(1)
  await app.phone.fire('backKey')
  await app.dontSee('离开编辑？')
  publishing.release()
  await app.at('subpackages/packageForCommunity/home/main')
  await app.see('今天爆单')
  // The list has a single entry: the failed and the cancelled attempt never got as far as a
  // publish request.
  await expect.poll(() => app.requests(PUBLISH).map(({ body }) => body)).toMatchObject([{
    title: '',
    content: expect.stringMatching(/^今天爆单\[\[emoji:.+\]\]$/) as string,
    images: [expect.stringContaining('community-post') as string],
    topic_ids: [expect.any(String), expect.any(String)],
    tag_ids: [expect.any(String)],
    content_type: 1,
  }])
})

test('a post isn\'t published if the user leaves while pictures are being uploaded', async () => {
  const app = await openPage('subpackages/packageForCommunity/home/main', { as: founder })
  await app.tap('+ 发帖')
  await app.choosePicture('上传图片')
  const storing = app.hold(UPLOAD)
  await app.tap('发布')
  await app.see('发布中')
  await app.phone.fire('backKey')
  await app.tap('离开')
  await app.at('subpackages/packageForCommunity/home/main')
  // The upload ends after the editor has closed; its continuation mustn't publish the post.
  storing.release()
  await app.page.waitForTimeout(300)
  expect(app.requests(PUBLISH)).toEqual([])
})

test('a notification asks before it closes the editor, and the question doesn\'t stay open above the next page', async () => {
  const app = await openPage(EDIT, { as: founder })
  await app.page.getByRole('textbox', { name: BODY }).pressSequentially('今天爆单')
  await app.phone.fire('pushClick', { jumplink: 'pages/inspection/main?tab=kuaishou' })
  await app.tap('继续编辑')
  await app.at(EDIT)
  await app.phone.fire('backKey')
  await app.see('离开编辑？')
  // This page opens above the editor, which stays open below. The question about leaving has lost
  // its point and must close by itself.
  await app.phone.fire('pushClick', { jumplink: 'subpackages/packageForMessageCenter/home/main' })
  await app.at('subpackages/packageForMessageCenter/home/main')
  await app.dontSee('离开编辑？')
  // This link closes the editor underneath, so the user is asked again, even from another page.
  await app.phone.fire('pushClick', { jumplink: 'pages/inspection/main?tab=kuaishou' })
  await app.tap('离开')
  await app.at('pages/inspection/main')
  // The link's `tab` parameter must survive the detour through the question.
  await expect.poll(() => app.page.locator('.goods-tab.kuaishou').count()).toBe(1)
})

test('a long article keeps pictures in their place; its text isn\'t lost by a wrong tap', async () => {
  const app = await openPage(`${EDIT}?topic_id=999&topic_name=新话题`, { as: founder })
  await app.see('#新话题')
  await app.tap('长文章')
  await app.type('标题（必填）', '我的第一单')
  const field = app.page.getByRole('textbox', { name: BODY })
  await field.fill(`${'开'.repeat(60)}${'尾'.repeat(60)}`)
  // Puts the caret between the two halves, where the picture has to split the text into two
  // fields.
  await field.evaluate((element: HTMLTextAreaElement) => element.setSelectionRange(60, 60))
  await app.choosePicture('图片')
  await expect.poll(() => field.count()).toBe(2)

  await app.tap('短内容')
  await app.see('切换后将清空当前长文章中的标题、正文和图片，是否继续？')
  await app.tap('取消')
  await app.phone.fire('backKey')
  await app.tap('继续编辑')
  await app.answer(PUBLISH, { code: 5, http: 400, message: '内容含有敏感词' })
  await app.tap('发布')
  await app.see(/敏感词|服务器又开小差了/)
  await app.answerAsUsual()
  await app.tap('发布')
  await app.at('pages/monetization/main')
  // Pictures of an article are part of its content, so `images` stays empty. The topic comes from
  // the page's address.
  await expect.poll(() => app.requests(PUBLISH).at(-1)!.body).toMatchObject({
    title: '我的第一单',
    content: expect.stringMatching(/^<p>开{60}<\/p><img src="http.+" alt="文章图片"><p>尾{60}<\/p>$/) as string,
    images: [],
    topic_ids: ['999'],
    content_type: 2,
    circle_id: '0',
  })
})

test('who writes on while a picture is uploaded goes on below it', async () => {
  const app = await openPage(EDIT, { as: founder })
  await app.tap('长文章')
  const storing = app.hold(UPLOAD)
  await app.choosePicture('图片')
  const fields = app.page.getByRole('textbox', { name: BODY })
  // Written after the picture was chosen but before it is stored. A cut at the caret's earlier
  // place, 0, would put this text below the picture.
  await fields.fill('上文')
  storing.release()
  await expect.poll(() => fields.count()).toBe(2)
  // No field is tapped: the focus must already be in the text after the picture.
  await app.page.keyboard.type('下文')
  expect(await fields.evaluateAll(fields => fields.map(field => (field as HTMLTextAreaElement).value))).toEqual(['上文', '下文'])
})

test('nothing can be posted to a circle that has stopped, even if the user came from there', async () => {
  const CIRCLE = 'GET /api/social_media/v1/circle/get'
  const app = await openPage(`${EDIT}?circle_id=7`, { as: founder })
  // The user is a member, so a missing membership can't be what stops the post.
  await app.answer(CIRCLE, { code: 0, http: 200, data: { detail: { id: '7', name: '老圈子', operation_status: 2, is_joined: 1 } } })
  await app.page.getByRole('textbox', { name: BODY }).pressSequentially('在吗')
  await app.tap('发布')
  await app.see('该圈子已停运')
  expect(app.requests(PUBLISH)).toEqual([])
})

const article = (text: string) => [{ id: 1, text }]
// The last column is the expected message; an empty one means that the draft can be published. 🙂
// takes two UTF-16 units, so 5000 of them have a `length` of 10000: the limit must count whole
// characters.
test.each([
  ['a title', { title: '', article: article('好'.repeat(100)) }, '请输入标题'],
  ['99 letters', { title: '题', article: article('好'.repeat(99)) }, '正文需为 100 ～ 5000 字'],
  ['100 letters', { title: '题', article: article(`\n${'好'.repeat(100)}`) }, ''],
  ['5001 letters', { title: '题', article: article('🙂'.repeat(5001)) }, '正文需为 100 ～ 5000 字'],
  ['5000 letters', { title: '题', article: article('🙂'.repeat(5000)) }, ''],
])('a long article with %s', (_name, change, problem) => {
  expect(problemOf({ ...newDraft(2), ...change })).toBe(problem)
})

test('an article keeps special characters and line breaks, but no empty beginning or end', () => {
  // A cut at 0 gives an empty text, the picture and the whole old text. The HTML drops the empty
  // beginning and therefore starts with the picture.
  const { blocks, next } = insertPicture([{ id: 0, text: '1 < 2\n"&"' }], 0, 0, '/a.png?b=1&c=2')
  expect(articleHtml(blocks)).toBe('<img src="/a.png?b=1&amp;c=2" alt="文章图片"><p>1 &lt; 2<br>&quot;&amp;&quot;</p>')
  // The text after the picture keeps the old id, here 0, and so its field on the page.
  expect(blocks.at(-1)!.id).toBe(next)
  expect(textOf(blocks)).toBe('1 < 2\n"&"')
})
