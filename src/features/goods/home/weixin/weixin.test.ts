/*
 * Checks the rules for WeChat Channels goods without a page: how order and bounds are written into
 * a request, what help an account needs before it can be used, and how products and accounts
 * become the items to add.
 */
import type { WeixinWindowAccount } from '@/trade/showcases/product-window'
import { expect, test } from 'vitest'
import { lackOf, windowItems } from '@/features/goods/shared/add/window-accounts'
import { askedGoods, boundsOf, firstQuery } from './wx-goods'

/**
 * Both states default to 1, the authorised case, so a test names only what differs.
 */
const account = (opentalentid: string, auth_status = 1, talent_auth_status = 1): WeixinWindowAccount =>
  ({ opentalentid, talent_appid: `app-${opentalentid}`, nickname: '', avatar: '', last_auth_time: 0, auth_status, talent_auth_status })

test('the recommended order is requested by a flag, any other by its name', () => {
  expect(askedGoods(firstQuery(), '')).toMatchObject({ model: 1, order_key: '', order_value: '' })
  expect(askedGoods({ ...firstQuery(), order_key: 'price', order_value: 'asc' }, '20')).toMatchObject({ model: '', order_key: 'price', order_value: 'asc', cursor: '20' })
})

test('hundredths become cents and millionths; empty values filter nothing', () => {
  // Only rates are multiplied by 100, so 1250 becomes 125000 while the price stays 999. An empty
  // value counts as 0, and 0 is sent as empty.
  expect(boundsOf({ price_low: 999, commission_rate_low: 1250, commission_rate_up: '' }))
    .toEqual({ price_low: '999', price_up: '', commission_rate_low: '125000', commission_rate_up: '' })
})

// Without `managing`, `auth_status` decides: 2 asks for a renewal, 4 for a first authorisation,
// and an unknown 9 asks for nothing. With it, the talent's state decides, so 2 is fine beside a
// talent state of 1, while 0 there asks for a renewal.
test.each([
  ['authorised', account('a'), false, undefined],
  ['no longer authorised', account('a', 2), false, '更新授权'],
  ['never authorised', account('a', 4), false, '去授权'],
  ['in a state that nobody knows', account('a', 9), false, undefined],
  ['no longer authorised, but its talent is', account('a', 2), true, undefined],
  ['not authorised at all', account('a', 4, 0), true, '更新授权'],
])('an account that is %s', (_, given, managing, help) => {
  expect(lackOf(given, managing)?.help).toBe(help)
})

test('each product goes into every window, with the id and link from its details', () => {
  // Product 1 has full details, so their id 10 and link replace those of the list; product 2 falls
  // back to its list entry. `weixin_uid` is filled from `talent_appid`.
  const items = windowItems([
    { activity_product: { product_id: '1', item_link: 'list' }, activity_product_full: { product_id: '10', item_link: 'detail' } },
    { activity_product: { product_id: '2', item_link: 'list' } },
  ], [account('a'), account('b')])
  expect(items.map(({ product_id, product_link, opentalentid, weixin_uid }) => [product_id, product_link, opentalentid, weixin_uid].join(' ')))
    .toEqual(['10 detail a app-a', '10 detail b app-b', '2 list a app-a', '2 list b app-b'])
})
