/*
 * Runs `useQueuedModal` against the shared queue of the orders tab. Each popup lives in an effect
 * scope of its own, and stopping that scope acts as the removal of its component.
 */
import { expect, test } from 'vitest'
import { effectScope, nextTick } from 'vue'
import { OrderHomeModalQueue } from './order-modals'
import { useQueuedModal } from './queued-modal'

async function visit(key: string, isDue: () => boolean | Promise<boolean>) {
  const scope = effectScope()
  const { shown, check } = scope.run(() => useQueuedModal(key, isDue))!
  await check()
  await nextTick()
  return { shown, leave: () => scope.stop() }
}

test('popups come one at a time; after one that isn\'t due, fails or is removed, the next one opens', async () => {
  OrderHomeModalQueue.modalGroups.push(['first', 'second', 'third', 'fourth'])
  // Due first, yet it must wait for the three before it.
  const last = await visit('fourth', () => true)
  await visit('first', () => false)
  await visit('second', () => Promise.reject(new Error('offline')))
  const third = await visit('third', () => true)
  expect([third.shown.value, last.shown.value]).toEqual([true, false])
  third.leave()
  await nextTick()
  await nextTick()
  expect(last.shown.value).toBe(true)
  last.leave()

  // The user had changed the platform for a moment.
  const back = await visit('third', () => true)
  // Leaving had closed this key; the new instance's `makeDueAgain` lets it open once more.
  expect(back.shown.value).toBe(true)
})
