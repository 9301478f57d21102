/*
 * Walks through the application page in a browser: tests open it at an address as one of the
 * sandbox people, tap and type by the texts on the screen, and then check what is shown and what
 * was sent. The address decides the case: `masterAuthorId` starts a new application for a
 * streamer, `applicationId` continues an existing one. Answers of the back end are held, replaced
 * or failed on purpose, so the order of those calls relative to the taps is part of what is
 * tested.
 */
import { Buffer } from 'node:buffer'
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder, staff, staffOnBrokerage, staffWithoutCommission } from '../../../../../sandbox/world/people'

const PAGE = 'subpackages/packageForLiveSlice/apply-authorization/main'
const CREATE = 'POST /api/slice/v1/koc_application/create'

test('a user applies for a streamer, even if the inviter is no longer valid', async () => {
  const app = await openPage(`${PAGE}?masterAuthorId=550170`, { as: founder, storage: { liveSliceChannelId: '31' }, time: new Date() })
  // The rules can be accepted only after some seconds.
  await app.see('切片须知')
  // The accept button is waited for on the page's own clock, which is moved on by 11 seconds
  // instead of really waiting.
  await app.clock.runFor(11_000)
  await app.tap('我知道啦')
  await app.see('南枝深夜直播间')
  await app.page.getByRole('radio', { name: /国风首饰·沈知意/, checked: true }).waitFor()

  await app.tap('提交审核')
  await app.see('请输入手机号')
  // Ten digits: the field is no longer empty, so the rule for a missing number passes and the one
  // for a wrong number gives the message.
  await app.type('请输入抖音号注册手机号，用于后续授权', '1380000000')
  await app.tap('提交审核')
  await app.see('请输入正确的手机号')
  // The spaces must be gone in the request, which is expected to carry 13800000001.
  await app.type('请输入抖音号注册手机号，用于后续授权', '138 0000 0001')
  await app.type('请输入微信号', 'orange')
  await app.choosePicture('上传截图')

  // Makes every file a clip of 45 seconds.
  await app.page.evaluate(() => {
    // Not a whole number, because `describeSample` rounds it: 45.4 is sent as 45.
    Object.defineProperty(HTMLMediaElement.prototype, 'duration', { get: () => 45.4 })
    Object.defineProperty(HTMLMediaElement.prototype, 'src', {
      get: () => '',
      // The event fires in a later task, so the handler is found even when it is set after `src`.
      set(this: HTMLMediaElement) { setTimeout(() => this.onloadedmetadata?.(new Event('loadedmetadata'))) },
    })
  })
  // Listening starts before the tap; the other way round, the chooser could open unnoticed.
  const [chooser] = await Promise.all([app.page.waitForEvent('filechooser'), app.tap('上传样片')])
  // The upper-case ending must still count as mov and give video/quicktime. The content has four
  // bytes, hence the `size_bytes` of '4' below.
  await chooser.setFiles({ name: 'walk.MOV', mimeType: 'video/quicktime', buffer: Buffer.from('clip') })
  await app.page.getByLabel('上传样片').locator('img').waitFor()

  await app.tap('提交审核')
  await app.see('当前渠道已失效')
  await app.tap('继续申请')
  await app.see('正在审核中')
  await app.see('国风首饰·沈知意')
  const [first, second] = app.requests(CREATE).map(({ body }) => body as Record<string, unknown>)
  expect(first).toMatchObject({ channel_id: '31', master_author_id: '550170', phone: '13800000001', sample_video: { mime: 'video/quicktime', duration_sec: 45, size_bytes: '4' } })
  // Continuing sends the application again without the channel from the storage, so an expired
  // inviter doesn't stop the user.
  expect(second).not.toHaveProperty('channel_id')
})

test('the applicant confirms the streamer, or chooses another one', async () => {
  const app = await openPage(`${PAGE}?applicationId=77004`, { as: staffOnBrokerage })
  await app.see('资料审核通过')
  await app.tap('我要变更 IP')
  await app.tap(/^老周说茶/)
  await app.see('达人开放名额已满')
  await app.tap('取消')
  await app.see('山野干货铺')
  // The user has confirmed, but the new state isn't loaded yet, and an earlier request still answers with the old one.
  const DETAIL = 'GET /api/slice/v1/koc_application/detail'
  // The promise below runs its function at once, so this is replaced by the real resolver before
  // anything can call it.
  let tellEarlier = () => {}
  const earlier = new Promise(resolve => tellEarlier = () => resolve({ code: 0, http: 200, data: { application: { application_id: '77004', state: 12, master_author_id: '550121' } } }))
  const looked = app.requests(DETAIL).length
  app.hold(DETAIL)
  // With `looked` at 1, the second request gets the earlier, still unanswered promise, and from
  // the third on they fail.
  await app.answer(DETAIL, () => (app.requests(DETAIL).length > looked + 1 ? 'fail' : earlier) as never)
  await app.phone.fire('miniProgramReturn')
  // The earlier request must be on its way before the user confirms; otherwise the two would swap
  // their answers.
  await expect.poll(() => app.requests(DETAIL).length).toBe(looked + 1)
  await app.tap('确认并提交审核')
  await app.see('加载失败，点击重试')
  // The old answer, still in state 12, arrives after the newer request has failed. It must not
  // bring back the page for confirming.
  tellEarlier()
  await app.answerAsUsual()
  await app.tap('加载失败，点击重试')
  await app.see('IP信息审核中')
  await app.dontSee('资料审核通过')
  await expect.poll(() => app.requests('POST /api/slice/v1/koc_application/intent')[0]!.body).toEqual({ application_id: '77004', master_author_id: '550121', expected_state: 12 })
})

