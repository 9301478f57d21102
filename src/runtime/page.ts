import type { Component, InjectionKey, ShallowReactive, ShallowRef } from 'vue'
import type { Bus, Listeners } from './bus'
import type { PageRoute, PageStyle, Query } from './types'
import { inject, onBeforeMount, onMounted, onScopeDispose, shallowReactive, shallowRef } from 'vue'
import { callAll, createBus } from './bus'
import { parseAddress } from './query'

/** What a page offers when somebody shares it. */
export interface ShareContent {
  title: string
  /** The address that the card opens; by default the page's own. */
  path?: string
  imageUrl?: string
}

interface PageHooks {
  load: (query: Query) => void
  show: () => void
  /** Once, when the page first stands on the screen. */
  ready: () => void
  hide: () => void
  unload: () => void
  scroll: (position: { scrollTop: number }) => void
  reachBottom: () => void
  pullDown: () => unknown
  /** True keeps the page open. */
  backPress: () => boolean | void
  /** Before a link from outside closes all pages: false keeps them. */
  closeAll: () => boolean | Promise<boolean>
  /** Nothing: the page can't be shared now. */
  share: () => ShareContent | undefined | Promise<ShareContent | undefined>
}

type HookSets = { [Name in keyof PageHooks]: Set<PageHooks[Name]> }

/** Each pair of pages names its own events where it uses their channel. */
// eslint-disable-next-line ts/no-explicit-any
type AnyEvents = any
export type ChannelListeners = Listeners<AnyEvents>

export interface Page {
  readonly id: number
  /** Without a leading slash. */
  readonly route: string
  /** Leading slash, route and query as it was opened. */
  readonly fullPath: string
  readonly options: Query
  readonly component: Component
  /** Between the page and the one that opened it; both speak and listen. */
  readonly channel: Bus<AnyEvents>
  readonly hooks: HookSets
  style: PageStyle
  /** On top of the stack, with the app in the foreground. */
  visible: boolean
  /** How often another page has come over it. */
  timesCovered: number
  /** Somebody has typed or picked something on it. */
  isWrittenOn: boolean
  /** How many overlays and the like keep the page from scrolling. */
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

/** The page's end of the channel to the page that opened it. */
export const useOpener = <Events>(): Bus<Events> => usePage().channel

function hook<Name extends keyof PageHooks>(name: Name) {
  return (callback: PageHooks[Name]): void => {
    const known = usePage().hooks[name]
    known.add(callback)
    onScopeDispose(() => known.delete(callback))
  }
}

/** Runs once with the query, before the component is drawn. */
export function onLoad(callback: PageHooks['load']): void {
  const page = usePage()
  onBeforeMount(() => callback(page.options))
}

/** Runs whenever the page comes to the front; at once for a component that joins a page already there. */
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
/** The indicator stays until what the callback returns has settled. */
export const onPullDownRefresh = hook('pullDown')
export const onBackPress = hook('backPress')
/** Use it together with `onBackPress`, where unsaved input would be lost. */
export const onCloseAll = hook('closeAll')
export const onShareAppMessage = hook('share')

/** How far the page is scrolled, in px. */
export function useScrollTop(): Readonly<ShallowRef<number>> {
  const top = shallowRef(0)
  onPageScroll(({ scrollTop }) => {
    top.value = scrollTop
  })
  return top
}

/** Keeps the page from scrolling until the returned function is called. */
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

/** The refresh under way of each page. */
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

/** For a page that shows something else by now: nobody waits for what was refreshed. */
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
 * A number of px from the top, or a selector of an element in the page. The element's `scroll-margin-top` keeps it clear
 * of a header that the page draws itself.
 */
export function scrollPage(page: Page, to: number | string, smooth = true): void {
  const { scroller } = page
  scroller?.scrollTo({ top: typeof to === 'number' ? to : topOf(scroller, to), behavior: smooth ? 'smooth' : 'instant' })
}

/** The card that stands for a page when it is shared; by default its title and address. */
export async function getShareContent(page: Page): Promise<Required<ShareContent> | undefined> {
  const [offer] = [...page.hooks.share].slice(-1)
  const content: Partial<ShareContent> | undefined = offer ? await offer() : {}
  if (!content)
    return
  const { title = page.style.navigationBar.titleText ?? '', path = page.fullPath, imageUrl = '' } = content
  return { title, path, imageUrl }
}
