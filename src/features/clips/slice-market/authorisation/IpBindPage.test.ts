/*
 * Binding a Douyin account to an application is played through in a real page, with the back end's
 * answers replaced where a test needs a failure. The constants name requests as a method and a
 * path, and the same names serve to set an answer and to look up what was sent. Two tests reach
 * the form from the progress list, so going back and entering again can be tried; the others go to
 * the address directly.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { staffWithoutCommission } from '../../../../../sandbox/world/people'

const PAGE = 'subpackages/packageForLiveSlice/ip-bind/main?apply_id=77006'
const DETAIL = 'GET /api/slice/v1/author/koc_author_apply_detail'
const SEND = 'POST /api/slice/v1/mcn/send_mcn_code'
const CHECK = 'POST /api/slice/v1/mcn/check_code_bind_account'
const REQUEST_ACCOUNT = 'POST /api/slice/v1/author/add_account_bind'

/**
 * Code 0 marks the request itself as successful; a refusal by Douyin is a second `code` inside
 * `data`.
 */
const answer = (data: object) => ({ code: 0, http: 200, data })
/** Waits for the owner's answers in the Douyin app. */
const waiting = (state: number, more = {}) => answer({ item: { id: 77006, state, koc_sharing_ratio: 2000, ...more } })

/**
 * The clock is moved on 11 seconds between the rules and their button. `enter` and `readRules` are
 * returned because the rules come up at every entry.
 */
async function openForm() {
  const app = await openPage('subpackages/packageForLiveSlice/apply-progress/main', { as: staffWithoutCommission, time: new Date() })
  const enter = () => app.page.locator('article', { hasText: '阿梨护肤研究所' }).getByRole('button').tap()
  async function readRules() {
    await app.see('切片须知')
    await app.clock.runFor(11_000)
    await app.tap('我知道啦')
  }
  await enter()
  await readRules()
  return { app, enter, readRules }
}

// The form names one problem at a time: phone number, then code, then agreement. Until all three
// are right, no check is sent.
test('an account is bound in three steps, two of them in the Douyin app', async () => {
  const { app } = await openForm()
  await app.see('（商品佣金的20%）')
  await app.type('请输入绑定手机号', '1380000000')
  await app.tap('确认')
  await app.see('请输入正确的手机号')
  // The spaces are dropped: the message further down shows 13800000001.
  await app.type('请输入绑定手机号', '138 0000 0001')
  await app.tap('确认')
  await app.see('请输入验证码')
  await app.type('请输入验证码', '123456')
  await app.tap('确认')
  await app.see('请仔细阅读并确认《切片用户授权协议》')
  expect(app.requests(CHECK)).toEqual([])

  await app.tap('我已阅读并同意')
  await app.tap('确认')
  await app.see('手机号13800000001关联的抖音号:')
  await app.see('橙子二号店')
  await app.tap('我知道啦')
  await app.type('请输入绑定手机号', '13800000004')
  // The code is accepted here, but loading the next step fails. The next tap must only load again,
  // so the checks stay at two: one for each phone number.
  await app.answer(DETAIL, { code: 5, http: 200 })
  await app.tap('确认')
  await app.see('加载失败，请重试')
  await app.answerAsUsual()
  await app.tap('确认')
  await app.see(/找到【账号绑定申请】/)
  // A code can be used once.
  expect(app.requests(CHECK)).toHaveLength(2)
  await expect.poll(() => app.requests(REQUEST_ACCOUNT).map(({ body }) => body)).toEqual([{ koc_apply_id: '77006' }])

  // The first tap finds no answer from the owner, shows the reminder and reloads; the second finds
  // the acceptance.
  await app.tap('我已授权，下一步')
  await app.see('请先在抖音完成账号绑定')
  await app.tap('我已授权，下一步')
  await app.see(/实际分成比例为20%/)
  await app.tap('确认比例')
  await app.see(/找到【结算绑定申请】/)
  await app.tap('我已绑定')
  await app.see('请先在抖音完成结算绑定')
  await app.tap('我已绑定')
  await app.at('subpackages/packageForLiveSlice/koc-four-piece/main?applicationId=77006')
})

test('the phone number and the wait for the next code are kept while the agreement is read, and when the page is opened again', async () => {
  const { app, enter, readRules } = await openForm()
  await app.type('请输入绑定手机号', '13800000004')
  await app.tap('获取验证码')
  await app.see('60s')
  await app.clock.runFor(10_000)
  await app.tap('《切片用户授权协议》')
  await app.at('subpackages/packageForspecial/web-view/main')
  await app.tap('返回')
  // Matches 0s to 49s, so a countdown that had started again at 60s would not fit.
  await app.see(/^[1-4]?\ds$/)
  expect(await app.page.getByPlaceholder('请输入绑定手机号').inputValue()).toBe('13800000004')

  await app.tap('返回')
  await app.see('我是有底线的哦~')
  await enter()
  await readRules()
  await app.see(/^[1-4]?\ds$/)
  // 10 s before the agreement, 11 s for the rules and these 40 s make 61 s, just past the wait of
  // 60 s.
  await app.clock.runFor(40_000)
  await app.see('获取验证码')
  await expect.poll(() => app.requests(SEND)).toHaveLength(1)
})

test('a request that Douyin refuses is explained; a refusal by the owner ends the binding', async () => {
  const app = await openPage('subpackages/packageForLiveSlice/talent-market/main', { as: staffWithoutCommission })
  // State 6 is `WAIT_ACCOUNT_BIND`, and the 1 makes loading the application send the request to
  // Douyin at once.
  await app.answer(DETAIL, waiting(6, { need_rebind_account: 1 }))
  // Code 1 has no tip of its own, so the account step falls back to its general one and E1 stays
  // hidden.
  await app.answer(REQUEST_ACCOUNT, answer({ code: 1, msg: 'E1' }))
  await app.answer('POST /api/slice/v1/author/is_bind_account', answer({ is_deny: true }))
  await app.page.evaluate(route => location.hash = `#/${route}`, PAGE)
  await app.see('账号绑定申请发起失败')
  await app.dontSee('E1')
  await app.tap('我知道啦')
  await app.tap('我已授权，下一步')
  await app.see('您已拒绝绑定，绑定流程结束')
  // The button is disabled in the 1.5 s before the page is left.
  await app.page.getByRole('button', { name: '我已授权，下一步', disabled: true }).waitFor()
  await app.at('subpackages/packageForLiveSlice/talent-market/main')
})

test('an application that has moved on opens its own page', async () => {
  const app = await openPage('subpackages/packageForLiveSlice/ip-bind/main?apply_id=77005', { as: staffWithoutCommission })
  await app.at('subpackages/packageForLiveSlice/apply-authorization/main?applicationId=77005')
})
