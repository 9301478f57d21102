import type { Component } from 'vue'
import type { Listeners } from './bus'
import type { ChannelListeners, Page } from './page'
import type { PageLoader, PageRoute, Query } from './types'
import { nextTick, shallowReactive, shallowRef } from 'vue'
import { callAll } from './bus'
import { mirrorHistory, openedAddress } from './history'
import { topOverlay } from './overlays'
import { createPage } from './page'
import { parseAddress } from './query'

export type Outcome
  = | { ok: true, page: Page }
    /** `unknown`: no such route. `unavailable`: its code could not be fetched. `superseded`: a newer navigation came first. */
    | { ok: false, reason: 'unknown' | 'unavailable' | 'superseded' }

/** `cover`: another page came on top. `background`: the whole app went away. */
export type PageChange = 'show' | 'cover' | 'background' | 'close'

export interface RuntimeOptions {
  routes: PageRoute[]
  /** The component of a route. */
  load: (route: string) => ReturnType<PageLoader>
  /** The back key opens this page when a page stands alone. */
  home: string
  /** Called for the back key on a page from which it leaves the app. */
  exit: () => void
  /** True in browsers, whose "forward" opens closed pages. In the installed app only an accidental swipe does that. */
  hasForward: boolean
  /** True on iPhones, whose back gesture skips pages that opened long after the last touch. */
  skipsPages?: () => boolean
  /**
   * Called when a page can't be opened: unknown route, or its code can't be fetched. `startThere` reloads the app at
   * that page.
   */
  onLost: (reason: 'unknown' | 'unavailable', startThere: () => void) => void
  /** Called for every page: on "show" before the page's own hooks, otherwise after them. */
  onPageChange?: (page: Page, change: PageChange) => void
}

/** From the bottom to the top. */
const stack = shallowReactive<Page[]>([])
/** Tab pages that were left by a switch; they stay alive. */
const parked = shallowReactive<Page[]>([])
/** True while a page's code takes noticeably long to arrive. */
export const fetchingPage = shallowRef(false)

let options: RuntimeOptions
let routes: Map<string, PageRoute>
let browser: ReturnType<typeof mirrorHistory>
let inForeground = true

export const getPages = (): readonly Page[] => stack
export const alivePages = (): Page[] => [...parked, ...stack].sort((a, b) => a.id - b.id)
export const frontPage = (): Page | undefined => stack.at(-1)
export const isTabRoute = (route: string): boolean => routes.get(route)?.style.isTabBar ?? false

// --- Taking turns -----------------------------------------------------------------------------

let turn: Promise<unknown> = Promise.resolve()

/** Changes the stack step by step, in the order of the calls. */
function inTurn<T>(change: () => Promise<T>): Promise<T> {
  const done = turn.then(change)
  turn = done.catch(() => {})
  return done
}

/**
 * Returns a function that tells whether the user is still on the page. Ask it before opening a page after an `await`. A
 * look at another app counts as staying.
 *
 *     const isHere = stayingOn()
 *     const found = await look()
 *     if (isHere())
 *       void push(found)
 */
export function stayingOn(page = frontPage()): () => boolean {
  const timesCovered = page?.timesCovered
  return () => page !== undefined && page === frontPage() && page.timesCovered === timesCovered
}

interface Waiting { replacesAll: boolean, cancel: () => void }
const waiting = new Set<Waiting>()

/** A new navigation cancels those whose page is still loading; but a `push` waits for a `relaunch`. */
function supersede(replacesAll: boolean): void {
  for (const wish of waiting) {
    if (replacesAll || !wish.replacesAll)
      wish.cancel()
  }
}

type Brought = { component: Component } | { reason: 'unavailable' | 'superseded' }

async function bring(route: string, replacesAll: boolean, startThere: () => void): Promise<Brought> {
  let wish!: Waiting
  const superseded = new Promise<Brought>((resolve) => {
    wish = { replacesAll, cancel: () => resolve({ reason: 'superseded' }) }
  })
  waiting.add(wish)
  const slow = setTimeout(() => fetchingPage.value = true, 150)
  const loaded = options.load(route).then(
    (module): Brought => ({ component: module.default }),
    (): Brought => ({ reason: 'unavailable' }),
  )
  const brought = await Promise.race([loaded, superseded])
  waiting.delete(wish)
  clearTimeout(slow)
  fetchingPage.value = waiting.size > 0 && fetchingPage.value
  if ('reason' in brought && brought.reason === 'unavailable')
    options.onLost('unavailable', startThere)
  return brought
}

