// @vitest-environment jsdom
import type { ApplicationForm } from './form-problem'
import { expect, test } from 'vitest'
import { ipIdOf, ipTalent } from '../ip-talent'
import { ipRejectionOf } from './application-status'
import { problemOf } from './form-problem'
import { sampleProblem } from './sample-video'

const sample = { url: 'https://files.example/a.mp4', mime: 'video/mp4', duration_sec: 45, size_bytes: '1' } as const
/**
 * Passes every rule, so each row below breaks only what it names. The `ip` of '0' stands for no
 * preferred streamer and counts as filled in, being a text that isn't empty.
 */
const full: ApplicationForm = { account: '1', ip: '0', phone: '13800000001', wechat: 'orange', screenshot: 'https://files.example/a.png', sample }

// Rows with two broken fields fix the order of the rules: a running look-up comes before a missing
// account, and the account before the streamer.
test.each<[Partial<ApplicationForm>, string | undefined]>([
  [{}, undefined],
  [{ ipCheck: 'running', account: '' }, '正在校验IP，请稍候'],
  [{ ipCheck: 'failed' }, 'IP校验失败，请重试'],
  [{ account: undefined, ip: '' }, '请选择授权抖音号'],
  [{ ip: '' }, '请选择合作达人'],
  [{ phone: '12800000001' }, '请输入正确的手机号'],
  [{ sample: undefined }, '请上传切片样片'],
])('a form with %o shows: %s', (change, message) => {
  expect(problemOf({ ...full, ...change })).toBe(message)
})

const MIB = 1024 * 1024
// Both limits of the length are allowed, 30 and 180 seconds, and so are exactly 500 MiB; one
// second or one byte beyond is refused. A length of 0 means unreadable and has its own message.
test.each([
  ['mp4', 30, 500 * MIB, ''],
  ['mov', 180, 1, ''],
  ['avi', 60, 1, '仅支持 MP4、MOV 格式'],
  ['mp4', 0, 1, '无法读取该视频，请更换文件'],
  ['mp4', 29, 1, '样片时长需为30秒至3分钟'],
  ['mp4', 181, 1, '样片时长需为30秒至3分钟'],
  ['mp4', 60, 500 * MIB + 1, '样片大小不能超过500MB'],
])('a sample .%s of %i s and %i bytes: %s', (extension, seconds, size, message) => {
  expect(sampleProblem({ extension, seconds, size })).toBe(message)
})

test('only the streamer\'s own refusal counts, and only while the streamer has to be confirmed or reviewed', () => {
  // The first review is also a refusal, but of another type, so it must be skipped.
  const latest_reviews = [{ type: 5, result: 2, remark: '样片不清晰' }, { type: 2, result: 2, reason_codes: ['粉丝不足'] }]
  const detail = (state: number) => ({ application: { state, current_action: 0 }, latest_reviews })
  expect(ipRejectionOf(detail(13))).toEqual({ reason: '粉丝不足' })
  expect(ipRejectionOf(detail(1))).toBeUndefined()
})

// `master_author_id` wins over the inner `author_id`, and that over the outer one; a 0 counts as
// missing. The long id is a text because a number of that size would lose its last digits.
test.each([
  [{ author_id: 5, author_info: { author_id: 6 }, master_author_id: '7390000000000000001' }, '7390000000000000001'],
  [{ author_id: 5, author_info: { author_id: 6 }, master_author_id: 0 }, '6'],
  [{ author_id: 5 }, '5'],
])('the streamer %o has the id %s in applications', (row, id) => {
  expect(ipIdOf(ipTalent(row))).toBe(id)
})
