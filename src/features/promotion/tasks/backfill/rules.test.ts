/*
 * Checks the rules for reporting works without opening a page: which questions are kept and how
 * they are asked, which answers pass, what the address says about a voucher, and what is sent for
 * a work. Input is as loosely typed as the code has to accept it, with numbers as strings and JSON
 * inside strings. The date checks get a fixed today passed in, while the fallback for a missing
 * review date follows the real clock.
 */
import dayjs from 'dayjs'
import { expect, test } from 'vitest'
import { ProjectSource, PromotionPlatform } from '../../codes'
import { knownAnswer, readReportedVoucher, voucherCaption, voucherProblem } from './reported-voucher'
import { checkReport, readReportFields } from './task-report'
import { publishedWork, webWork, withoutDescribed } from './works'

const today = dayjs('2025-03-10T09:00').valueOf()

test('a report asks for what the platform needs, even when it is marked as optional', () => {
  // Rows 1 and 2 are optional but needed, one by its key and the other by part of its name. Row 3
  // counts only for Kuaishou, and row 4 is dropped. Rule 5 turns row 6 into a select although type
  // 2 means a picture; rule 9 means a date only with type 1, so row 8 stays a picture.
  const given = [
    { id: 1, bs: 'promotionUrl', type: 1, is_required: '0' },
    { id: 2, name: '请填作品发布日期（必看）', type: '1', data_type: '9' },
    { id: 3, name: '作品标题', type: '1' },
    { id: 4, name: '备注', type: '1' },
    { id: 5, name: '形式', type: 4, is_required: 1, children: [{ id: 51, name: '口播' }] },
    { id: 6, name: '区间', type: '2', data_type: '5', is_required: 1, select_arr: ['少', '多'] },
    { id: 7, name: '录屏', type: 3, is_required: 1 },
    { id: 8, name: '截图', type: '2', data_type: '9', is_required: 1 },
  ]
  const seen = (isKuaishou: boolean) => readReportFields(given, isKuaishou).map(({ id, control, options }) => [id, control, ...options.map(({ label }) => label)])
  expect(seen(false)).toEqual([[1, 'text'], [2, 'date'], [5, 'select', '口播'], [6, 'select', '少', '多'], [7, 'video'], [8, 'image']])
  expect(seen(true)).toContainEqual([3, 'text'])
})

test.each([{}, '[]', 0, null])('a question without options says so with %o, and is asked', (none) => {
  expect(readReportFields([{ bs: 'promotionUrl', type: '1', select_arr: none, children: none }], false)).toMatchObject([{ control: 'text', options: [] }])
})

test('a question that can\'t be read is an error', () => {
  // One unreadable row fails the whole list; skipping it would show a form that lacks a required
  // question.
  expect(() => readReportFields([{ bs: 'promotionUrl', type: '1' }, { bs: {}, is_required: 1 }], false)).toThrow()
})

// Both limits are allowed days: March 1 and 10 pass, February 28 and March 11 don't. The empty
// date is caught by the check for the field's type, which runs before the limits. A link may stand
// anywhere in the text, and its scheme may be in capitals.
test.each([
  ['promotionUrl', ' ', '请输入推广视频链接'],
  ['promotionUrl', 'v.douyin.example/abc', '请输入有效的链接'],
  ['promotionUrl', '看看这个 HTTPS://v.douyin.example/abc 复制打开', undefined],
  ['publishDate', '', '请输入日期'],
  ['publishDate', '2025-02-28', '发布日期不能早于项目发布时间'],
  ['publishDate', '2025-03-01', undefined],
  ['publishDate', '2025-03-10', undefined],
  ['publishDate', '2025-03-11', '发布日期不能晚于今天'],
])('%s "%s" is answered with %s', (bs, value, message) => {
  const fields = readReportFields([{ bs, name: '日期', type: '1' }], false)
  expect(checkReport(fields, { [bs]: value }, { first: dayjs('2025-03-01').valueOf(), today })[bs]).toBe(message)
})