// --- Changing the stack -----------------------------------------------------------------------

function hide(page?: Page): void {
  if (!page?.visible)
    return
  page.visible = false
  if (inForeground)
    page.timesCovered++
  callAll(page.hooks.hide)
  options.onPageChange?.(page, inForeground ? 'cover' : 'background')
}

function show(page?: Page): void {
  if (!page || page.visible || !inForeground || page !== frontPage())
    return
  page.visible = true
  options.onPageChange?.(page, 'show')
  callAll(page.hooks.show)
  performance.mark(`page-shown:${page.route}`)
  if (page.hooks.ready.size) {
    callAll(page.hooks.ready)
    page.hooks.ready.clear()
  }
}

/** Takes pages off, the top one first. */
function unload(pages: Page[]): void {
  for (const page of [...pages].reverse()) {
    page.visible = false
    callAll(page.hooks.unload)
    options.onPageChange?.(page, 'close')
    const home = stack.includes(page) ? stack : parked
    home.splice(home.indexOf(page), 1)
  }
}

/** Adds a page on top, renders it, and shows it. */
async function enter(page: Page): Promise<Outcome> {
  stack.push(page)
  await nextTick()
  show(page)
  return { ok: true, page }
}

interface Opening<Events> {
  /** Listeners for the events of the opened page. */
  on?: Listeners<Events>
}

/** Whether the new page goes on top of the present one, replaces it, or replaces all pages. */
type Opened = 'above' | 'instead' | 'alone'

async function open(
  address: string,
  opened: Opened,
  listeners: ChannelListeners | undefined,
  place: (page: Page) => Promise<Outcome>,
): Promise<Outcome> {
  const { route: wanted, fullPath } = parseAddress(address)
  const startThere = () => {
    (opened === 'above' ? browser.push : browser.replace)(fullPath)
    location.reload()
  }
  const route = routes.get(wanted)
  if (!route) {
    // Some menu entries have no link: an empty address is no error.
    if (wanted)
      options.onLost('unknown', startThere)
    return { ok: false, reason: 'unknown' }
  }
  const replacesAll = opened === 'alone'
  supersede(replacesAll)
  const brought = bring(route.path, replacesAll, startThere)
  return inTurn(async () => {
    const result = await brought
    return 'reason' in result
      ? { ok: false, reason: result.reason }
      : place(createPage(route, address, result.component, listeners))
  })
}

/** Opens a page on top of the present one. */
export function push<Events>(address: string, opening: Opening<Events> = {}): Promise<Outcome> {
  return open(address, 'above', opening.on, async (page) => {
    hide(frontPage())
    browser.push(page.fullPath)
    return enter(page)
  })
}

/** Opens a page in place of the present one. */
export function redirect(address: string): Promise<Outcome> {
  return open(address, 'instead', undefined, async (page) => {
    unload(stack.slice(-1))
    browser.replace(page.fullPath)
    return enter(page)
  })
}

/** Closes all pages and opens one. */
export function relaunch(address: string): Promise<Outcome> {
  return open(address, 'alone', undefined, async (page) => {
    const above = stack.length - 1
    unload([...parked, ...stack])
    const entered = await enter(page)
    await browser.collapse(above, page.fullPath)
    return entered
  })
}

/** Asks every page with unsaved input whether it may be closed, starting with the top one. */
export async function mayCloseAll(): Promise<boolean> {
  for (const page of alivePages().reverse()) {
    const answers = await Promise.all(callAll(page.hooks.closeAll))
    if (answers.includes(false))
      return false
  }
  return true
}

/** Shows a tab page. The previous tab page stays alive; pages above it are closed. */
export async function switchTab(address: string): Promise<Outcome> {
  const { route, fullPath } = parseAddress(address)
  if (!isTabRoute(route))
    return { ok: false, reason: 'unknown' }
  const alive = (page: Page) => page.route === route
  const place = async (next?: Page): Promise<Outcome> => {
    const above = stack.length - 1
    unload(stack.filter(page => !isTabRoute(page.route)))
    const [left] = stack
    if (left && alive(left)) {
      await browser.collapse(above, left.fullPath)
      show(left)
      return { ok: true, page: left }
    }
    if (left) {
      hide(left)
      stack.pop()
      parked.push(left)
    }
    const kept = parked.find(alive)
    if (kept)
      parked.splice(parked.indexOf(kept), 1)
    const page = kept ?? next
    if (!page)
      return { ok: false, reason: 'unavailable' }
    const entered = await enter(page)
    await browser.collapse(above, page.fullPath)
    return entered
  }
  if ([...parked, ...stack].some(alive)) {
    supersede(true)
    return inTurn(() => place())
  }
  return open(fullPath, 'alone', undefined, place)
}

