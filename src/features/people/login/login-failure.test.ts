/*
 * Checks the text a user gets for a failed login: readable messages are passed on trimmed, known
 * network errors get fixed texts, the rest `OTHER`.
 */
import { expect, test } from 'vitest'
import { HttpFailure } from '@/phone/http'
import { loginFailureText } from './login-failure'

const OTHER = '登录失败，请稍后重试'

// 80 and 81 characters lie on either side of the limit in `isTechnical`.
test.each<[object, string]>([
  [{ msg: ' 密码错误 ' }, '密码错误'],
  [{ msg: '  ', data: { showMsg: '账号已冻结' } }, '账号已冻结'],
  [{ msg: '长'.repeat(80) }, '长'.repeat(80)],
  [{ msg: '长'.repeat(81) }, OTHER],
  [{ msg: 'TypeError: x is undefined' }, OTHER],
  [{ message: 'Network is down' }, '网络连接异常，请检查网络后重试'],
  [new HttpFailure('timeout'), '登录请求超时，请稍后重试'],
  [new HttpFailure('Failed to fetch'), '网络连接异常，请检查网络后重试'],
  [new Error('an empty text'), OTHER],
  [{ statusCode: 500, data: '<html>' }, OTHER],
])('%o is shown as %s', (failure, text) => {
  expect(loginFailureText(failure)).toBe(text)
})
