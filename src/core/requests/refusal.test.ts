/*
 * Runs failures of many shapes through two questions: whether the back end decided against the
 * request, and whether that decision is final.
 */
import { expect, test } from 'vitest'
import { HttpFailure } from '@/phone/http'
import { isRefused, markTold, Refused, saysNo } from './refusal'

// The status decides, not the text. A bare code without a status counts as 200, so 2001 is a
// refusal; `Refused({})` has neither and counts as 500. Errors other than `Refused` are read as
// empty, so a `DOMException`'s own code is ignored.
test.each([
  ['a reason of the back end', { statusCode: 400, data: { message: '余额不足' } }, true],
  ['a busy back end that has words for it', { statusCode: 500, data: { message: '系统繁忙' } }, false],
  ['a refusal without a reason', { statusCode: 400, data: {} }, true],
  ['a code at HTTP 200', new Refused({ http: 200, code: 5 }), true],
  ['a code of the older API', { code: 2001 }, true],
  ['no network', new HttpFailure('timeout'), false],
  ['an error of the browser, which has codes, too', new DOMException('gone', 'AbortError'), false],
  ['a gateway\'s page', { statusCode: 502, data: '<html>' }, false],
  ['a gateway that has words for it', { statusCode: 504, data: { message: 'upstream timed out' } }, false],
  ['half an answer', new Refused({}), false],
  ['the back end broke down', new Refused({ http: 500, code: 9 }), false],
])('%s: refused %s', (_name, failure, refused) => expect(isRefused(failure)).toBe(refused))

// 401 and 429 are refusals for `isRefused`, but not final: the first is marked as told, the second
// is the rate limit.
test.each([
  ['a code at HTTP 200', new Refused({ http: 200, code: 5 }), true],
  ['a reason with an HTTP status', { statusCode: 400, data: { message: '已冻结' } }, true],
  ['asked too often', { statusCode: 429, data: { message: '请求过于频繁' } }, false],
  ['an expired login', markTold({ statusCode: 401, data: {} }), false],
  ['no network', new HttpFailure('timeout'), false],
])('%s: the answer is no %s', (_name, failure, isNo) => expect(saysNo(failure)).toBe(isNo))
