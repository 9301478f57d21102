/*
 * The market's tabs are tested with different users: finding streamers, invitations, the workbench
 * and the earnings. Much of it is about timing, so answers are held back, made to fail or released
 * late, and the requests are counted afterwards. Where an answer must be replaced before the
 * market first asks, the test opens the gallery and then changes the address. Requests are kept in
 * order, so `at(-1)` is the latest.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder, newcomer, staff, staffOnBrokerage } from '../../../../../sandbox/world/people'

const HUB = 'subpackages/packageForLiveSlice/talent-market/main'
const TALENTS = 'GET /api/slice/v1/author/ip_author_list'

test('a newcomer searches for a streamer without success, and can still apply', async () => {
  const app = await openPage(HUB, { as: newcomer })
  await app.see('林小满的衣橱')
  await app.see('642.5w+')
  await app.see('15.5%')
  await app.type('搜索达人昵称', '没有的人')
  await app.see('无意向 IP？')
  await expect.poll(() => app.requests(TALENTS).at(-1)!.query).toMatchObject({ keyword: '没有的人', page: '1', is_show: '1' })
  // Clearing must add exactly one request. A search still waiting to be sent when the field is
  // cleared would add a second.
  const asked = app.requests(TALENTS).length
  await app.tap('清空')
  await app.see('林小满的衣橱')
  // Longer than the search waits for another letter.
  await app.page.waitForTimeout(500)
  expect(app.requests(TALENTS)).toHaveLength(asked + 1)
  await app.type('搜索达人昵称', '没有的人')
  await app.see('无意向 IP？')
  await app.tap('先申请合作')
  // The id 0 stands for no particular streamer.
  await app.at('subpackages/packageForLiveSlice/apply-entry/main?masterAuthorId=0')
})

test('an invitation shows the inviter\'s streamers; with several inviters the user can choose', async () => {
  // The whole invitation is packed into one `scene` value, with its parts divided by semicolons;
  // the empty `pSlotId` is ignored in favour of the channel.
  const app = await openPage(`${HUB}?scene=${encodeURIComponent('channelId=12;pSlotId=')}`, { as: newcomer })
  await app.see('星河切片联盟')
  await expect.poll(() => app.requests(TALENTS).at(-1)?.query.channel_id).toBe('12')

  // Cutting the address at the question mark keeps the route and replaces the scene by a plain
  // `pSlotId`.
  await app.page.goto(`${app.page.url().split('?')[0]}?pSlotId=12`)
  await app.tap(/^校园推广位/)
  await app.tap(/^星河切片联盟/)
  await expect.poll(() => app.requests(TALENTS).at(-1)?.query).toMatchObject({ channel_id: '12' })
  // Choosing an inviter replaces the slot, so the two are not sent together.
  expect(app.requests(TALENTS).at(-1)!.query).not.toHaveProperty('promotion_slot_id')
})

test('an applicant who waits for a review is told so, and can\'t open the workbench', async () => {
  const app = await openPage(HUB, { as: staff })
  await app.see('合作进度更新')
  await app.tap('取消')
  // While the answer is held back, the tapped tab is already shown as selected; the applicant is
  // sent on to the progress page once it arrives.
  const applications = app.hold('GET /api/slice/v1/koc_application/list')
  await app.tap('工作台')
  await app.page.getByRole('tab', { name: '工作台', selected: true }).waitFor()
  applications.release()
  await app.see('完成合作流程后可进入工作台')
  await app.at('subpackages/packageForLiveSlice/apply-progress/main?apply_id=77003')
})

test('a new mentor is introduced again until the back end has stored that the applicant has read it', async () => {
  const ACK = 'POST /api/slice/v1/koc_application/mentor_notice_ack'
  const app = await openPage(HUB, { as: staffOnBrokerage })
  // The notice closes although storing fails, so the user isn't held up. It returns after the
  // reload, and the same application is reported a second time.
  await app.answer(ACK, { code: 5, http: 200 })
  await app.see('切片导师小禾')
  await app.tap('我知道了')
  await app.dontSee('已为您分配导师')
  await app.answerAsUsual()
  await app.page.reload()
  await app.see('切片导师小禾')
  await app.tap('我知道了')
  await app.dontSee('已为您分配导师')
  await expect.poll(() => app.requests(ACK).map(({ body }) => body)).toEqual([{ application_id: '77004' }, { application_id: '77004' }])
})

test('a late answer doesn\'t replace the tapped tab', async () => {
  const app = await openPage('gallery', { as: founder })
  const applications = await app.hold('GET /api/slice/v1/koc_application/list')
  await app.page.goto(`${app.page.url().split('#')[0]}#/${HUB}`)
  await app.tap('工作台')
  await app.tap('订单收益')
  await app.see('预估总收入')
  applications.release()
  // The late answer gets half a second to do harm; without the pause the next check could pass
  // before it had any effect.
  await app.page.waitForTimeout(500)
  await app.see('预估总收入')
})

test('the first tab opens even if the user has visited another page meanwhile', async () => {
  const app = await openPage('gallery', { as: founder })
  const applications = await app.hold('GET /api/slice/v1/koc_application/list')
  await app.page.goto(`${app.page.url().split('#')[0]}#/${HUB}`)
  // The user leaves before the first tab is decided, and the answer arrives while another page is
  // open. On return the tab must still open.
  await app.tap('AI成片')
  await app.at('subpackages/packageForLiveSlice/one-key-compose/main')
  applications.release()
  await app.tap('返回')
  await app.see('深夜厨房直播间')
})

test('an invitation is kept until the back end has answered', async () => {
  const BIND = 'GET /api/slice/v1/channel_invite/bind'
  const app = await openPage('gallery', { as: newcomer })
  await app.answer(BIND, 'fail')
  await app.page.goto(`${app.page.url().split('#')[0]}#/${HUB}?scene=${encodeURIComponent('channelId=12;pSlotId=')}`)
  await expect.poll(() => app.requests(BIND).length).toBe(1)
  await app.see('林小满的衣橱')
  await app.answerAsUsual()
  // The address carries no invitation here, so it can only come from what the browser has stored.
  // The reload starts the app anew.
  const visitAgain = () => app.page.evaluate((hub) => {
    location.hash = `#/${hub}`
    location.reload()
  }, HUB)
  // The market doesn't wait for the answer, and doesn't change while the user may be tapping.
  const late = app.hold(BIND)
  await visitAgain()
  await expect.poll(() => app.requests(BIND).length).toBe(2)
  await app.see('林小满的衣橱')
  late.release()
  // The stored invitation goes once the back end has answered, but the list on screen stays as it
  // was until the next visit.
  await expect.poll(() => app.page.evaluate(() => localStorage.getItem('liveSliceCodeChannelId'))).toBeNull()
  await app.dontSee('星河切片联盟')
  await visitAgain()
  await app.see('星河切片联盟')

  // A busy back end has decided nothing, so the next visit sends the invitation again. A refusal is an answer.
  await app.answer(BIND, { status: 500 })
  await app.page.goto(`${app.page.url().split('#')[0]}#/${HUB}?pSlotId=12`)
  await expect.poll(() => app.requests(BIND).length).toBe(3)
  await app.answer(BIND, { code: 9, http: 400 })
  await visitAgain()
  await expect.poll(() => app.requests(BIND).length).toBe(4)
  await visitAgain()
  await app.see('星河切片联盟')
  // The four are the failure, the late success, the status 500 and the refusal. The visits after
  // the success and after the refusal send nothing.
  expect(app.requests(BIND)).toHaveLength(4)
})

test('a new slicer prepares the account step by step', async () => {
  const steps = 'POST /api/slice/v1/author/newbiz_guide_record'
  const app = await openPage('gallery', { as: founder })
  await app.answer('POST /api/slice/v1/author/get_is_store_clear_add', { code: 0, http: 200, data: { newbiz_guide: 2 } })
  // The step is refused once with a text of the back end, which the user must see, and the same
  // button then has to work again.
  await app.answer(steps, { code: 5, http: 200, message: '账号还在审核' })
  await app.page.goto(`${app.page.url().split('#')[0]}#/${HUB}`)
  await app.tap('我已隐藏无关视频')
  await app.see('账号还在审核')
  await app.answerAsUsual()
  await app.tap('我已隐藏无关视频')
  await app.tap('一键处理')
  await app.see('确认授权后将为您删除当前橱窗商品')
  await app.tap('确定')
  await app.see('您已完成切片必做，可以开始选品和剪辑素材啦~')
  // Both requests carry the same step: the refused one and its repetition. Emptying the showcase
  // afterwards adds no third.
  await expect.poll(() => app.requests(steps).map(({ body }) => body)).toEqual(Array.from({ length: 2 }, () => ({ ip_author_id: '550100', newbiz_guide: 3 })))
})

test('goods that aren\'t the streamer\'s leave the showcase', async () => {
  const app = await openPage(HUB, { as: founder })
  await app.see('个非货盘商品，请立即清理')
  await app.tap('立即清理')
  await app.tap('确认')
  await app.see('清理成功')
  // The goods are asked for once on opening and once more after the clearing, which makes the
  // notice disappear.
  await expect.poll(() => app.requests('GET /api/slice/v1/author/koc_author_no_store_product').length).toBe(2)
  await app.dontSee('个非货盘商品，请立即清理')
})

test('a list that fails can be loaded again', async () => {
  const app = await openPage('gallery', { as: newcomer })
  await app.answer(TALENTS, { code: 9, http: 500 })
  await app.page.goto(`${app.page.url().split('#')[0]}#/${HUB}`)
  await app.see('达人推荐加载失败，请重试')
  await app.tap('重新加载')
  await expect.poll(() => app.requests(TALENTS).length).toBe(2)
})

test('a company sees the earnings of its clips, and filters the orders', async () => {
  // The link opens the orders, even with an invitation left from an earlier visit.
  const app = await openPage(`${HUB}?tab=2&start_at=1766000000&end_at=1766999999`, { as: founder, storage: { liveSliceCodeChannelId: '12' } })
  const orders = 'GET /api/slice/v1/order/list'
  await app.see('预估总收入')
  // The seconds from the link reach the order request unchanged, as text.
  await expect.poll(() => app.requests(orders).at(-1)?.query).toMatchObject({ pay_success_time_start: '1766000000', pay_success_time_end: '1766999999' })
  await expect.poll(() => app.requests('GET /api/slice/v1/channel_invite/bind')).toHaveLength(1)
  // In China's time, 1766000000 is 03:33 on 18 December; in UTC it would still be the 17th.
  await app.see('2025-12-18 至 2025-12-29')
  const sales = app.page.getByRole('button', { name: /^总销售额/ })
  // Only the totals fail when the period changes; the retry loads them again.
  await app.answer('GET /api/slice/v1/order/list_total', { code: 5, http: 200 })
  await app.tap('全部')
  await app.see('收益加载失败')
  // The figures of other days would mislead.
  expect(await sales.textContent()).toContain('--')
  await app.answerAsUsual()
  await app.tap('重试')
  await sales.filter({ hasText: /\d/ }).waitFor()
  // All days are requested with an empty start instead of leaving the field out.
  await expect.poll(() => app.requests('GET /api/slice/v1/order/list_total').at(-1)!.query.pay_success_time_start).toBe('')
  await app.tap('筛选')
  // A state alone is not enough for the filter: it is accepted only after a period has been
  // chosen.
  await app.tap('已结算')
  await app.tap('确认')
  await app.see('付款时间、结算时间、入账时间至少选择一项')
  await app.tap(/^付款时间/)
  await app.page.locator('.calendar-day.edge').tap()
  await app.tap('确定')
  await app.tap('确认')
  await expect.poll(() => app.requests(orders).at(-1)!.query).toMatchObject({ flow_point: 'settle', pay_success_time_start: expect.stringMatching(/^\d+$/) })
  // The totals above are for all days, so the list shows its own period.
  await app.see(/^付款时间 \d{4}-\d\d-\d\d$/)
})
