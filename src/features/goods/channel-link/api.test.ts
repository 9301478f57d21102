/*
 * Checks that `productIdOf` takes the first non-empty `id` parameter, leaves it percent-encoded
 * and stops at whitespace; an id in the path doesn't count.
 */
import { expect, test } from 'vitest'
import { productIdOf } from './api'

test.each([
  ['https://shop.example/item?id=36001&from=share', '36001'],
  ['https://shop.example/item?uid=7&id=36%2B1', '36%2B1'],
  ['https://shop.example/item?id=1&id=2', '1'],
  ['https://shop.example/item?id=&sid=3&id=2\n', '2'],
  ['https://shop.example/item?uid=7&id=123 复制打开看看', '123'],
  ['https://shop.example/item/36001?uid=7', ''],
])('the product in %s', (link, id) => {
  expect(productIdOf(link)).toBe(id)
})
