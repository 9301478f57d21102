/*
 * Checks the Douyin and Kuaishou heads and the reading of totals against invented answers.
 * Requests are mocked, but the real readers still run on what each test puts into answer.now.
 */
import type { DetailFilter } from '../subject'
import type { OrderDetailSubject } from '@/trade/orders/order-detail'
import { expect, test, vi } from 'vitest'
import { readOrderTotals } from '@/trade/orders/order-detail'
import { douyin } from './douyin'
import { kuaishou } from './kuaishou'

/**
 * Vitest lifts vi.mock above the imports, so the object that its factory uses must be hoisted too.
 */
const answer = vi.hoisted(() => ({ now: {} }))
vi.mock('@/core/requests/request', () => {
  // Ignores the address and payload. The answer is taken when the request is made, and without a
  // reader it is passed on unchanged.
  const ask = ({ read = (value: unknown) => value }) => Promise.resolve(answer.now).then(read)
  return { requestV2: ask, requestV3: ask, askV2: ask }
})

/**
 * Replaces the shared answer, so wait for one head before asking for the next.
 */
const headOf = (platform: typeof douyin, subject: OrderDetailSubject, given: object) => {
  answer.now = given
  return platform.head({ subject, filter: {} as DetailFilter })
}

test('missing figures of a subject are 0', async () => {
  const goods = { title: '藕粉' }
  // Without is_cooperate both leads are numbers, each platform's own.
  expect([await headOf(douyin, 'goods', { info: { goods } }), await headOf(kuaishou, 'goods', { product_info: goods })].map(head => head.leadsTo), 'not sold here').toEqual([231, 232])
  const sold = { ...goods, is_cooperate: 1 }
  expect([await headOf(douyin, 'goods', { info: { goods: sold } }), await headOf(kuaishou, 'goods', { product_info: sold })].map(head => typeof head.leadsTo)).toEqual(['string', 'string'])
  expect((await headOf(douyin, 'shop', { info: { shop: { experience_score: '4.6' } } })).notes[0]).toBe('商家体验分：4.6 中')
  expect((await headOf(douyin, 'group', { info: { group: { name: '华东组' } } })).isTopGroup).toBe(true)
})

test('totals are read whatever lists the answer has', () => {
  // A list in place of a figure reads as '', and 7 becomes '7'.
  expect(readOrderTotals({ order_sales: { value: '12.50' }, order_cnt: 7, refund_ratio: [], trend: [{ time: 1 }] }))
    .toMatchObject({ order_sales: { value: '12.50' }, order_cnt: { value: '7' }, refund_ratio: { value: '' } })
})
