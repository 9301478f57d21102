import type { ObjectDirective } from 'vue'
import type { ExposedItem, Properties } from './calls'
import { onScopeDispose } from 'vue'
import { onHide, onShow, onUnload, usePage } from '@/runtime/page'
import { getTracker } from './tracker'

const RATIO = 0.5
const DWELL = 300
const QUIET = 500

interface ExposureList {
  event: string
  /** The key by which the collector's rules name this list. */
  exposeKey: string
  /** Within a scope, an item is reported only once for each page. */
  scope: string
  properties: Properties
  /** The event's properties. `isMerged`: one event for all items seen at the same time. */
  describe: (items: ExposedItem[]) => Properties
  isMerged: boolean
}

interface Watched { item: ExposedItem, list: ExposureList, timer?: ReturnType<typeof setTimeout> }

const scopes = new Map<string, { route: string, seen: Set<string> }>()

function seenIn(scope: string, route: string): Set<string> {
  const known = scopes.get(scope)
  if (known?.route === route)
    return known.seen
  const seen = new Set<string>()
  scopes.set(scope, { route, seen })
  return seen
}

export const numberOrText = (id: string | number) => String(id).trim() && Number.isFinite(Number(id)) ? Number(id) : String(id)
export const positionsOf = (items: ExposedItem[]) => items.map(item => item.position)

/**
 * Reports which items of a list the user really saw: at least half visible, for a moment. Each is reported once.
 *
 * Returns a directive for the items' elements. On a component, it would render that one again at every change of the
 * list.
 *
 *     const vExpose = createGoodsExposure(() => ({ listType: 'rank', listId: id.value }))
 *     <li v-for="(goods, index) in list" v-expose="{ id: goods.id, position: index + 1 }">
 */
export function createExposure(describeList: () => ExposureList): ObjectDirective<HTMLElement, Partial<ExposedItem>> {
  const page = usePage()
  const watched = new Map<Element, Watched>()
  let burst: { list: ExposureList, items: ExposedItem[] } | undefined
  let quiet: ReturnType<typeof setTimeout> | undefined

  const observer = new IntersectionObserver((entries) => {
    for (const { target, intersectionRatio } of entries) {
      if (intersectionRatio >= RATIO && page.visible)
        enter(watched.get(target))
      else
        leave(watched.get(target))
    }
  }, { threshold: RATIO })

  function enter(one?: Watched): void {
    if (one)
      one.timer ??= setTimeout(() => count(one), DWELL)
  }

  function leave(one?: Watched): void {
    clearTimeout(one?.timer)
    if (one)
      one.timer = undefined
  }

  function report({ event, exposeKey, properties, describe }: ExposureList, items: ExposedItem[]): void {
    getTracker().trackExposure(event, exposeKey, items, reported => ({ ...properties, ...describe(reported) }))
  }

  function flush(): void {
    clearTimeout(quiet)
    if (burst)
      report(burst.list, burst.items)
    burst = undefined
  }

  function count({ item, list }: Watched): void {
    const seen = seenIn(list.scope, page.route)
    if (seen.has(String(item.id)))
      return
    seen.add(String(item.id))
    if (!list.isMerged)
      return report(list, [item])
    // If a position comes twice, the list was loaded again.
    if (burst && (burst.list.scope !== list.scope || (item.position && positionsOf(burst.items).includes(item.position))))
      flush()
    burst ??= { list, items: [] }
    burst.items.push(item)
    clearTimeout(quiet)
    quiet = setTimeout(flush, QUIET)
  }

  function stop(): void {
    watched.forEach(leave)
    flush()
  }

  function watchItem(element: HTMLElement, { id = '', position = 0 }: Partial<ExposedItem>): void {
    const list = describeList()
    const known = watched.get(element)
    if (known && known.item.id === id && known.list.scope === list.scope) {
      Object.assign(known, { list, item: { id, position } })
      return
    }
    forget(element)
    if (id === '')
      return
    watched.set(element, { item: { id, position }, list })
    observer.observe(element)
  }

  function forget(element: Element): void {
    leave(watched.get(element))
    watched.delete(element)
    observer.unobserve(element)
  }

  onShow(() => {
    // Observing again reports every item that is visible now.
    observer.disconnect()
    watched.forEach((_, element) => observer.observe(element))
  })
  onHide(stop)
  onUnload(stop)
  onScopeDispose(() => {
    stop()
    observer.disconnect()
  })

  return {
    mounted: (element, { value }) => watchItem(element, value),
    updated: (element, { value }) => watchItem(element, value),
    beforeUnmount: forget,
  }
}
