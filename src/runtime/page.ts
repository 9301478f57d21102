import type { Component, InjectionKey, ShallowReactive, ShallowRef } from 'vue'
import type { Bus, Listeners } from './bus'
import type { PageRoute, PageStyle, Query } from './types'
import { inject, onBeforeMount, onMounted, onScopeDispose, shallowReactive, shallowRef } from 'vue'
import { callAll, createBus } from './bus'
import { parseAddress } from './query'

/** The content of a page's share card. */
export interface ShareContent {
  title: string
  /** The address that the card opens; by default the page's own address. */
  path?: string
  imageUrl?: string
}

interface PageHooks {
  load: (query: Query) => void
  show: () => void
  /** Runs once, when the page is first shown. */
  ready: () => void
  hide: () => void
  unload: () => void
  scroll: (position: { scrollTop: number }) => void
  reachBottom: () => void
  pullDown: () => unknown
  /** Returning true keeps the page open. */
  backPress: () => boolean | void
  /** Runs before a link from outside closes all pages; returning false keeps them open. */
  closeAll: () => boolean | Promise<boolean>
  /** Returning nothing means that the page can't be shared now. */
  share: () => ShareContent | undefined | Promise<ShareContent | undefined>
}

type HookSets = { [Name in keyof PageHooks]: Set<PageHooks[Name]> }

/** The pages that use the channel define its events. */
// eslint-disable-next-line ts/no-explicit-any
type AnyEvents = any
export type ChannelListeners = Listeners<AnyEvents>

export interface Page {
  readonly id: number
  /** Without a leading slash. */
  readonly route: string
  /** The route and query with which the page was opened, with a leading slash. */
  readonly fullPath: string
  readonly options: Query
  readonly component: Component
  /** Connects the page with the one that opened it; both can emit and listen. */
  readonly channel: Bus<AnyEvents>
  readonly hooks: HookSets
  style: PageStyle
  /** True while the page is on top and the app is in the foreground. */
  visible: boolean
  /** How often another page has covered it. */
  timesCovered: number
  /** True when the user has typed or chosen something on the page. */
  isWrittenOn: boolean
  /** The number of overlays and other holders that stop the page from scrolling. */
  holds: number
  scroller: HTMLElement | null
  refreshing: boolean
}

let lastId = 0

export function createPage(route: PageRoute, address: string, component: Component, listeners?: ChannelListeners): ShallowReactive<Page> {
  const { fullPath, options } = parseAddress(address)
  return shallowReactive<Page>({
    id: ++lastId,
    route: route.path,
    fullPath,
    options,
    component,
    channel: createBus(listeners),
    hooks: {
      load: new Set(),
      show: new Set(),
      ready: new Set(),
      hide: new Set(),
      unload: new Set(),
      scroll: new Set(),
      reachBottom: new Set(),
      pullDown: new Set(),
      backPress: new Set(),
      closeAll: new Set(),
      share: new Set(),
    },
    style: route.style,
    visible: false,
    timesCovered: 0,
    isWrittenOn: false,
    holds: 0,
    scroller: null,
    refreshing: false,
  })
}

export const pageKey: InjectionKey<Page> = Symbol('page')

/** The page that the calling component belongs to. */
export function usePage(): Page {
  const page = inject(pageKey)
  if (!page)
    throw new Error('usePage() needs a component inside a page')
  return page
}

/** The event channel to the page that opened this one. */
export const useOpener = <Events>(): Bus<Events> => usePage().channel

function hook<Name extends keyof PageHooks>(name: Name) {
  return (callback: PageHooks[Name]): void => {
    const known = usePage().hooks[name]
    known.add(callback)
    onScopeDispose(() => known.delete(callback))
  }
}

/** Runs once, with the query, before the component is rendered. */
export function onLoad(callback: PageHooks['load']): void {
  const page = usePage()
  onBeforeMount(() => callback(page.options))
}

/** Runs whenever the page is shown; for a component that is added later, at once. */
export function onShow(callback: PageHooks['show']): void {
  const page = usePage()
  onMounted(() => page.visible && callback())
  hook('show')(callback)
}

export const onReady = hook('ready')
export const onHide = hook('hide')
export const onUnload = hook('unload')
export const onPageScroll = hook('scroll')
export const onReachBottom = hook('reachBottom')
/** The refresh indicator stays until the callback's promise has settled. */
export const onPullDownRefresh = hook('pullDown')
export const onBackPress = hook('backPress')
/** Use it together with `onBackPress` on pages with unsaved input. */
export const onCloseAll = hook('closeAll')
export const onShareAppMessage = hook('share')

/** The page's scroll position, in px. */
export function useScrollTop(): Readonly<ShallowRef<number>> {
  const top = shallowRef(0)
  onPageScroll(({ scrollTop }) => {
    top.value = scrollTop
  })
  return top
}

/** Stops the page from scrolling until the returned function is called. */
export function holdPage(page: Page): () => void {
  let held = 1
  page.holds++
  return () => {
    page.holds -= held
    held = 0
  }
}

export function setTitle(page: Page, titleText: string): void {
  page.style = { ...page.style, navigationBar: { ...page.style.navigationBar, titleText } }
}

/** The current refresh of each page. */
const refreshes = new WeakMap<Page, object>()

export async function refreshPage(page: Page): Promise<void> {
  if (page.refreshing)
    return
  const mine = {}
  refreshes.set(page, mine)
  page.refreshing = true
  await Promise.allSettled(callAll(page.hooks.pullDown))
  if (refreshes.get(page) === mine)
    endRefresh(page)
}

/** Ends the refresh indicator when the page has changed its content, so that nobody waits for the old one. */
export function endRefresh(page: Page): void {
  refreshes.delete(page)
  page.refreshing = false
}

function topOf(scroller: HTMLElement, selector: string): number {
  const target = scroller.querySelector(selector)
  if (!target)
    return scroller.scrollTop
  const margin = Number.parseFloat(getComputedStyle(target).scrollMarginTop) || 0
  return scroller.scrollTop + target.getBoundingClientRect().top - scroller.getBoundingClientRect().top - margin
}

/**
 * Scrolls to a number of px from the top, or to an element, given as a selector. For pages with their own header, set
 * the element's `scroll-margin-top`.
 */
export function scrollPage(page: Page, to: number | string, smooth = true): void {
  const { scroller } = page
  scroller?.scrollTo({ top: typeof to === 'number' ? to : topOf(scroller, to), behavior: smooth ? 'smooth' : 'instant' })
}

/** The page's share card; by default with its title and address. */
export async function getShareContent(page: Page): Promise<Required<ShareContent> | undefined> {
  const [offer] = [...page.hooks.share].slice(-1)
  const content: Partial<ShareContent> | undefined = offer ? await offer() : {}
  if (!content)
    return
  const { title = page.style.navigationBar.titleText ?? '', path = page.fullPath, imageUrl = '' } = content
  return { title, path, imageUrl }
}
