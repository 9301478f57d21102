// @vitest-environment jsdom
import { afterEach, expect, test, vi } from 'vitest'
import { HttpFailure } from '@/phone/http'
import { hideToast, modals, toastText } from '@/runtime/feedback'
import { LoginTokenStore } from '../login/login-token'
import { greetUser } from '../login/user-bound'
import { requestV3 } from './request'
import { doubtOf, tellFailedDeed, tellFailure } from './tell-failure'

afterEach(hideToast)

const answerWith = (status: number, body: object) =>
  vi.stubGlobal('fetch', () => Promise.resolve(new Response(JSON.stringify(body), { status })))

test.each<[string, number, object, boolean, string]>([
  ['a refusal in the answer', 200, { code: 9, http: 400, message: '名额已满' }, false, '名额已满'],
  ['a refusal without a reason', 200, { code: 9, http: 400 }, false, '报名失败'],
  ['what the request layer has told', 400, { message: '名额已满' }, false, '名额已满'],
  ['what it was asked not to tell', 400, { message: '名额已满' }, true, '名额已满'],
  ['an answer that can\'t be read', 200, { code: 0, http: 200, data: 7 }, false, '报名失败'],
])('%s is told once', async (_name, status, body, ignoreDefaultErrorToast, said) => {
  answerWith(status, body)
  const read = () => { throw new Error('no list') }
  const failure: unknown = await requestV3({ url: '/api/x', ignoreDefaultErrorToast, read }).catch(failure => failure)
  tellFailure(failure, '报名失败')
  expect(toastText.value).toBe(said)
  hideToast()
  tellFailure(failure, '报名失败')
  expect(toastText.value).toBe('')
})

test('network errors are written for developers, so the user reads another text', () => {
  tellFailure(new HttpFailure('Failed to fetch'), '报名失败')
  expect(toastText.value).toBe('报名失败')
})

test.each([
  ['系统繁忙，请稍后再试', '系统繁忙'],
  ['提现失败，请再试一次', '提现失败'],
  ['网络异常，请检查网络后重试', '网络异常'],
  ['提现失败，请刷新后重试', '提现失败'],
  ['收款账户不可用，请更换', '收款账户不可用，请更换'],
  ['提现申请失败请重试', '提现申请失败'],
  ['收款账户不可用，请更换后重试', '收款账户不可用，请更换后重试'],
  ['账户异常：请稍后再试。', '账户异常'],
  ['提交失败，请重新提交', '提交失败'],
  ['系统繁忙（请稍后再试一次）', '系统繁忙'],
  ['请重新绑定收款账户', '请重新绑定收款账户'],
  ['银行维护中，提现稍后到账', '银行维护中，提现稍后到账'],
])('a doubt leaves out the advice to try again: %s', async (message, doubt) => {
  answerWith(200, { code: 500, http: 500, message })
  expect(doubtOf(await requestV3({ url: '/api/x', ignoreDefaultErrorToast: true }).catch((failure: unknown) => failure))).toBe(doubt)
})

test('after their login has ended, the sender is asked when they are back; another user isn\'t', async () => {
  vi.stubGlobal('fetch', () => new Promise(() => {}))
  LoginTokenStore.saveLoginToken('bearer', 'a')
  greetUser(1)
  const sending = requestV3({ url: '/api/withdraw', method: 'POST' }).catch((failure: unknown) => tellFailedDeed(failure, { deed: '提现', records: '/records' }))
  LoginTokenStore.clearLoginToken()
  // The request ends at once, so a guest who returns to the form isn't blocked.
  await sending
  const asked = [2, 1, 1].map((id, login) => {
    LoginTokenStore.saveLoginToken('bearer', `b${login}`)
    greetUser(id)
    return modals.length
  })
  expect(asked).toEqual([0, 1, 1])
  modals[0]!.answer('cancel')
})
