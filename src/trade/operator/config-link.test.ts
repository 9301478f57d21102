// @vitest-environment jsdom
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, test, vi } from 'vitest'
import { appEvents } from '@/core/events'
import { takeIndexPageOptions } from '@/features/orders/home/index-page-options'
import { storage } from '@/phone/storage'
import { push, switchTab } from '@/runtime/navigation'
import { openConfigLink } from './config-link'

// With `spy`, the module keeps its real functions but wraps them, so that single ones can be given
// results and their calls read.
vi.mock('@/runtime/navigation', { spy: true })

/**
 * Payloads of both events in the order they were emitted. The listeners are added once for all
 * tests, so `beforeEach` empties this same array.
 */
const told: unknown[] = []
appEvents.on('homeShowTab', platform => told.push(platform))
appEvents.on('indexPageOptionsFromConfigLink', options => told.push(options))
/**
 * The cast is enough because `openConfigLink` reads only `ok` from the result.
 */
const answerSwitch = (ok: boolean) => vi.mocked(switchTab).mockResolvedValue({ ok } as Awaited<ReturnType<typeof switchTab>>)

beforeEach(() => {
  setActivePinia(createPinia())
  localStorage.clear()
  told.length = 0
  // `mockReset` also drops the results set by a test, so both functions are given theirs again.
  vi.mocked(push).mockReset().mockResolvedValue({ ok: false, reason: 'unknown' })
  vi.mocked(switchTab).mockReset()
  answerSwitch(true)
})

// Of two `show_float` values the first counts, and `a%3Db=c` is cut at its first `=` only, giving
// `a=b=c`. `x` is no known option, an empty `app_push` is dropped, and the broken escape in `50%`
// stays as written. Addresses that aren't tabs are pushed with their query untouched.
test.each<[link: string, pushed: string | undefined, tab: string | undefined, told: unknown[]]>([
  ['', undefined, undefined, []],
  ['pages/tools/main', undefined, '/pages/tools/main', []],
  ['/pages/inspection/main?tab=kuaishou', undefined, '/pages/inspection/main', ['kuaishou']],
  [' pages/tools/main\n', undefined, '/pages/tools/main', []],
  ['/pages/inspection/main?tab=taobao', undefined, '/pages/inspection/main', []],
  ['/pages/index/main?app_platform_id=8&show_float=a%3Db=c&x=1&show_float=2', undefined, '/pages/index/main', [{ app_platform_id: '8', show_float: 'a=b=c' }]],
  ['/pages/index/main?x=1&app_push=', undefined, '/pages/index/main', []],
  ['/pages/index/main?app_push=50%', undefined, '/pages/index/main', [{ app_push: '50%' }]],
  ['sub/page/main?a=%E4&b=2', '/sub/page/main?a=%E4&b=2', undefined, []],
  ['https://a.example/?x=1', '/subpackages/packageForspecial/web-view/main', undefined, []],
])('"%s" pushes %s, switches to %s and tells %o', async (link, pushed, tab, expected) => {
  await openConfigLink(link)
  // The events are emitted from a timer that `openConfigLink` doesn't wait for. This later timer
  // runs after it.
  await new Promise(resolve => setTimeout(resolve))
  expect(vi.mocked(push).mock.calls.map(([address]) => address)).toEqual(pushed ? [pushed] : [])
  expect(vi.mocked(switchTab).mock.calls.map(([address]) => address)).toEqual(tab ? [tab] : [])
  expect(told).toEqual(expected)
})

test('a new orders tab uses the link\'s options once; a failed switch stores nothing', async () => {
  await openConfigLink('/pages/index/main?app_platform_id=1')
  // The first call takes the stored options away, so the second finds none.
  expect([takeIndexPageOptions(), takeIndexPageOptions()]).toEqual([{ app_platform_id: '1' }, {}])
  // The options are stored before the switch, so a failed one has to remove them again.
  answerSwitch(false)
  await openConfigLink('/pages/index/main?app_platform_id=1')
  expect(takeIndexPageOptions()).toEqual({})
})

test('a web address is stored for the web view page', async () => {
  await openConfigLink('http://a.example')
  expect(storage.get('official')).toBe('http://a.example')
})
