// @vitest-environment jsdom
import { afterEach, expect, test, vi } from 'vitest'
import { HttpFailure } from '@/phone/http'
import { hideToast, toastText } from '@/runtime/feedback'
import { requestV3 } from './request'
import { tellFailure } from './tell-failure'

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

test('the words of the network are for developers', () => {
  tellFailure(new HttpFailure('Failed to fetch'), '报名失败')
  expect(toastText.value).toBe('报名失败')
})
