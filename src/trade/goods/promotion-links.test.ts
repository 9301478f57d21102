// @vitest-environment jsdom
import { beforeEach, expect, test, vi } from 'vitest'
import { storage } from '@/phone/storage'
import { convertPromotionLink, convertPromotionLinks, reportBattleReportClick } from './promotion-links'

/**
 * Data for the stub's answers. While it is undefined the stub sends code 9 instead of 0, which
 * plays the refusal.
 */
let reply: unknown
const sent: { path: string, body: unknown }[] = []
vi.stubGlobal('fetch', async (address: string, { body }: { body: string }) => {
  sent.push({ path: new URL(address).pathname, body: JSON.parse(body) })
  return new Response(JSON.stringify({ code: reply ? 0 : 9, http: 200, data: reply }))
})

// The array is emptied in place because the stub keeps pushing to it. A `shareUserId` left in
// storage would stop the conversions of later tests.
beforeEach(() => {
  sent.length = 0
  localStorage.clear()
})

// An empty entry falls back to its own link, so 'A', '', 'C' gives 'A', 'b', 'C'. Two answers for
// three links can't be matched by position, so all three stay as given.
test.each([
  ['each link has its own', ['A', '', 'C'], ['A', 'b', 'C']],
  ['too few: nobody knows whose they are', ['A', 'B'], ['a', 'b', 'c']],
  ['refused', undefined, ['a', 'b', 'c']],
])('links that earn, else those given: %s', async (_, product_urls, expected) => {
  reply = product_urls && { product_urls }
  expect(await convertPromotionLinks(['a', 'b', 'c'])).toEqual(expected)
  expect(sent.map(({ body }) => body)).toEqual([{ product_urls: ['a', 'b', 'c'], pick_source_scene: 12 }])
})

test('no request is sent without links, or when another person gets the commission', async () => {
  // This reply would turn 'a' into 'A', so an unchanged link shows that the conversion was
  // skipped.
  reply = { product_urls: ['A'] }
  expect(await convertPromotionLink('')).toBe('')
  expect(await convertPromotionLink('a', { hasPushAdmin: true })).toBe('a')
  storage.set('shareUserId', '77')
  expect(await convertPromotionLink('a')).toBe('a')
  expect(sent).toEqual([])
})

test('a visit from an upgrade report is counted only if its scene belongs to the page', () => {
  reportBattleReportClick('inspection', 's1')
  reportBattleReportClick('inspection')
  expect(sent).toEqual([])
  // Nothing is awaited here, so the event must reach `fetch` before the call returns.
  reportBattleReportClick('inspection', 's2n')
  expect(sent).toMatchObject([{ body: { event: [{ url: 'pages/inspection/main', data_id: '', stack_paylode: '{"event_key":"commission_upgrade_battle_report_click","scene":"s2n","channel":"app"}' }] } }])
})
