/*
 * Checks how a numeric state and the optional texts of an application become a reason, a title or
 * a time, and which thresholds become conditions. The samples pass through the real reader
 * `sampleApplication`, so its conversion of the fields is covered too.
 */
import { expect, test } from 'vitest'
import { requirementsOf } from './requirements'
import { closingOf, reasonOf, sampleApplication, statusOf, timeOf } from './sample'

const sample = (derive_sub_status: number, more: object = {}) => sampleApplication({ derive_sub_status, ...more })

// State 17 prefers the delay reason but falls back to the general closing label, because it is
// above 10. State 5 is below 10, so its old reason is ignored.
test.each([
  [17, { reject_reason: '样品已发完' }, '关闭原因'],
  [17, { delay_reason: '盘点', reject_reason: '样品已发完' }, '延期原因'],
  [11, {}, undefined],
  [11, { reject_reason: '等级不足' }, '拒绝原因'],
  [14, { reject_reason: '不想要了' }, '取消原因'],
  [19, { opus_reject_reason: '没有挂链接', reject_reason: '旧' }, '不通过原因'],
  [5, { reject_reason: '旧' }, undefined],
])('why an application in state %i went no further: %o', (status, more, label) => {
  expect(reasonOf(sample(status, more))?.label).toBe(label)
})

test('the reason of a closed application names the refused homework', () => {
  expect(closingOf(sample(12, { reject_opus: { type: 1 }, reason_content: '其它' }))?.title).toBe('未过审/不交作业审核被拒')
  expect(closingOf(sample(10, { reject_opus: { type: 5 } }))?.title).toBe('手动交作业审核被拒')
  expect(closingOf(sample(10, { reason_content: '商家关闭', reject_reason: '缺货' }))).toEqual({ title: '商家关闭', text: '缺货' })
  expect(closingOf(sample(17, { reject_reason: '缺货' }))).toBeUndefined()
})

test('an unknown state breaks nothing', () => {
  // 16 has no entry among the states, so the neutral closed status with its closing time is used.
  expect(statusOf(sample(16))).toMatchObject({ text: '', title: '申样详情', steps: [] })
  expect(timeOf(sample(16, { closed_at: '2026-03-01' }))).toBe('关闭时间：2026-03-01')
})

test('only conditions with a number are shown', () => {
  expect(requirementsOf({ sales_threshold: '', fans_threshold: '1000', author_level_threshold: 'x' })).toEqual(['账号粉丝数量≥1000'])
})
