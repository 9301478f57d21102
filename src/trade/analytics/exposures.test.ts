// @vitest-environment jsdom
import { beforeEach, expect, test, vi } from 'vitest'
import { createApp, defineComponent, h, nextTick, ref, withDirectives } from 'vue'
import { getTracker } from '@/core/analytics/tracker'
import { createPage, pageKey } from '@/runtime/page'
import { createGoldenNavExposure, createGoodsExposure } from './exposures'

/**
 * Each new stub observer replaces `look`, so a test drives the observer that was created last.
 * `observed` is shared by them all.
 */
let look: (elements: Element[], ratio: number) => void
let observed = new Set<Element>()
vi.stubGlobal('IntersectionObserver', class {
  constructor(tell: (entries: { target: Element, intersectionRatio: number }[]) => void) {
    // Elements that aren't observed at this moment are left out, so calling `see` for them has no
    // effect.
    look = (elements, intersectionRatio) => tell(elements.filter(element => observed.has(element)).map(target => ({ target, intersectionRatio })))
  }

  observe = (element: Element) => observed.add(element)
  unobserve = (element: Element) => observed.delete(element)
  disconnect = () => observed.clear()
})

const reports: object[] = []
// Records the event flat, together with what `describe` returns. The list's own properties, such
// as `list_id`, arrive through `describe` too.
vi.spyOn(getTracker(), 'trackExposure').mockImplementation((event, exposeKey, items, describe) => reports.push({ event, exposeKey, ...describe(items) }))

let scope = 0
const goods = ref<number[]>([])
const listId = ref('')

/** Opens a page with a list, visible on the screen. */
function openList(create = () => createGoodsExposure(() => ({ listType: 'rank', listId: listId.value }))) {
  const page = createPage({ path: 'p', style: { navigationBar: {} } }, '/p', {})
  page.visible = true
  const root = document.createElement('div')
  const app = createApp(defineComponent(() => {
    const expose = create()
    // With the index as key, a reload to `[21, 12]` keeps the first two elements and only changes
    // their binding, so the directive has to notice new ids on old elements.
    return () => goods.value.map((id, index) => withDirectives(h('p', { key: index }, id), [[expose, { id, position: index + 1 }]]))
  }))
  app.provide(pageKey, page).mount(root)
  // Both places count from 1 and are inclusive: `see(1, 3)` slices 0 to 3.
  const see = (from: number, to = from, ratio = 1) => look([...root.children].slice(from - 1, to), ratio)
  return { app, page, see }
}
const pass = (ms: number) => vi.advanceTimersByTime(ms)

beforeEach(() => {
  vi.useFakeTimers()
  reports.length = 0
  observed = new Set()
  // A fresh list id gives each test its own scope, so goods remembered for one test's list can't
  // count as already reported in the next.
  listId.value = String(++scope)
  goods.value = [11, 12, 13, 14]
  return () => vi.useRealTimers()
})

test('an item that is visible for a moment is reported once; items seen at the same time share one event', () => {
  const { see } = openList()
  see(1, 3)
  see(4, 4, 0.4)
  pass(299)
  // Item 3 leaves after 299 ms, just short of the 300 it needs. It returns at 399, and the shared
  // event goes out 800 ms later, at 1199, although items 1 and 2 had qualified long before. Item
  // 4, at a ratio of 0.4, never counts.
  see(3, 3, 0)
  pass(100)
  see(3)
  pass(799)
  expect(reports).toEqual([])
  pass(1)
  expect(reports).toMatchObject([{ event: 'expose_goods', exposeKey: 'rank', list_id: listId.value, goods_ids: ['11', '12', '13'], goods_positions: [1, 2, 3] }])
  see(1, 3, 0)
  see(1, 3)
  pass(2000)
  expect(reports).toHaveLength(1)
})

test('after a reload, and in another list, the same goods are reported again', async () => {
  const { see } = openList()
  see(1, 2)
  pass(300)
  goods.value = [21, 12]
  await nextTick()
  see(1, 2)
  pass(800)
  // The first event still holds the ids from before the reload. Of the new goods only 21 is
  // reported, because 12 is known in this list.
  expect(reports).toMatchObject([{ goods_ids: ['11', '12'] }, { goods_ids: ['21'], goods_positions: [1] }])
  listId.value = `other ${scope}`
  goods.value = [12]
  await nextTick()
  see(1)
  pass(800)
  expect(reports[2]).toMatchObject({ list_id: listId.value, goods_ids: ['12'] })
})

test('a page that is left sends its events, and reports nothing more until it is shown again', () => {
  const { app, page, see } = openList()
  const change = (visible: boolean) => {
    page.visible = visible
    page.hooks[visible ? 'show' : 'hide'].forEach(hook => hook())
  }
  see(1)
  pass(300)
  see(2)
  // Leaving sends item 1 at once, without the wait for merging. Item 2 had only just appeared and
  // is dropped.
  change(false)
  expect(reports).toMatchObject([{ goods_ids: ['11'] }])
  see(3)
  pass(2000)
  change(true)
  expect(observed.size).toBe(4)
  see(1, 4)
  pass(300)
  // Unmounting also sends what is waiting; 11 isn't repeated.
  app.unmount()
  expect(reports.slice(1)).toMatchObject([{ goods_ids: ['12', '13', '14'] }])
})

test.each([
  [1, 'menu_key', { menu_key: '11', config_page_id: 0, page_id: 'golden_kuaishou', target_platform: 'kuaishou' }],
  [13, 'config_page_id', { menu_key: '', config_page_id: 11, page_id: 'golden', target_platform: '' }],
] as const)('menu entries of platform %i report one by one, by their %s', (platformId, itemKey, expected) => {
  const { see } = openList(() => createGoldenNavExposure({ platformId, itemKey }))
  see(1, 2)
  pass(300)
  expect(reports).toHaveLength(2)
  expect(reports[0]).toMatchObject({ event: 'expose_ad_item', ad_id: 0, ...expected })
})
