/*
 * Checks the pure functions behind the workbench without a page: the steps from one pool query to
 * the next, the payloads made from a query, the texts of a product card, the choice of a variant,
 * and the advice on grades. Queries are never changed in place, so the tests build later states
 * from earlier ones.
 */
import type { IpPoolProduct } from './pool'
import { expect, test } from 'vitest'
import { evaluationHints } from './hints'
import { editableQuery, firstQuery, listedText, ofLive, optionState, previewQuery, rateText, salesFigures, stockText, toggled, workbenchFilterOptions } from './pool'
import { firstChoice, skuOf } from './skus'

/**
 * The cast allows products with only the fields that a test needs; the others are undefined.
 */
const product = (more: object) => more as IpPoolProduct
const option = (label: string) => workbenchFilterOptions.find(option => option.label === label)!
/**
 * Too long for an exact JavaScript number, so the ID has to stay text.
 */
const ip = { author_id: '7390000000000000001' }

test('a tap sets an option, a second one removes it; a new order removes the filter by live stream', () => {
  const listed = toggled(firstQuery, option('最新上架'))
  expect(optionState(option('最新上架'), listed).active).toBe(true)
  expect(toggled(listed, option('最新上架')).order_key).toBe('')
  const live = ofLive(listed, '9')
  expect(live).toMatchObject({ api_live_id: '9', order_key: '' })
  // Removing the live stream doesn't bring back the earlier order: `ofLive` had already emptied
  // it.
  expect(ofLive(live, '').order_key).toBe('')
  expect(toggled(live, option('最新上架')).api_live_id).toBe('')
  // An option with children takes the label of the chosen child.
  expect(optionState(option('销量排序'), { ...firstQuery, order_key: 'group_order_num_7d' })).toEqual({ label: '7日销量优先', active: true })
})

test('only the chosen options are sent', () => {
  const inStock = toggled({ ...firstQuery, order_key: '' }, option('仅现货'))
  // Empty fields such as `q` and the cursor are left out. `have_stock` is '1' although nobody
  // chose it, because products in stock imply it.
  expect(editableQuery(inStock, ip, '')).toEqual({ presell_type: '0', have_stock: '1', order_value: 'desc', order_value2: 'desc', sale_status: 2, author_id: ip.author_id, page_method: 2, page_size: 20 })
  // The implied stock filter exists only in the payload, so its option stays inactive.
  expect(optionState(option('有库存'), inStock).active).toBe(false)
  // The preview falls back to the first order when none is set, and sends `q` even when it is
  // empty.
  expect(previewQuery(inStock, { authorId: '5', channelId: '12', promotionSlotId: '' }, 3))
    .toEqual({ q: '', presell_type: '0', have_stock: '1', order_key: 'group_latest_live_time', order_value: 'desc', author_id: '5', channel_id: '12', page: 3, page_size: 20 })
})

test('the card shows the data of the back end', () => {
  // 10086, 0 and NaN count as unknown; 1550 hundredths of a percent are 15.5%.
  expect([10086, 0, Number.NaN, 1550].map(user_rate => rateText(product({ user_rate })))).toEqual(['--', '--', '--', '15.5%'])
  // Values above 10^12 are taken as milliseconds and divided by 1000.
  expect(listedText(1_714_564_800)).toBe(listedText(1_714_564_800_000))
  expect(listedText(0)).toBe('')
  expect([0, 9999, 12_345].map(stockText)).toEqual(['0', '9999', '1.2w'])
  const labels = (order_key: string, api_live_id = '') => salesFigures(product({}), { order_key, api_live_id }).map(([label]) => label)
  expect(labels('group_sales')).toEqual(['单场销量', '销售额'])
  // The filter by live stream outweighs the order.
  expect(labels('group_order_num_7d', '9')).toEqual(['单场销量', '销售额'])
  expect(labels('group_order_num_30d')).toEqual(['总销量', '30日销量'])
  // Without a matching order the second figure is yesterday's.
  expect(labels('')).toEqual(['总销量', '昨日销量'])
})

test('a variant has its own price; items without a variant have the price of the product', () => {
  const plain = { price: 1990, stock_num: 5, cover: 'p' }
  const info = {
    specs: [{ name: '口味', spec_items: [{ id: 'a', name: '甜' }, { id: 'b', name: '咸' }] }],
    skus: { a: { effective_price: 2000, stock_num: 1 } },
    pictures: { a: { big_picture: 'sweet' } },
  }
  expect(skuOf(info, firstChoice(info), plain)).toEqual({ price: 2000, stock_num: 1, cover: 'sweet' })
  // Variant b has no entry in `skus`, so price, stock and cover all come from the product.
  expect(skuOf(info, ['b'], plain)).toEqual(plain)
  expect(skuOf(undefined, [], plain)).toEqual(plain)
  expect(firstChoice({ ...info, skus: {} })).toEqual(['a'])
})

test('advice is given only for grades that need it', () => {
  // There is no advice for grades 1 and 4, and a missing grade counts as 0, which has none either.
  expect(evaluationHints({ diligence_evaluation: 1, editing_review: 4, follow_up_ability: 1 })).toEqual([])
  // The average comes in tenths: 47 is shown as 4.7.
  const hints = evaluationHints({ diligence_evaluation: 2, editing_review: 3, day_avg_videos: 47 })
  expect(hints.map(({ parts }) => parts.map(({ text }) => text).join('').slice(0, 10))).toEqual(['日均视频数为4.7有', '剪辑能力较差，避免剪'])
  expect(hints[1]!.parts.filter(({ strong }) => strong)).toEqual([{ text: '较差', strong: true }])
})
