/*
 * Pins down the pure rules of promotion: which ids count as real, how times are read, when a
 * voucher may take works, and how a refused form is worded. Most cases are tables of input and
 * expected result, with edge values next to each other.
 */
import { expect, test } from 'vitest'
import { canRefillRecord, fanqieRefillQuery, getRefillBlockReason } from './fanqie'
import { isPositiveId64, isUint64Text, toPositiveIdString } from './ids'
import { toSubmitErrorText } from './submit-error'
import { formatTimestamp, getKeywordExpireTime } from './times'

// The largest unsigned 64-bit number passes and the next one fails. 2 ** 53 fails as a number,
// since it is past the safe integers, yet passes as text.
test.each([
  ['18446744073709551615', true],
  ['18446744073709551616', false],
  ['1'.repeat(21), false],
  ['07', false],
  [0, false],
  [1.5, false],
  [2 ** 53, false],
  [String(2 ** 53), true],
  [undefined, false],
])('the id %j can be real: %j', (id, isReal) => {
  expect(isPositiveId64(id)).toBe(isReal)
})

// Long text is kept whatever its size, but the unsafe number 2 ** 60 gives an empty text. A typed
// count may be zero or have leading zeros.
test('ids without a limit, and counts that were typed', () => {
  expect([toPositiveIdString('9'.repeat(25)), toPositiveIdString(2 ** 60)]).toEqual(['9'.repeat(25), ''])
  expect(['0000', '00018446744073709551615', '18446744073709551616', '', '-1'].map(isUint64Text)).toEqual([true, true, false, false, false])
})

test('a time may come in seconds or milliseconds', () => {
  expect(formatTimestamp(1_766_448_000)).toBe(formatTimestamp('1766448000123'))
  expect(['0', 0, '', 'soon', undefined].map(value => formatTimestamp(value))).toEqual(Array.from({ length: 5 }).fill('--'))
  // The expiry lies 180 days later, 15,552,000 seconds, and keeps the unit of the input:
  // milliseconds in, milliseconds out.
  expect([1_766_448_000, '1766448000000', 0, 'abc'].map(getKeywordExpireTime)).toEqual([1_782_000_000, 1_782_000_000_000, '', ''])
})

/**
 * A voucher that passes all checks; the cases below spoil it by a field or a few.
 */
const fanqie = { p_from: 3, fanqie_account_state: 1, can_refill: true, fanqie_keyword_id: '77', fanqie_binding_version: 2 }
test.each([
  ['of another source', { p_from: 5 }, true, ''],
  ['of the bound account', fanqie, true, ''],
  ['that must not be reported for', { ...fanqie, can_refill: 'true' }, false, ''],
  ['without its id', { ...fanqie, fanqie_keyword_id: 0 }, false, ''],
  ['of an earlier account', { ...fanqie, p_from: 1, record_source: 'fq', fanqie_account_state: '2' }, false, '历史账号：番茄账号绑定已变更，该记录无法继续回填或更新状态'],
  ['of an unknown account', { ...fanqie, fanqie_account_state: undefined }, false, '暂未确认该记录属于当前番茄账号，无法回填，请核对账号及记录'],
])('a voucher %s', (_, record, can, reason) => {
  expect([canRefillRecord(record), getRefillBlockReason(record)]).toEqual([can, reason])
})

test('the ids of 番茄 are sent only for its own vouchers', () => {
  // The source given as second argument wins over the record's own `p_from`.
  expect([fanqieRefillQuery(fanqie), fanqieRefillQuery(fanqie, 5), fanqieRefillQuery({ p_from: 3 })]).toEqual(['fanqieKeywordId=77&fanqieBindingVersion=2', '', ''])
})

// The row prefix is cut off, and a message of which nothing is left falls back, as does one with
// internal words.
test.each([
  [{ data: { message: '第3条导入数据校验失败： 关键词重复' } }, '关键词重复'],
  [{ data: { msg: '缺少project_id' } }, '项目信息缺失，请刷新后重试'],
  [{ message: 'invalid value for int32 field contentTab' }, '书单参数异常，请刷新后重试'],
  [{ data: { detail: 'SQL syntax' } }, '提交失败'],
  [{ data: { message: '导入' } }, '提交失败'],
  [undefined, '提交失败'],
])('%j is told as "%s"', (error, told) => {
  expect(toSubmitErrorText(error, '提交失败')).toBe(told)
})
