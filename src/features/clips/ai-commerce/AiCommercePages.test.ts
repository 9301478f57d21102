/*
 * Follows an account through the cooperation in the browser: the notice, the application, its
 * review, and the steps that bind it. Further tests cover a rejection, a list that fails to load,
 * and an application that waits for no step. The last one needs no browser and checks how
 * standingOf picks the application that counts.
 */
import { openPage } from '@test/open-page'
import { expect, test } from 'vitest'
import { founder } from '../../../../sandbox/world/people'
import { standingOf } from './application'

const AREA = 'subpackages/packageForAiCommerce'
const API = '/api/ai_commerce/v1/binding'
const v3 = (data: object) => ({ code: 0, http: 200, data })

test('an account applies, is accepted, and gets bound in three steps', async () => {
  const app = await openPage(`${AREA}/landing/main`, { as: founder, time: new Date() })
  await app.tap('去合作')
  await app.see('合作须知')
  // Moves the page's clock on by 11 seconds, so that the notice can be agreed to without a real
  // wait.
  await app.clock.runFor(11_000)
  await app.tap('我已知悉，确认合作')
  await app.type('请输入抖音号注册手机号，用于后续授权', '138 0000 0001')
  // The phone number passes, so the first problem left to report is the missing WeChat name.
  await app.tap('申请合作绑定')
  await app.see('请输入微信号')
  await app.type('请输入微信号', 'orange')
  await app.choosePicture('上传截图')
  await app.page.getByLabel('上传截图').locator('img').waitFor()
  // Holds back the list that is loaded after sending, to show that the button is already disabled
  // before the new state arrives.
  const list = await app.hold(`POST ${API}/apply_list`)
  await app.tap('申请合作绑定')
  await app.see('申请已提交')
  expect(await app.page.getByRole('button', { name: '申请合作绑定' }).isDisabled()).toBe(true)
  list.release()
  await app.see('当前状态：待审核')
  expect(await app.page.getByRole('button', { name: '待审核', exact: true }).isDisabled()).toBe(true)
  const [sent] = app.requests(`POST ${API}/create_apply`)
  // The phone number is sent without the blanks it was typed with.
  expect(sent!.body).toMatchObject({ phone: '13800000001', wechat: 'orange', auth_image_url: expect.stringContaining('ai-fashion') as string })

  const { author_id } = sent!.body as { author_id: string }
  await app.tap('返回')
  await app.tap('去合作')
  await app.clock.runFor(11_000)
  await app.tap('我已知悉，确认合作')
  // This label belongs to state 2, so the application has been accepted since the last visit.
  await app.tap('提交信息')
  await app.see(`dy_${author_id}`)
  await app.tap('确认')
  await app.see('请输入验证码')
  await app.type('请输入验证码', '123456')
  await app.tap('《用户授权协议》')
  await app.see('授权协议待配置')
  // Confirming before the agreement is accepted is refused, even with a code filled in.
  await app.tap('确认')
  await app.see('请仔细阅读并确认《用户授权协议》')
  await app.tap('我已阅读并同意')
  await app.tap('确认')

  await app.tap('我已授权，下一步')
  await app.see('请先在抖音完成账号绑定')
  // The first tap found no binding yet; this one goes on to the next step.
  await app.tap('我已授权，下一步')
  await app.tap('确认比例')
  await app.tap('我已绑定')
  await app.see('请先在抖音完成结算绑定')
  // After the refusal the ratio has to be confirmed once more before the binding is checked again.
  await app.tap('确认比例')
  await app.tap('我已绑定')
  await app.tap('关闭')
  await app.at('pages/inspection/main')
})

test('a rejection is shown once and leaves the form open; applying is impossible while the state is unknown', async () => {
  const app = await openPage(`${AREA}/apply-authorization/main`, { as: founder, time: new Date() })
  await app.answer(`POST ${API}/apply_list`, 'fail')
  // The first load had already succeeded; only a new one meets the failing answer.
  await app.page.reload()
  await app.see('合作须知')
  await app.clock.runFor(11_000)
  await app.tap('我已知悉，确认合作')
  await app.see('申请状态加载失败')
  expect(await app.page.getByRole('button', { name: '申请合作绑定' }).isDisabled()).toBe(true)
  // State 3 has no face, so nothing counts as current and the form stays open below the reason.
  await app.answer(`POST ${API}/apply_list`, v3({ list: [{ id: '9', state: 3, need_refuse_pop: 1, remark: '截图不清晰' }] }))
  await app.tap('重试')
  await app.tap('我知道了')
  await app.see('截图不清晰')
  await app.see('填写信息')
})

test('an application that waits for no step shows its state', async () => {
  const app = await openPage(`${AREA}/coop-bind/main?apply_id=1`, { as: founder })
  await app.answer(`POST ${API}/apply_detail`, v3({ item: { id: '1', state: 3 } }))
  await app.page.evaluate(() => location.reload())
  await app.see('当前状态：审核未通过')
  await app.tap('查看申请')
  await app.at(`${AREA}/apply-authorization/main`)
})

// Any application in a state with a face wins over a newer rejection, as b does over a. A
// rejection counts only if it is the newest: behind one in state 5 it is left out.
test.each([
  [[], undefined, undefined],
  [[{ id: 'a', state: 3 }, { id: 'b', state: 1 }], 'b', undefined],
  [[{ id: 'a', state: 3 }], undefined, 'a'],
  [[{ id: 'a', state: 5 }, { id: 'b', state: 3 }], undefined, undefined],
])('of %j, %s counts and %s was rejected', (applications, current, rejected) => {
  const standing = standingOf(applications)
  expect([standing.current?.id, standing.rejected?.id]).toEqual([current, rejected])
})