test('after a refusal another streamer can be chosen, and a reload keeps the choice', async () => {
  const app = await openPage(`${PAGE}?applicationId=77005`, { as: staffWithoutCommission })
  await app.see('驳回原因：账号内容与达人品类不符')
  await app.page.getByRole('radio', { name: /老周说茶/, checked: true }).waitFor()
  // Without the fields that some services leave out.
  await app.answer('GET /api/slice/v1/koc_application/ip_recommendations', { code: 0, http: 200, data: { ip_author_list: [{ author_id: '550128', author_info: { nickname: '新来的达人' } }] } })
  // The search sends a new request, which gets the short row set just above.
  await app.type('搜索合作达人名称', '新来')
  await app.tap(/新来的达人/)
  const DETAIL = 'GET /api/slice/v1/koc_application/detail'
  const looked = app.requests(DETAIL).length
  await app.phone.fire('miniProgramReturn')
  await expect.poll(() => app.requests(DETAIL).length).toBe(looked + 1)
  // The poll only shows that the request was sent. Without this pause the next check could pass
  // before the answer has had a chance to reset the choice.
  await app.page.waitForTimeout(300)
  await app.page.getByRole('radio', { name: /新来的达人/, checked: true }).waitFor()
  await app.tap('我已修改，提交 IP 复审')
  await app.see('IP信息审核中')
  await expect.poll(() => app.requests('POST /api/slice/v1/koc_application/intent')[0]!.body).toMatchObject({ expected_state: 13, master_author_id: '550128' })
})

test('a change that comes too late shows the current state of the application', async () => {
  const app = await openPage(`${PAGE}?applicationId=77003`, { as: staff })
  // Status 409 is what `isStateConflict` takes as a change made elsewhere.
  await app.answer('PUT /api/slice/v1/koc_application/review_ip', { status: 409 })
  await app.tap('修改意向 IP ›')
  // Nobody can be sent before it is known whether the tapped streamer accepts the account.
  const check = app.hold('POST /api/slice/v1/author/get_koc_author_list')
  await app.tap(/^阿梨护肤研究所/)
  await app.page.getByRole('button', { name: '确认修改', disabled: true }).waitFor()
  check.release()
  await app.tap('确认修改')
  await app.dontSee('意向 IP 编辑')
  // The request names both the new streamer, 550142, and the one the user saw before, 550107, so
  // that the back end can notice a change of either state or streamer.
  await expect.poll(() => app.requests('PUT /api/slice/v1/koc_application/review_ip')[0]!.body).toMatchObject({ master_author_id: '550142', expected_state: 1, expected_master_author_id: '550107' })
  // One request came from opening the page, the second from loading the current state after the
  // conflict.
  await expect.poll(() => app.requests('GET /api/slice/v1/koc_application/detail')).toHaveLength(2)
})

test('a user without a preferred streamer can apply even if the one in the link can\'t be loaded', async () => {
  const app = await openPage(`${PAGE}?masterAuthorId=550107`, { as: founder, time: new Date() })
  await app.answer('GET /api/slice/v1/author/ip_author_list', { status: 500 })
  // The failing answer was set after the page had opened, so the page has to start again to meet
  // it.
  await app.page.evaluate(() => location.reload())
  await app.see('切片须知')
  await app.clock.runFor(11_000)
  await app.tap('我知道啦')
  await app.see('加载失败，请重试')
  // Which accounts may apply depends on the streamer.
  await app.see('正在加载...')
  // The phone is empty too, but the rule for a failed look-up comes first and gives the message.
  await app.tap('提交审核')
  await app.see('IP校验失败，请重试')
  await app.tap(/^无意向 IP/)
  await app.dontSee('正在加载...')
  await app.tap('提交审核')
  // Reaching the phone rule proves that the look-up no longer blocks, and that an account and the
  // choice of no streamer both count as filled in.
  await app.see('请输入手机号')
})
