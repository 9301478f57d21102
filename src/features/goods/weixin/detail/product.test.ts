/*
 * Checks the pure helpers behind the product page: the end date of a cooperation, the ids in a
 * link and the step from one variant to another.
 */
import { expect, test } from 'vitest'
import { cooperationEnd, idsOf, skuWith } from './product'

test('a cooperation that ends after the platform\'s latest date never ends', () => {
  expect(cooperationEnd(4_291_718_401)).toBe('永久')
  // The limit itself still gets a date, because the comparison is strict; either year passes.
  expect(cooperationEnd(4_291_718_400)).toMatch(/^210[56]-/)
  expect(cooperationEnd(0)).toBe('--')
})

test('a link names a product; other missing ids are 0', () => {
  expect(idsOf({ product_id: '5', sub_item_id: '' })).toEqual({ product_id: '5', plan_id: '0', sub_item_id: '0' })
  expect(idsOf({ scene: 'a' })).toBeUndefined()
})

test('another option leads to its variant, if there is one', () => {
  const skus = ['红_S', '红_M', '白_S'].map(key => ({ key, thumb_img: '', sale_price: 0, stock_num: 0 }))
  expect(skuWith(skus, skus[0], 1, 'M')?.key).toBe('红_M')
  expect(skuWith(skus, skus[0], 0, '白')?.key).toBe('白_S')
  expect(skuWith(skus, skus[1], 0, '白')).toBeUndefined()
})