test('the address names the voucher in several ways', () => {
  // Without an argument the key is left out altogether, as in an address that doesn't mention
  // platforms.
  const platforms = (promotePlatform?: string) => readReportedVoucher({ ...promotePlatform !== undefined && { promotePlatform } }).platforms.map(({ id }) => id)
  expect(platforms()).toEqual([PromotionPlatform.DOUYIN])
  expect(platforms('[]')).toEqual([PromotionPlatform.DOUYIN])
  expect(platforms('[1,2]')).toEqual([1, 2])
  // This is not valid JSON, so parsing fails and the text is split at the commas instead.
  expect(platforms('1,2')).toEqual([1, 2])

  const day = ({ firstDay }: { firstDay: number }) => dayjs(firstDay).format('YYYY-MM-DD')
  expect(day(readReportedVoucher({ keyWordReviewAt: String(dayjs('2025-03-01T12:00').unix()) }))).toBe('2025-03-01')
  // A review time of 0 counts as none. Both sides read the clock separately, so they are compared
  // by day and not by millisecond.
  expect(day(readReportedVoucher({ keyWordReviewAt: '0' }))).toBe(dayjs().subtract(1, 'year').format('YYYY-MM-DD'))

  // Without pFrom the source is 番茄, which needs both ids. The long id below is beyond what a
  // number holds exactly, so it has to remain text; other sources need neither id.
  expect(voucherProblem(readReportedVoucher({}))).toBe('记录关联信息不完整，请从推广记录重新进入回填')
  expect(voucherProblem(readReportedVoucher({ fanqieKeywordId: '18446744073709551615', fanqieBindingVersion: '3' }))).toBe('')
  expect(voucherProblem(readReportedVoucher({ pFrom: String(ProjectSource.QIMAO) }))).toBe('')
})

// The last column is the answer to a question about the UID: the UID itself, else the credential,
// else the keyword. A credential is not shown in the caption, which falls back to K1. Valid JSON
// that is no object, like the last context, counts as an empty record.
test.each([
  [{ douyinNickname: '橙子', douyinUniqueId: 'cz1', douyinUid: '9' }, ['账号昵称', '橙子（cz1）'], '9'],
  [{ douyinUid: '9' }, ['抖音UID', '9'], '9'],
  [{ credential: '7' }, ['账号信息', 'K1'], '7'],
  ['no record', ['账号信息', 'K1'], 'K1'],
])('a web platform that told %o of an account is answered from that', (context, caption, uid) => {
  const voucher = readReportedVoucher({ keywordName: 'K1', qfyWebApplyContext: JSON.stringify(context) })
  expect(voucherCaption(voucher, true)).toEqual(caption)
  expect(voucherCaption(voucher, false)).toEqual(['关键词', 'K1'])
  expect(knownAnswer(voucher, { key: 'Douyin_UID' })).toBe(uid)
})

test('an account\'s own name and the one on Douyin are two fields', () => {
  const voucher = readReportedVoucher({ qfyWebApplyContext: JSON.stringify({ douyinNickname: '橙子', accountNickname: '橙子优选' }) })
  // knownAnswer tests for the account's nickname before it asks for the canonical key; otherwise
  // both questions would get the name on Douyin.
  expect(['douyin_nickname', 'account_nickname'].map(key => knownAnswer(voucher, { key }))).toEqual(['橙子', '橙子优选'])
})

test('a day begins at midnight here; a time stays as it is', () => {
  const work = { id: 1, link: 'https://v.example/1', publishTime: '2025-03-01', material: { material_type_id: 2, material_type: '口播解说', work_type: 2 } }
  // JavaScript's own Date reads a bare date as midnight in UTC, which would shift the work by the
  // local offset. The expected value is therefore written with a time, which makes it local.
  expect(publishedWork(work)).toMatchObject({ push_time: dayjs('2025-03-01T00:00').unix(), material_type_id: 2, platform: { platform_id: 1 } })
  expect(webWork(work)).toMatchObject({ publishDate: '2025-03-01 00:00:00', workType: '视频' })
  // A value of digits is already a time in seconds and must not be rounded to the start of its
  // day.
  expect(publishedWork({ ...work, publishTime: '1740800000' }).push_time).toBe(1_740_800_000)
  // work_type 2 gave 视频 above whatever the material was called. With 0 the trimmed name decides:
  // 图文 is kept, while 混剪 says nothing about the type and gives an empty string.
  expect(webWork({ ...work, publishTime: '', material: { material_type_id: 1, material_type: ' 图文 ', work_type: 0 } })).toMatchObject({ publishDate: '', workType: '图文' })
  expect(webWork({ ...work, material: { material_type_id: 1, material_type: '混剪', work_type: 0 } }).workType).toBe('')
})

test('a work given by its link and then described by hand is reported once', () => {
  const work = (id: number, link: string) => ({ id, link, publishTime: '' })
  // Links are compared without the text around them. Work 1 and gap 3 drop out because 5 and 6
  // describe the same links; work 2 stays, and so does gap 4, whose empty link matches nothing.
  const found = { works: [work(1, 'https://v.example/1'), work(2, 'https://v.example/2')], gaps: [work(3, '复制打开 https://v.example/3'), work(4, '')] }
  const described = { works: [work(5, '看看 https://v.example/1'), work(6, 'https://v.example/3')], gaps: [] }
  expect(withoutDescribed(found, described)).toEqual({ works: [found.works[1]], gaps: [found.gaps[1]] })
})
