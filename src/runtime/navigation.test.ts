// @vitest-environment jsdom
import type { RuntimeOptions } from './navigation'
import type { PageRoute } from './types'
import { beforeAll, beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { createApp, defineComponent, h } from 'vue'
import AppFrame from './AppFrame.vue'
import AppOverlay from './AppOverlay.vue'
import { loadingText, showLoading } from './feedback'
import { back, frontPage, getPages, openFirstPage, pressBack, push, redirect, relaunch, setForeground, startRuntime, stayingOn, switchTab } from './navigation'
import { onBackPress, onHide, onLoad, onPullDownRefresh, onReady, onShow, onUnload, refreshPage, useOpener, usePage } from './page'

// jsdom has no ResizeObserver. Code that calls more than `observe` and `disconnect` on it needs
// those methods here, too.
vi.stubGlobal('ResizeObserver', class { observe() {} disconnect() {} })

/**
 * The log shared by the hooks of `Witness` and by `onLost`. Tests empty this same array, since the
 * callbacks hold on to it.
 */
const told: string[] = []
const exit = vi.fn()
/** Pages whose code is still loading, with the functions that complete it. */
const held = new Map<string, () => void>()
/**
 * An object, because the hooks are registered once but read the value when they run, so a test can
 * change it while the page is open.
 */
const keepsOpen = { value: false }
const refreshed = { value: Promise.resolve() }

/** Records which of its hooks run. */
const Witness = defineComponent({
  setup() {
    const page = usePage()
    const name = page.route
    onLoad(query => told.push(`${name} load ${JSON.stringify(query)}`))
    onShow(() => told.push(`${name} show`))
    onReady(() => told.push(`${name} ready`))
    onHide(() => told.push(`${name} hide`))
    onUnload(() => told.push(`${name} unload`))
    onBackPress(() => keepsOpen.value)
    onPullDownRefresh(() => refreshed.value)
    // Emitted during setup, before the page is shown, so a listener that was attached after `push`
    // had resolved would miss it.
    useOpener<{ picked: string }>().emit('picked', `${name} was opened`)
    return () => h('p', name)
  },
})

const style = (more = {}) => ({ navigationBar: { titleText: 't' }, ...more })
const routes: PageRoute[] = [
  { path: 'start', style: style({ isEntry: true, isQuit: true }) },
  { path: 'home', style: style({ isTabBar: true, isQuit: true }) },
  { path: 'mine', style: style({ isTabBar: true, isQuit: true }) },
  ...['a', 'b', 'c', 'slow', 'lost'].map(path => ({ path, style: style() })),
]

/**
 * Parked tab pages are alive but not listed here: after a switch from home to mine this gives
 * "mine".
 */
const stack = () => getPages().map(page => page.route).join(' ')
const address = () => location.hash
/** Moves through the browser's history, which reports it later. */
const travel = (steps: number) => new Promise((resolve) => {
  // Listens before it moves. The app's own popstate listener was added earlier and has run by
  // then, but the work it started may go on, hence `isAt`.
  addEventListener('popstate', resolve, { once: true })
  history.go(steps)
})
/**
 * Stack and address change at different moments, as the browser reports its arrival later, so both
 * are compared together until they match.
 */
const isAt = (pages: string, place: string) => vi.waitFor(() => expect([stack(), address()]).toEqual([pages, place]))

/**
 * The runtime keeps this very object, so a test that changes `hasForward` or `skipsPages` takes
 * effect at once, and has to undo it for the tests that follow.
 */
const runtime: RuntimeOptions = {
  routes,
  home: '/home',
  exit,
  hasForward: true,
  onLost: reason => told.push(reason),
  load: async (route) => {
    if (route === 'lost')
      throw new Error('offline')
    if (route === 'slow')
      await new Promise<void>(resolve => held.set(route, resolve))
    return { default: Witness }
  },
}

beforeAll(async () => {
  // Comes first: `openFirstPage` needs the routes and the history that this sets up. It also adds
  // listeners to the window, so it runs once for all tests.
  const options = startRuntime(runtime)
  document.body.innerHTML = '<div id="app"></div>'
  createApp(AppFrame, { home: '/home' }).mount('#app')
  await openFirstPage(options)
})

beforeEach(async () => {
  keepsOpen.value = false
  await relaunch('/home')
  // Emptied last, because the relaunch itself logs the hooks of the pages it closes and opens.
  told.length = 0
})

test('the hooks of a page run in order', async () => {
  // The query covers an escaped plus sign, a percent sign that is no valid escape and stays as it
  // is, and a key without a value.
  await push('/a?x=1%2B1&y=50%&z')
  expect(told.splice(0)).toEqual(['home hide', 'a load {"x":"1+1","y":"50%","z":""}', 'a show', 'a ready'])
  await redirect('b')
  // No "a hide": `unload` marks the page as invisible without running its hide hooks. Home stays
  // covered, so it logs nothing.
  expect(told.splice(0)).toEqual(['a unload', 'b load {}', 'b show', 'b ready'])
  await back()
  expect(told.splice(0)).toEqual(['b unload', 'home show'])
  await push('/a')
  await push('/b')
  told.length = 0
  await relaunch('/mine?tab=2')
  // With home, a and b open, the pages close from the top. The browser then goes back two entries
  // and replaces the address there.
  expect(told.splice(0)).toEqual(['b unload', 'a unload', 'home unload', 'mine load {"tab":"2"}', 'mine show', 'mine ready'])
  expect([stack(), address()]).toEqual(['mine', '#/mine?tab=2'])
})

test('tab pages stay alive across switches, pages above them are closed', async () => {
  await push('/a')
  told.length = 0
  await switchTab('/mine')
  // No "home hide" here: home was already hidden when a covered it, and `hide` skips a page that
  // isn't visible.
  expect(told).toEqual(['a unload', 'mine load {}', 'mine show', 'mine ready'])
  const mine = frontPage()
  told.length = 0
  await switchTab('/home')
  await switchTab('/mine')
  expect(told).toEqual(['mine hide', 'home show', 'home hide', 'mine show'])
  expect([frontPage(), stack()]).toEqual([mine, 'mine'])
  expect(await switchTab('/a')).toEqual({ ok: false, reason: 'unknown' })
})

test('a failed navigation gives its reason and leaves the stack unchanged', async () => {
  expect(await push('/nowhere')).toEqual({ ok: false, reason: 'unknown' })
  expect(await push('/lost')).toEqual({ ok: false, reason: 'unavailable' })
  // The log holds only the two reasons from `onLost`. Home was never hidden, because a page is
  // placed only after its code has arrived.
  expect([stack(), told]).toEqual(['home', ['unknown', 'unavailable']])
})

test('a page that loads slowly never covers a page that was opened after it', async () => {
  const slow = push('/slow')
  // Not awaited before this line, so the first push is still waiting for its code and can be
  // cancelled.
  const wanted = push('/b')
  expect(await slow).toEqual({ ok: false, reason: 'superseded' })
  await wanted
  held.get('slow')?.()
  // Gives the late code time to arrive; the push has already settled, so nothing may change.
  await new Promise(resolve => setTimeout(resolve))
  expect(stack()).toBe('home b')
})

test('a push right after a relaunch opens the page on the new stack', async () => {
  await push('/a')
  // A push cancels other waiting pushes, but not a navigation that replaces all pages. It queues
  // behind it instead, so c lands on mine.
  void relaunch('/mine')
  await push('/c')
  expect(stack()).toBe('mine c')
})

test('the opener receives the opened page\'s events from the start', async () => {
  const heard: string[] = []
  await push<{ picked: string }>('/a', { on: { picked: text => heard.push(text) } })
  expect(heard).toEqual(['a was opened'])
})

test('the browser\'s back and forward move along the stack', async () => {
  await push('/a?n=1')
  await push('/b')
  await travel(-1)
  await isAt('home a', '#/a?n=1')
  // Page b was closed by going back, so going forward creates it anew from the address, without
  // adding a history entry.
  await travel(1)
  await isAt('home a b', '#/b')
  await travel(-2)
  await isAt('home', '#/home')
})

test('when an iPhone\'s back gesture skips a page, only one page is closed', async () => {
  runtime.skipsPages = () => true
  onTestFinished(() => void delete runtime.skipsPages)
  await push('/a')
  await push('/b')
  // The browser lands two entries back, on home. The app moves it one forward again (-1 - -2 = 1),
  // to a, and then closes just b.
  await travel(-2)
  await isAt('home a', '#/a')
})

test.each([
  ['the back key', async () => pressBack()],
  ['a swipe from the edge', () => travel(-1)],
])('%s closes an open overlay first, then asks the page itself, then goes one page back', async (_, goBack) => {
  const dismissed = vi.fn()
  const host = document.body.appendChild(document.createElement('div'))
  const overlay = createApp(AppOverlay, { open: true, label: 'sheet', onDismiss: dismissed })
  overlay.mount(host)
  await push('/a?n=2')
  await goBack()
  // Needs no waiting: the overlay is asked synchronously, in the key press or in the popstate
  // listener.
  expect(dismissed).toHaveBeenCalledOnce()
  // A swipe has already moved the browser to home, so the app must bring it back to the entry of
  // a.
  await isAt('home a', '#/a?n=2')
  // `open` stays true whatever `onDismiss` does, so the overlay has to go before the page itself
  // can be asked.
  overlay.unmount()

  keepsOpen.value = true
  await goBack()
  await isAt('home a', '#/a?n=2')

  keepsOpen.value = false
  await goBack()
  await isAt('home', '#/home')
})

test('in the installed app, no swipe opens a closed page again', async () => {
  runtime.hasForward = false
  onTestFinished(() => void (runtime.hasForward = true))
  await push('/a')
  await back()
  // The browser does reach the entry of a, and the app then sends it back by one.
  await travel(1)
  await isAt('home', '#/home')
})

test('the back key on a page that stands alone leads to the home page, and from there out of the app', async () => {
  pressBack()
  expect(exit).toHaveBeenCalledOnce()
  // Unlike home, b has no `isQuit`, so the back key goes to `back`, which relaunches the home page
  // when nothing lies below.
  await relaunch('/b')
  pressBack()
  await vi.waitFor(() => expect(stack()).toBe('home'))
})

test('going back from a page that stands alone opens the page that belongs below it', async () => {
  await relaunch('/a')
  await back(1, '/b')
  await isAt('b', '#/b')
  await back()
  await isAt('home', '#/home')
})

test('a loading cover covers only its own page, and closes with it', async () => {
  await push('/a')
  const hideLoading = showLoading('保存中')
  await push('/b')
  expect(loadingText.value).toBeUndefined()
  await back()
  expect(loadingText.value).toBe('保存中')
  pressBack()
  await isAt('home', '#/home')
  expect(loadingText.value).toBeUndefined()
  const hideNext = showLoading('发布中')
  // This belongs to the cover of the closed page a, so calling it late must leave the newer cover
  // alone.
  hideLoading()
  expect(loadingText.value).toBe('发布中')
  hideNext()
  expect(loadingText.value).toBeUndefined()
})

test('the front page hides and shows with the app', async () => {
  await push('/a')
  told.length = 0
  setForeground(false)
  setForeground(true)
  expect(told).toEqual(['a hide', 'a show'])
})

test('a look at another app counts as staying on the page, leaving the page doesn\'t', async () => {
  const isHere = stayingOn()
  setForeground(false)
  setForeground(true)
  expect(isHere()).toBe(true)
  await push('/a')
  expect(isHere()).toBe(false)
  await back()
  // Home is in front again and is the same page, but its `timesCovered` has gone from 0 to 1, so
  // the old question stays false while a new one starts from 1.
  expect([isHere(), stayingOn()()]).toEqual([false, true])
})

test('the refresh indicator goes when all callbacks have finished', async () => {
  const page = frontPage()!
  let loaded = () => {}
  // Set before the refresh starts, because the page's callback reads it when called. The executor
  // runs at once, so `loaded` is ready to use.
  refreshed.value = new Promise<void>(resolve => loaded = resolve)
  const refresh = refreshPage(page)
  expect(page.refreshing).toBe(true)
  loaded()
  await refresh
  expect(page.refreshing).toBe(false)
})

test('a page knows when the user has typed, ticked or chosen something', async () => {
  const isMarkedBy = async (markup: string, event: Event) => {
    // A fresh page each time, since `isWrittenOn` starts as false and is not reset by later
    // events.
    await push('/a')
    // Outside the app's element on purpose: the listeners sit on the window and credit the front
    // page wherever the control lies.
    document.body.insertAdjacentHTML('beforeend', markup)
    const control = document.body.lastElementChild!
    control.querySelector('button, input')!.dispatchEvent(event)
    control.remove()
    return frontPage()!.isWrittenOn
  }
  const tap = () => new MouseEvent('click', { bubbles: true })
  // Typing counts anywhere. A click counts on a radio or on a button in a bottom overlay, but not
  // on a plain button.
  expect([
    await isMarkedBy('<p><input></p>', new InputEvent('input', { bubbles: true })),
    await isMarkedBy('<p><button role="radio"></button></p>', tap()),
    await isMarkedBy('<div class="overlay bottom"><button></button></div>', tap()),
    await isMarkedBy('<p><button></button></p>', tap()),
  ]).toEqual([true, true, true, false])
})
