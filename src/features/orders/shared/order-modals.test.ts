// @vitest-environment jsdom
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { ModalQueue } from '@/core/pages/modal-queue'
import { storage } from '@/phone/storage'
import { addOverlay } from '@/runtime/overlays'
import { createPage } from '@/runtime/page'

type Queue = typeof import('./order-modals')['OrderHomeModalQueue']
/**
 * Replaced by each `start`, so the helpers below must read it when they are called.
 */
let queue: Queue
const shown: string[] = []

/** A new run of the app, with the orders tab just opened. */
async function start(platformId = 8) {
  // Importing the module afresh gives a new queue and clears `showcaseModalShown`, while stored
  // values stay, as they do when an app restarts.
  vi.resetModules()
  queue = (await import('./order-modals')).OrderHomeModalQueue
  shown.length = 0
  queue.versionUpdateModal()
  queue.onPageShow()
  queue.onPlatformChange(platformId)
}
/**
 * Each popup says it is due, and its key is recorded only when the queue gives it its turn.
 */
const ask = (...keys: string[]) => keys.forEach(key => queue.listenModalBykey(key).ready(() => shown.push(key)))
const close = (...keys: string[]) => keys.forEach(key => queue.listenModalBykey(key).closed())
const pass = (ms: number) => vi.advanceTimersByTimeAsync(ms)

beforeEach(() => {
  vi.useFakeTimers()
  localStorage.clear()
})
afterEach(() => { vi.useRealTimers() })

test('popups wait for the update notice and then for each other, in their order', async () => {
  storage.set('app-await-update-modal', true)
  await start()
  ask('AccountErrorModal', 'DefaultAdModal')
  // The update notice is checked every 500 ms and holds the queue while less than 7000 ms have
  // passed: the check at 6500 still waits, the one at 7000 lets go.
  await pass(6900)
  expect(shown).toEqual([])
  await pass(600)
  expect(shown).toEqual(['DefaultAdModal'])
  // The two popups between the ad and the account error have to be settled as well, or the queue
  // would go on waiting for them.
  close('DefaultAdModal', 'FollowVQRMP', 'NewStyleGuideModal')
  await pass(0)
  expect(shown).toEqual(['DefaultAdModal', 'AccountErrorModal'])
})

test('a popup that is due twice opens once; after closing it may return', async () => {
  await start()
  ask('DefaultAdModal', 'DefaultAdModal')
  // Without the stored flag the first check, after 500 ms, already releases the queue.
  await pass(500)
  ask('DefaultAdModal')
  await pass(0)
  expect(shown).toEqual(['DefaultAdModal'])
  close('DefaultAdModal')
  // In this queue a closed popup doesn't return by itself; the platform change makes the ad due
  // again.
  queue.onPlatformChange(1)
  ask('DefaultAdModal')
  await pass(0)
  expect(shown).toEqual(['DefaultAdModal', 'DefaultAdModal'])
})

test('the gated popups open six seconds after the page; only one showcase popup opens until the app restarts', async () => {
  // What stands before the gate on the default platform, apart from the update notice, which its
  // own timer closes.
  const immediate = ['DefaultAdModal', 'FollowVQRMP', 'NewStyleGuideModal', 'AccountErrorModal', 'ShowcaseUpModal']
  await start()
  close(...immediate)
  ask('Showcase1000ClearModal', 'ShowcaseReduceProductModal')
  await pass(5900)
  expect(shown).toEqual([])
  await pass(100)
  expect(shown).toEqual(['Showcase1000ClearModal'])
  close('Showcase1000ClearModal')
  // Showing the page again clears `hasShowAwait5`, but `showcaseModalShown` stays set and still
  // holds back the second showcase popup.
  queue.onPageShow()
  await pass(6000)
  expect(shown).toEqual(['Showcase1000ClearModal'])

  await start() // the same day
  close(...immediate)
  // The first popup's day key already has today's date, so it is skipped; the second has a key of
  // its own and opens.
  ask('Showcase1000ClearModal', 'ShowcaseReduceProductModal')
  await pass(6000)
  expect(shown).toEqual(['ShowcaseReduceProductModal'])
})

test('other platforms have no showcase popups', async () => {
  await start(9)
  // This key is in none of the platform's groups, so it never gets a turn.
  ask('ShowcaseUpModal')
  close('DefaultAdModal', 'FollowVQRMP', 'NewStyleGuideModal', 'AccountErrorModal')
  await pass(9000)
  expect([shown, queue.currentModalKey]).toEqual([[], ''])
})

test('a page\'s popups wait until it is visible and nothing covers it; a closed one may open again', async () => {
  const page = createPage({ path: 'goods', style: { navigationBar: {} } }, '/goods', {})
  const queue = new ModalQueue(page)
  queue.modalGroups.push(['gift', 'ad'])
  const [gift, ad] = ['gift', 'ad'].map(key => queue.listenModalBykey(key))
  const seen: string[] = []
  // With the gift settled the ad is next in line, so only the hidden page can be holding it back.
  gift!.closed()
  ad!.ready(() => seen.push('ad'))
  await pass(0)
  expect(seen, 'on a tab that was left').toEqual([])

  const sheet = addOverlay({ page, dismiss() {} })
  page.visible = true
  await pass(0)
  expect(seen, 'over a sheet').toEqual([])
  // The gift comes back while the sheet still covers the page, and goes before the ad because it
  // is earlier in the group.
  gift!.ready(() => seen.push('gift'))
  sheet.remove()
  await pass(0)
  expect(seen).toEqual(['gift'])
  gift!.closed()
  await pass(0)
  expect(seen).toEqual(['gift', 'ad'])
  ad!.closed()
  // The plain `ModalQueue` lets a closed popup return without `makeDueAgain`, unlike the queue of
  // the orders tab.
  ad!.ready(() => seen.push('ad again'))
  await pass(0)
  expect(seen).toEqual(['gift', 'ad', 'ad again'])
})
