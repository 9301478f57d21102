/*
 * Plays a user's session on the post page and checks both the visible result and the recorded
 * publish requests. The usual pattern is to change or hold an endpoint's answer, act on the page,
 * and let the answer go at a chosen moment. That makes races repeatable: text written during a
 * request, a failure that comes late, a page left too early. Requests are read as a list in the
 * order sent, so refused attempts count as well.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { people } from '../../../../../sandbox/world/people'

const route = 'subpackages/packageForCommunity/post-detail/main'
const api = '/api/social_media/v1'

test('the user comments with an emoji, answers a reply, and deletes a comment', async () => {
  const app = await openPage(`${route}?share_code=p15838&comment=1`, { as: people.founder })
  const field = app.page.getByRole('textbox')

  // The emoji is inserted at the caret.
  await field.pressSequentially('好的')
  // Moves the caret between the two characters, so the emoji has to land inside the text and not
  // at its end.
  await app.page.keyboard.press('ArrowLeft')
  await app.tap('表情')
  await app.tap('表情 emoji-02-laugh')
  await app.answer(`POST ${api}/comment/publish`, { code: 9, http: 400 })
  await app.tap('发送')
  await app.see('评论失败，请稍后重试')
  await app.answerAsUsual()
  // Nothing is typed again before this tap, so it can only send the full comment if the failure
  // left the text in the field.
  await app.tap('发送')
  await app.see('社区发表评论任务已完成')
  await expect.poll(() => app.requests(`POST ${api}/comment/publish`).at(-1)!.body).toEqual({ share_code: 'p15838', content: '好[[emoji:emoji-02-laugh]]的' })

  const thread = app.page.locator('.comment-thread').filter({ has: app.page.locator('.replies') }).first()
  await thread.locator('.replies .content').first().tap()
  await field.fill('谢谢')
  await app.choosePicture('添加图片')
  await app.tap('发送')
  // Three requests: the refused comment, its second attempt and this reply.
  await expect.poll(() => app.requests(`POST ${api}/comment/publish`)).toHaveLength(3)
  const { parent_comment_id, reply_comment_id, images } = app.requests(`POST ${api}/comment/publish`).at(-1)!.body as Record<string, unknown>
  // For an answer to a reply, the thread's comment is the parent and the tapped reply is the one
  // answered. Equal ids would mean that the reply was taken for the thread's head.
  expect(parent_comment_id).not.toBe(reply_comment_id)
  expect(images).toHaveLength(1)

  const own = app.page.locator('.comment-thread').first()
  await own.getByRole('button', { name: '更多操作' }).tap()
  await app.tap('删除')
  await app.see('删除成功')
  await app.dontSee('好的')
})

test('the user can write a second comment while the first is being sent: both arrive once, each in its place', async () => {
  const app = await openPage(`${route}?share_code=p15838`, { as: people.founder })
  const field = app.page.getByRole('textbox')
  const comments = app.page.locator('.comment-item .content')
  // Without an answer to the first comment, the second one is written and sent while the first is
  // still under way.
  const { release } = await app.hold(`POST ${api}/comment/publish`)
  await app.tap(/^评论 /)
  await field.fill('说给大家听')
  await app.tap('发送')
  await app.phone.fire('backKey')

  await comments.first().tap()
  // A reply starts with its own empty field; the text that is being sent elsewhere mustn't show up
  // here.
  await expect.poll(() => field.textContent()).toBe('')
  await field.fill('说给你听')
  await app.tap('发送')
  release()
  await expect.poll(() => comments.filter({ hasText: /^说给/ }).allTextContents()).toEqual(['说给大家听', '说给你听'])
  // Comparing the whole list also proves that neither comment was sent twice.
  await expect.poll(() => app.requests(`POST ${api}/comment/publish`).map(({ body }) => body)).toEqual([
    { share_code: 'p15838', content: '说给大家听' },
    expect.objectContaining({ content: '说给你听', parent_comment_id: expect.anything() }),
  ])
})

test('a reply that fails while the user writes another comment is kept for its place', async () => {
  const app = await openPage(`${route}?share_code=p15838`, { as: people.founder })
  const field = app.page.getByRole('textbox')
  const comments = app.page.locator('.comment-item .content')
  await app.answer(`POST ${api}/comment/publish`, { code: 9, http: 400 })
  // The refusal set above is held back, so it arrives only after the user has moved on to the
  // general comment.
  const { release } = app.hold(`POST ${api}/comment/publish`)
  await comments.first().tap()
  await field.fill('说给你听')
  await app.tap('发送')
  await app.phone.fire('backKey')
  await app.tap(/^评论 /)
  await field.fill('说给大家听')
  release()
  await app.see('评论失败，请稍后重试')
  // The failed reply mustn't overwrite what is being written now. It comes back when the same
  // comment is tapped again.
  expect(await field.textContent()).toBe('说给大家听')
  await app.phone.fire('backKey')
  await comments.first().tap()
  await expect.poll(() => field.textContent()).toBe('说给你听')
  await app.phone.fire('backKey')
  await app.tap(/^评论 /)
  await expect.poll(() => field.textContent()).toBe('说给大家听')

  const second = app.hold(`POST ${api}/comment/publish`)
  await app.tap('发送')
  await field.pressSequentially('还有')
  second.release()
  // The refusal still applies here. The failed text returns in front of what was typed meanwhile,
  // on a line of its own.
  await expect.poll(() => field.textContent()).toBe('说给大家听\n还有')
  // Typed without touching the field first: the caret must still be at the end after the text was
  // put back.
  await app.page.keyboard.type('呢')
  expect(await field.textContent()).toBe('说给大家听\n还有呢')
})

test('text that an input method is still composing is sent, and emojis can be cut and pasted', async () => {
  const app = await openPage(`${route}?share_code=p15838&comment=1`, { as: people.founder })
  await app.page.context().grantPermissions(['clipboard-read', 'clipboard-write'])
  const field = app.page.getByRole('textbox')
  const devtools = await app.page.context().newCDPSession(app.page)
  const contents = () => app.requests(`POST ${api}/comment/publish`).map(({ body }) => (body as { content: string }).content)
  await field.focus()
  // Leaves `ni` as an unfinished composition, which Playwright's ordinary typing can't do; hence
  // the DevTools session.
  await devtools.send('Input.imeSetComposition', { text: 'ni', selectionStart: 2, selectionEnd: 2 })
  await expect.poll(() => field.evaluate(element => getComputedStyle(element, '::before').content)).toBe('none')
  await app.tap('发送')
  await expect.poll(contents).toEqual(['ni'])

  await app.tap(/^评论 /)
  await expect.poll(() => field.textContent()).toBe('')
  await field.pressSequentially('ab')
  await app.tap('表情')
  await app.tap('表情 emoji-02-laugh')
  await field.pressSequentially('c')
  for (const keys of ['Control+a', 'Control+x'])
    await app.page.keyboard.press(keys)
  // Counts nodes instead of characters, because a leftover picture or line break would have no
  // text.
  await expect.poll(() => field.evaluate(element => element.childNodes.length)).toBe(0)
  await app.page.keyboard.press('Control+v')
  await app.tap('发送')
  // The pasted emoji must be read as its token again, in its old place between `ab` and `c`.
  await expect.poll(contents).toEqual(['ni', 'ab[[emoji:emoji-02-laugh]]c'])
})

test('more replies unfold; a comment can\'t grow beyond the limit', async () => {
  const app = await openPage(`${route}?share_code=p23757`, { as: people.founder })
  // The thread has 14 replies, of which 2 come with the comment: 14 - 2 = 12. After the first page
  // the button no longer names a number.
  await app.tap('展开12条回复')
  await app.tap('展开更多回复')
  // The comment itself and its 14 replies, without repeating the 2 that were there from the start.
  await expect.poll(() => app.page.locator('.comment-thread').last().locator('.comment-item').count()).toBe(15)

  await app.tap(/^评论 /)
  const field = app.page.getByRole('textbox')
  await field.fill('字'.repeat(1990))
  await app.tap('表情')
  await app.tap('表情 emoji-01-smile')
  // An emoji counts with its whole token: 1990 + 24 characters would make 2014.
  await app.see('评论已达2000字上限')
  await field.fill('字'.repeat(2001))
  // A text that is too long is refused as a whole: the earlier 1990 characters stay, and nothing
  // is cut to 2000.
  await expect.poll(async () => (await field.textContent())?.length).toBe(1990)
})

test('a user who goes back while their post is being deleted stays on that page', async () => {
  const app = await openPage('subpackages/packageForCommunity/home/main', { as: people.founder })
  await app.tap('主页')
  await app.at('subpackages/packageForCommunity/profile/main')
  await app.page.locator('.post-card').filter({ visible: true }).first().locator('.words').tap()
  await app.at(route)
  await app.tap('更多操作')
  await app.tap('删除')
  // Set before the second tap, which confirms the question and sends the request.
  const deleting = app.hold(`POST ${api}/post/delete`)
  await app.tap('删除')
  await app.phone.fire('backKey')
  await app.at('subpackages/packageForCommunity/profile/main')
  deleting.release()
  await app.see('删除成功')
  // Waiting until the message has gone gives a mistaken step back time to happen before the page
  // is checked again.
  await app.dontSee('删除成功')
  await app.at('subpackages/packageForCommunity/profile/main')
})

test('the user\'s own post in review has no actions or comments; a missing post shows a message', async () => {
  const app = await openPage(`${route}?share_code=p134623`, { as: people.founder })
  await app.see('审核中')
  await app.dontSee('写下你的评论...')
  await app.tap('更多操作')
  await app.tap('删除')
  await app.see('删除后将无法恢复，请谨慎操作')
  await app.tap('删除')
  // The post was opened directly, with no page to go back to, so deleting it leads to the
  // community's home page.
  await app.at('subpackages/packageForCommunity/home/main')
})
