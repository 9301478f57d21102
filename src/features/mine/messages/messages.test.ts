/*
 * Drives the message centre as a logged-in user: first marking everything as read, then scrolling
 * through the messages of one scene. Answers are replaced to provoke a failure and restored with
 * `answerAsUsual`, and the recorded requests show what was sent.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder } from '../../../../sandbox/world/people'

const HOME = 'subpackages/packageForMessageCenter/home/main'
const READ = 'POST /api/message/v1/inbox_messages/read_all'
const LIST = 'POST /api/message/v1/inbox_messages/message_list'

test('all messages can be marked as read at once', async () => {
  const app = await openPage(HOME, { as: founder })
  await app.see('订单通知')
  await app.answer(READ, { status: 500 })
  await app.tap('全部已读')
  await app.see('操作失败，请稍后重试')
  await app.answerAsUsual()
  await app.tap('全部已读')
  await app.see('已将所有消息标为已读')
  await app.tap('全部已读')
  await app.see('暂无未读消息')
  // Three taps but two requests: the failed one and its repetition. The third tap finds nothing
  // unread and sends nothing.
  await expect.poll(() => app.requests(READ)).toHaveLength(2)
  await app.tap('返回')
  await app.at('pages/mine/main')
})

test('a scene shows its own messages page by page, and a message opens its page', async () => {
  const app = await openPage(HOME, { as: founder })
  await app.tap(/^订单通知/)
  await app.at('subpackages/packageForMessageCenter/detail/main')
  await app.tap('爆单提醒')
  await expect.poll(() => app.requests(LIST).at(-1)!.body).toMatchObject({ scene_id: '1', cursor: '' })
  // The wheel turns whatever lies under the mouse, so the pointer has to be over the page's
  // content first.
  await app.page.mouse.move(200, 500)
  await expect.poll(async () => {
    await app.page.mouse.wheel(0, 9000)
    return app.requests(LIST).at(-1)!.body
  }).toMatchObject({ scene_id: '1', cursor: '20' })
  await app.page.getByText('查看详情').first().tap()
  await app.at('pages/index/main')
})
