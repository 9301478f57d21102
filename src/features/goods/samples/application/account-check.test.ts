/*
 * Runs `verdictOf` on one list of three products with different answers of the account check. Each
 * row gives the answer, whether it is a batch, and the part of the verdict that matters.
 */
import { expect, test } from 'vitest'
import { verdictOf } from './account-check'

const product = (id: string, more: object = {}) => ({ activity_goods_id: id, product_id: id, commission_rate: 0, commission_rate_all: 0, estimate_rebate: 0, ...more })
/**
 * Product 1 has a share, product 2 lacks the fields and product 3 has them empty; the last two
 * must both be sent with 0.
 */
const goods = [product('1', { share_id: 7, channel: 8 }), product('2'), product('3', { share_id: '', channel: '' })]
const item = (id: string, share_id = 0, channel = 0) => ({ activity_goods_id: id, share_id, channel })
const first = item('1', 7, 8)

test.each([
  ['goods that the account can\'t have are left out, in the page\'s order', { code: 1000, data: { data: { 2: '粉丝不足' } } }, false, { items: [first, item('3')] }],
  ['who owes homework may go on with all of a batch', { code: 1000, data: { code: 4314, msg: '作业未完成' } }, true, { items: [first, item('2'), item('3')], dialog: { content: '作业未完成', cancelText: '继续领样' }, otherwise: [first, item('2'), item('3')] }],
  ['a single product isn\'t asked about twice', { code: 1000, data: { code: 4314 } }, false, { items: [first, item('2'), item('3')] }],
  ['the first alone', { code: 4314, msg: '低' }, false, { items: [first], dialog: { content: '低', confirmText: '成本购样' } }],
  ['only something to know', { code: 4366, msg: '稍后' }, false, { items: [first], dialog: { showCancel: false } }],
  ['what could be asked for stays', { code: 4361, msg: '不可' }, false, { items: undefined, dialog: { cancelText: '成本购样' } }],
  ['said in passing', { code: 5252, msg: '注意' }, false, { items: [first], toast: '注意' }],
  ['words for developers are left out', { code: 4314, msg: 'rate too low' }, false, { dialog: { content: expect.stringContaining('作业完成率') } }],
  ['an unknown refusal says why and changes nothing', { code: 4999, msg: '账号异常' }, false, { toast: '账号异常' }],
])('%s', (_what, answer, isBatch, verdict) => {
  const found = verdictOf(answer, goods, isBatch)
  // Compares only the fields a row names, but `items: undefined` does demand that no goods are
  // set.
  expect(found).toMatchObject(verdict)
  // A dialog the row doesn't mention would pass the comparison above, so its presence is checked
  // separately.
  expect(!!found.dialog).toBe('dialog' in verdict)
})
