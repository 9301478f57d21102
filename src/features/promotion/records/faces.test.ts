/*
 * Checks without a browser how raw vouchers and reported works become the faces on the cards, and
 * how a voucher becomes the address of its form. `readVoucher` always runs first, and its result
 * goes to `voucherFace` or `backfillAddress`. Most cases name just the fields that matter, as
 * `toMatchObject` ignores the others.
 */
import { expect, test } from 'vitest'
import { backfillAddress } from '../backfill'
import { readVoucher } from '../vouchers'
import { refillSource } from './refill-face'
import { voucherFace } from './voucher-face'

/**
 * Midnight UTC on 2025-12-23. The local date depends on the time zone, so the patterns below leave
 * the last digit of the day open.
 */
const CREATED = 1_766_448_000
const face = (voucher: object) => voucherFace(readVoucher({ apply_code: '锦书', apply_status: 3, created_at: CREATED, ...voucher }))

// The same number can mean different things: status 100 warns for `p_from` 5 but not for 4, and
// `p_from` 4 is a keyword or, with platform 902, an account.
test.each([
  ['a code', { promotion_type: 1, p_from: 2, status: 4 }, { kind: '推广码', warning: '风控中', isOpen: true }],
  ['a code in a strange state', { promotion_type: 1, apply_status: 7 }, { state: { text: '其他' }, counts: false }],
  ['a keyword that ends soon', { p_from: 5, status: 100 }, { kind: '关键词', warning: '即将失效' }],
  ['a keyword of 知乎', { p_from: 4, status: 100, push_content: 'https://a' }, { warning: '', article: 'https://a', book: undefined }],
  ['a keyword of an earlier account', { p_from: 3, fanqie_account_state: 2 }, { isOpen: false, blocked: '历史账号：番茄账号绑定已变更，该记录无法继续回填或更新状态' }],
  ['a keyword without a book', { p_from: 3, book_id: 0 }, { book: undefined }],
  ['an account', { p_from: 4, platform_id: 902, fields: { douyin_nickname: '橙子', unique_id: 'dy1' } }, { kind: '账号', title: '橙子（dy1）' }],
  ['a refused one', { promotion_type: 3, apply_status: 2, remark: '重复' }, { kind: '展示归因', refusal: '重复', counts: false, isOpen: false }],
])('%s', (_, voucher, shown) => {
  expect(face(voucher)).toMatchObject(shown)
})

test('books of web platforms expire after 180 days when the back end sends no date', () => {
  const end = (voucher: object) => face(voucher).facts.find(([label]) => label === '预计过期时间')?.[1]
  // 180 days after 2025-12-23 is 2026-06-21. A date of 0 counts as none.
  expect([end({ platform_id: 5 }), end({ platform_id: 5, expiration_date: 0 })]).toEqual([expect.stringMatching(/^2026-06-2/), end({ platform_id: 5 })])
  // Without a creation time there is nothing to count from.
  expect([end({ platform_id: 5, created_at: 0 }), end({ promotion_type: 1 }), end({ p_from: 4 })]).toEqual(['--', '长期有效', '长期有效'])
})

// The source decides how the states are read: status 2 with `submit_status` 3 is in effect for
// source 4 but failed for source 5.
test.each([
  [2, { status: 2, qr_code: 'TG1', account: { platform: 3 } }, { title: 'TG1', state: { text: '已通过' }, platform: '微信视频号' }],
  [4, { status: 0, submit_status: 2, publish_platform: '站外' }, { state: { text: '生效中' }, platform: '站外' }],
  [4, { status: 2, submit_status: 3 }, { state: { text: '生效中' } }],
  [5, { status: 2, submit_status: 3 }, { state: { text: '提交失败' }, platform: '' }],
  [3, { submit_status: 1, fanqie_account_state: 0 }, { state: { text: '未提交' }, blocked: '暂未确认该记录属于当前番茄账号，无法回填，请核对账号及记录' }],
])('a work reported to source %i: %j', (source, refill, shown) => {
  expect(refillSource(source).read(refill)).toMatchObject(shown)
})

test('each voucher opens its own form, with all parameters', () => {
  const project = { project: { id: 501, rtb_pid: '902', p_from: 4 }, vqr_shelf_at: '', promote_platform: [1, 4] }
  const code = readVoucher({ promotion_type: 1, apply_code: 'TG1', project: { id: 9, rtb_pid: '7', vqr_shelf_at: CREATED }, account: { platform: 0, account_id: 'a&b' } })
  expect(backfillAddress(code)).toMatch(/anchor\/main\?time=2025-12-2\d&id=9&rtbId=7&pCode=TG1&platform=&accountId=a%26b$/)
  // An account id of "0" is treated as no account.
  expect(backfillAddress(readVoucher({ promotion_type: 1, account: { account_id: '0' } }))).toMatch(/&accountId=$/)
  // This voucher has no project of its own, so the id, `pFrom` and the platform come from the
  // second argument.
  const keyword = readVoucher({ apply_code: '锦书', review_at: 5, plan_id: 'qfy_web_keyword:1', keyword_record_id: 8 })
  const [, query] = backfillAddress(keyword, project).split('?')
  // Compares the decoded query as a whole, so an extra parameter fails too.
  expect(Object.fromEntries(new URLSearchParams(query))).toEqual({
    id: '501',
    keywordName: '锦书',
    keyWordReviewAt: '5',
    promotePlatform: '[1,4]',
    pFrom: '4',
    keywordRecordId: '8',
    qfyWebPlatformId: '902',
    qfyWebApplyContext: '{"credential":"锦书","keyword":"锦书"}',
  })
})
