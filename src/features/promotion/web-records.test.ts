/*
 * Checks how records of web platforms are recognised and read, and how form rows for them are
 * shown, validated and sent. The records are plain objects with the same value under different
 * names and in different parts, because the lookups must cope with all of these. The form tests
 * work on rows that validation changes in place.
 */
import type { WebPlatformField } from './form-rows'
import { expect, test } from 'vitest'
import { buildFormRowsPayload, canonicalFieldKey, createFormRow, getFieldOptions, getVisibleFields, validateFormRows } from './form-rows'
import { toFormField } from './tasks/apply/web-application'
import { shownValue } from './tasks/fields/form-field'
import { extractRecordFields, fieldsParam, formatDouyinAccountText, getQfyWebKeywordRecordId, getRecordBookInfo, isDouyinAccountRecord, isQfyWebBookRecord } from './web-records'

/**
 * Has no platform id, so the plan, the first promoted platform and the Douyin uid must decide
 * together. A platform id of 5 or 902 settles it before they are looked at; 1 is no web platform
 * and leaves it to them.
 */
const planned = { plan_id: 'qfy_web_backfill:1', promote_platform: [1], fields: { douyin_uid: '88' } }
test.each([
  [{ platform_id: 902, keyword: '锦书' }, true],
  [{ platform_id: 5, ...planned }, false],
  [{ platform_id: 1, ...planned }, true],
  [{ ...planned, keyword: '锦书' }, false],
  [{ ...planned, promote_platform: [2] }, false],
  [{ ...planned, fields: {} }, false],
])('%j is known by its account: %j', (record, isAccount) => {
  expect(isDouyinAccountRecord(record)).toBe(isAccount)
})

test('a book is one by its platform, or by its keyword\'s id', () => {
  expect([{ project: { platform_id: '10' } }, { record_source: 'qfy_web_keyword', fields: { bookID: 7 } }, { record_source: 'qfy_web_keyword' }, { platform_id: 902 }]
    .map(record => isQfyWebBookRecord(record))).toEqual([true, true, false, false])
  // A name equal to the id is no name, so "7" is dropped even though the id came as a number.
  expect(getRecordBookInfo({ push_content: '7', book_id: 7, bookAuthor: '山禾' })).toEqual({ id: '7', name: '', author: '山禾' })
})

test('the id of a keyword counts only on web platforms', () => {
  // The first has an id but no sign of a web platform, so it gives nothing. The third has both in
  // its fields.
  expect([{ keyword_record_id: 5 }, { plan_id: 'qfy_web_keyword:5', keyword_record_id: 5 }, { fields: { qfyWebPlatformId: 10, keywordRecordId: 6 } }]
    .map(getQfyWebKeywordRecordId)).toEqual(['', '5', '6'])
})

test('values are found under other names, the record before its parts', () => {
  const record = { apply_code: '锦书', fields: { douyin_nickname: '橙子', unique_id: ' ' }, account: { unique_id: 'dy1', account_name: '旧名', douyin_uid: 0 } }
  // The blank unique_id in the fields is skipped in favour of the account's, and a uid of 0 counts
  // as none and is left out.
  expect(extractRecordFields(record)).toEqual({ credential: '锦书', keyword: '锦书', douyinNickname: '橙子', douyinUniqueId: 'dy1', accountNickname: '旧名' })
  expect(formatDouyinAccountText(record)).toBe('橙子（dy1）')
  expect(fieldsParam({ a: '', b: undefined })).toBe('')
})

const field = (key: string, more: Partial<WebPlatformField> = {}): WebPlatformField => ({ key, label: key, type: 'text', required: false, visible: true, sort: 0, options: [], placeholder: '', ...more })

test('rows ask for what a web platform wants to know, and never for its secret', () => {
  const fields = [field('b', { sort: 2 }), field('Authorization'), field('a', { required: true, label: '书名' }), field('c', { visible: false }), field('home_screenshot_url', { label: '截图' })]
  // Sorted by sort, not by the order given: a and the screenshot have 0, b has 2.
  expect(getVisibleFields(fields).map(({ key, label }) => `${key} ${label}`)).toEqual(['a 书名', 'home_screenshot_url 主页截图', 'b b'])
  const rows = [createFormRow(), createFormRow()]
  expect(validateFormRows(rows, fields)).toBe(false)
  // Validation goes on after the first bad row, so both rows have their message.
  expect(rows.map(({ errors }) => errors)).toEqual([{ a: '请输入书名' }, { a: '请输入书名' }])
  rows.forEach((row, index) => { row.values = { a: '锦书', b: index ? '' : 1, Authorization: 'x' } })
  expect(validateFormRows(rows, fields)).toBe(true)
  // The shared value 9 fills b only where the row left it empty; the first row keeps its 1. The
  // empty d isn't sent.
  expect(buildFormRowsPayload(rows, fields, { b: 9, d: '' })).toEqual([{ a: '锦书', b: 1 }, { a: '锦书', b: 9 }])
  expect(canonicalFieldKey({ key: 'bookauther' })).toBe('douyinUid')
})

test('choices have names and values of many kinds', () => {
  const choice = field('genre', { type: 'enum', options: ['甲', { name: '乙', id: 2 }] })
  expect(getFieldOptions(choice)).toEqual([{ label: '甲', value: '甲' }, { label: '乙', value: 2 }])
  // The typed "2" finds the numeric value 2, and a value without a choice is shown as it is.
  expect(['2', '丙', ''].map(value => shownValue(toFormField(choice), value))).toEqual(['乙', '丙', ''])
})
