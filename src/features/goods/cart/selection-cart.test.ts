/*
 * Checks the events around adding and removing cart goods while the mocked back end refuses each
 * request, so both the early announcement and its withdrawal show up.
 */
import { expect, test, vi } from 'vitest'
import { appEvents } from '@/core/events'
import { addToZevoCar, removeFromZevoCar } from './selection-cart'

vi.mock('@/core/requests/request', () => ({ requestV2: () => Promise.reject(new Error('refused')), askV2: vi.fn() }))

test('other screens hear at once which goods enter or leave, and when the back end refuses; not of rows that the cart removes itself', async () => {
  const told: unknown[] = []
  appEvents.on('douyin-share-recommendation-zevoCar-change', change => told.push(change))
  await Promise.allSettled([addToZevoCar({ id: '1' }), removeFromZevoCar({ activity_goods_id: '2' }), removeFromZevoCar({ id: '3,4' })])
  // The first two events are emitted during the calls themselves, the last two once the rejections
  // arrive. Entry ids '3,4' cause none.
  expect(told).toEqual([{ isAdded: true, ids: ['1'] }, { isAdded: false, ids: ['2'] }, { isAdded: false, ids: ['1'] }, { isAdded: true, ids: ['2'] }])
})