/**
 * Closes the top pages. A page that was opened by a link, or after a reload, has none below it: then `instead` opens, by
 * default the app's home.
 */
export function back(pages = 1, instead = options.home): Promise<Outcome> {
  if (stack.length < 2)
    return relaunch(instead)
  supersede(true)
  return inTurn(async () => {
    const steps = Math.min(pages, stack.length - 1)
    // An earlier navigation has closed the other pages meanwhile.
    if (steps < 1)
      return { ok: false, reason: 'superseded' }
    const left = uncover(steps)
    await browser.travel(-steps)
    return left
  })
}

/** Closes the given pages, except the front one. Going back to them in the browser's history opens them again. */
export function close(pages: readonly Page[]): Promise<void> {
  return inTurn(async () => unload(alivePages().filter(page => page !== frontPage() && pages.includes(page))))
}

function uncover(steps: number): Outcome {
  unload(stack.slice(-steps))
  const page = stack.at(-1)!
  show(page)
  return { ok: true, page }
}

// --- Back from outside the app ----------------------------------------------------------------

/** True when an open overlay or the page itself has handled the back key. */
function backIsTaken(): boolean {
  const page = frontPage()
  const overlay = topOverlay(page)
  if (overlay) {
    overlay.dismiss()
    return true
  }
  return callAll(page?.hooks.backPress ?? []).includes(true)
}

/** The system's back key. */
export function pressBack(): void {
  if (backIsTaken())
    return
  const page = frontPage()
  if (page?.style.isQuit)
    options.exit()
  else
    void back()
}

/** Called when the user has moved through the browser's history. */
async function follow(steps: number): Promise<void> {
  // On these phones a longer step means that pages were skipped, not that the user wanted to go back that far. So only one
  // page is closed.
  if (steps < -1 && options.skipsPages?.()) {
    await browser.travel(-1 - steps)
    return follow(-1)
  }
  // What the back key closes may open another page, which waits until the browser stands on the present one again.
  let goOn!: () => void
  const standing = new Promise<void>(resolve => goOn = resolve)
  void inTurn(() => standing)
  try {
    if (steps > 0 ? !options.hasForward : backIsTaken())
      return await browser.travel(-steps)
  }
  finally {
    goOn()
  }
  const address = openedAddress()
  supersede(true)
  if (steps < 0 && -steps < stack.length) {
    await inTurn(async () => uncover(-steps))
    return
  }
  // The page was closed, or belongs to an earlier run, so it is opened again.
  await open(address, 'alone', undefined, async (page) => {
    if (steps === 1)
      hide(frontPage())
    else
      unload([...parked, ...stack])
    return enter(page)
  })
}

/** Taps on these count as input, like typing. */
const picked = '[role=radio], [role=checkbox], [role=switch], .overlay.bottom button'

// --- Start ------------------------------------------------------------------------------------

export interface LaunchOptions {
  /** Route without a leading slash. */
  path: string
  query: Query
}

/** Registers the pages. Returns the first page: from the browser's address, or else the entry page. */
export function startRuntime(given: RuntimeOptions): LaunchOptions {
  options = given
  routes = new Map(given.routes.map(route => [route.path, route]))
  // On the window, because the file input lies outside the pages.
  for (const event of ['input', 'change', 'click']) {
    addEventListener(event, ({ type, target }) => {
      const page = frontPage()
      if (page && (type !== 'click' || (target instanceof Element && target.closest(picked))))
        page.isWrittenOn = true
    }, true)
  }
  browser = mirrorHistory(steps => void follow(steps), () => !!options.skipsPages?.())
  const opened = parseAddress(openedAddress())
  const entry = given.routes.find(route => route.style.isEntry)!
  return routes.has(opened.route) ? { path: opened.route, query: opened.options } : { path: entry.path, query: {} }
}

/** Opens the first page. */
export function openFirstPage({ path }: LaunchOptions): Promise<Outcome> {
  const address = openedAddress()
  return open(parseAddress(address).route === path ? address : path, 'alone', undefined, async (page) => {
    browser.replace(page.fullPath)
    return enter(page)
  })
}

/** Call it when the app goes to the background or comes back; the front page is hidden or shown with it. */
export function setForeground(visible: boolean): void {
  inForeground = visible
  if (visible)
    show(frontPage())
  else
    hide(frontPage())
}
