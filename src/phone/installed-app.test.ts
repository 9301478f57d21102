// @vitest-environment jsdom
import { readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import { afterEach, beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { dependencies } from '../../package.json'

/*
 * Tests the phone layer with Capacitor's own bridge script. The plugins' names and methods are those of the packages'
 * native code; each test defines their answers.
 */

type Options = Record<string, unknown>
/**
 * The callbackId is what the bridge script uses to match an answer to the waiting call, so
 * whatever replies has to send it back unchanged.
 */
interface Call { callbackId: string, pluginId: string, methodName: string, options: Options }

const sourceOf = (path: string) => readFileSync(join('node_modules', path), 'utf8')
/**
 * Built from the packages' Java and Kotlin sources, so a method that a package drops or renames
 * also disappears from the simulated phone. A dependency with "capacitor" in its name must have an
 * android/src/main folder, or the reading throws before a test runs.
 */
const headers = Object.keys(dependencies).filter(name => /capacitor/.test(name) && name !== '@capacitor/core').flatMap((name) => {
  const main = join(name, 'android/src/main')
  const sources = (readdirSync(join('node_modules', main), { recursive: true }) as string[]).filter(file => /\.(?:java|kt)$/.test(file)).map(file => sourceOf(join(main, file)))
  return sources.flatMap((source) => {
    // Matches both the bare form, `("Name"`, and the named one, `(name = "Name"`, even with a line
    // break after the bracket. A source without the annotation adds no header.
    const plugin = /@CapacitorPlugin\(\s*(?:name = )?"(\w+)"/.exec(source)?.[1]
    const methods = [...source.matchAll(/@PluginMethod[^{]+?(?:void|fun) (\w+)\(/g)].map(found => found[1]!)
    // These four come from Capacitor's base class, so a plugin's own source needn't declare them.
    // The set removes the double entry when a plugin does.
    return plugin ? [{ name: plugin, methods: [...new Set([...methods, 'addListener', 'removeListener', 'checkPermissions', 'requestPermissions'])] }] : []
  })
})

/** The messages are those of the native code. */
const failure = (message: string, code?: string) => () => { throw Object.assign(new Error(message), { code }) }
/**
 * Stands for an answer that doesn't come: the promise never settles.
 */
const silence = () => new Promise(() => {})

/**
 * Keyed by plugin and method, as in "Media.savePhoto". A method without an entry succeeds with no
 * data.
 */
let answers: Record<string, (options: never) => unknown>
/**
 * In order of arrival, without console messages and listener registrations, so that tests can
 * compare the whole list.
 */
let calls: [method: string, options: Options][]
let listeners: Call[] = []

interface Phone {
  androidBridge: { onmessage?: (message: { data: string }) => void }
  Capacitor: { getPlatform: () => string }
}
/**
 * The bridge script adds onmessage to androidBridge when it runs; before that, nothing can be
 * answered.
 */
const phone = globalThis as unknown as Phone

/** A text like "exact:12" is sent as a number with all its digits. */
const send = ({ callbackId, pluginId, methodName }: Call, result: object) =>
  phone.androidBridge.onmessage!({ data: JSON.stringify({ callbackId, pluginId, methodName, ...result }).replace(/"exact:(\d+)"/g, '$1') })
/**
 * One registration is answered once per event under the same callbackId, and `save` marks such an
 * answer as one that others may follow. A listener added after the event hears nothing of it.
 */
const tell = (event: string, data: unknown) =>
  listeners.filter(({ options }) => options.eventName === event).forEach(call => send(call, { success: true, save: true, data }))

/**
 * Plays the native side of the bridge. A call is recorded before its answer is worked out, so it
 * shows up in `calls` even if the answer fails or never comes.
 */
async function receive(call: Call): Promise<void> {
  const method = `${call.pluginId}.${call.methodName}`
  // The bridge script forwards console output too, which would otherwise turn up among the
  // expected calls.
  if (call.pluginId === 'Console')
    return
  // Left unanswered for now; `tell` replies to it when the event happens.
  if (call.methodName === 'addListener')
    return void listeners.push(call)
  calls.push([method, call.options])
  try {
    // Being called inside the try, an answer that throws at once and one that rejects later both
    // end as a failed call.
    send(call, { success: true, data: await answers[method]?.(call.options as never) })
  }
  catch (reason) {
    // An error's message isn't enumerable, so JSON.stringify would lose it if the error itself
    // were sent.
    const { message, code } = reason as Error & { code?: string }
    send(call, { success: false, error: { message, code } })
  }
}

/** Set before any of the app's scripts runs, as in the app. */
Object.assign(globalThis, {
  WEBVIEW_SERVER_URL: 'https://localhost',
  Capacitor: {
    Plugins: {},
    PluginHeaders: [...headers, { name: 'CapacitorHttp', methods: ['request', 'get'] }, { name: 'SystemBars', methods: ['setStyle'] }]
      .map(({ name, methods }) => ({ name, methods: methods.map(method => ({ name: method, rtype: method === 'addListener' ? 'callback' : 'promise' })) })),
  },
  androidBridge: { postMessage: (text: string) => void receive(JSON.parse(text) as Call) },
  CapacitorHttpAndroidInterface: { isEnabled: () => true },
})
// eslint-disable-next-line no-new-func
new Function(sourceOf('@capacitor/android/capacitor/src/main/assets/native-bridge.js'))()

/**
 * Comes before the import of the app's modules, so that whatever they read while loading finds
 * this platform and these answers. A second call within a test needs vi.resetModules() as well.
 */
function install(platform: 'android' | 'ios', given: typeof answers = {}): void {
  answers = given
  calls = []
  listeners = []
  // Only the platform's name changes: on "ios" the plugin headers are still those found in the
  // Android sources.
  vi.spyOn(phone.Capacitor, 'getPlatform').mockReturnValue(platform)
}

/**
 * The listener in lifecycle.ts reads document.hidden while it handles the event, so the value has
 * to change before the event is sent.
 */
function turnTo(state: 'hidden' | 'visible') {
  vi.spyOn(document, 'hidden', 'get').mockReturnValue(state === 'hidden')
  document.dispatchEvent(new Event('visibilitychange'))
}

// Modules keep state, such as isRunning in keep-alive.ts, so every test has to import them afresh.
beforeEach(() => void vi.resetModules())
// Fake timers, stubbed globals and vi.doMock aren't undone here; the tests that use them clean up
// in onTestFinished.
afterEach(() => {
  vi.unstubAllEnvs()
  vi.restoreAllMocks()
})

// --- WeChat -----------------------------------------------------------------------------------

test.each([
  ['gives a code', () => ({ code: 'wx7' }), 'wx7'],
  ['is refused by the person', failure('User cancelled', '-2'), { reason: 'refused' }],
  ['is denied', failure('Authorization denied', '-4'), { reason: 'refused' }],
  ['needs WeChat', failure('WeChat is not installed on this device.'), { reason: 'missing' }],
  ['fails otherwise', failure('Failed to send request to WeChat.'), { reason: 'failed' }],
])('a WeChat log-in %s', async (_, auth, outcome) => {
  install('android', { 'CapacitorWechat.auth': auth })
  const { getWechatCode } = await import('./wechat')
  // A rejection becomes a value here, so that one line can check both outcomes. The last two rows
  // carry no code, which leaves the message to tell "missing" from "failed".
  const answer = await getWechatCode().catch((reason: unknown) => reason)
  typeof outcome === 'string' ? expect(answer).toBe(outcome) : expect(answer).toMatchObject(outcome)
})

test('a mini-program counts as open once the user has left the app, and its answer arrives when they are back', async () => {
  let comeBack = (_: object) => {}
  // Keeps the plugin's promise open until the test calls comeBack, as the answer is due only when
  // the mini-program returns.
  install('android', { 'CapacitorWechat.openMiniProgram': () => new Promise<object>(resolve => comeBack = resolve) })
  const { launchMiniProgram, onMiniProgramReturn } = await import('./wechat')
  const heard = vi.fn()
  onMiniProgramReturn(heard)
  const opened = launchMiniProgram({ userName: 'gh_1', path: 'pages/a', type: 0 })
  // The page may be hidden only after the plugin was called; otherwise the app would seem to have
  // been left before the launch.
  await vi.waitFor(() => expect(calls).toEqual([['CapacitorWechat.openMiniProgram', { username: 'gh_1', path: 'pages/a', type: 0 }]]))
  turnTo('hidden')
  // Settles although the plugin hasn't answered yet. If the launch waited for that answer, the
  // test would hang here.
  await opened
  // The answer itself names no sender: the appId heard below is the userName given at the launch,
  // and extMsg is parsed from JSON into extraData.
  comeBack({ extMsg: '{"token":"t"}' })
  turnTo('visible')
  await vi.waitFor(() => expect(heard.mock.calls).toEqual([[{ appId: 'gh_1', extraData: { token: 't' } }]]))

  // Here the page is never hidden, so the rejection has to come from the plugin's failure and not
  // wait for the user to leave.
  install('android', { 'CapacitorWechat.openMiniProgram': failure('Failed to send request to WeChat.') })
  vi.resetModules()
  await expect((await import('./wechat')).launchMiniProgram({ userName: 'gh_1', path: '', type: 0 })).rejects.toThrow()
})

test.each([
  ['own picture', 'fine', 'fine'],
  ['sign of the app, for one that is gone', 'gone', '/static/app/icon.svg'],
  ['sign of the app, for one too large for WeChat', 'large', '/static/app/icon.svg'],
  ['sign of the app, for one that doesn\'t come', 'silent', '/static/app/icon.svg'],
])('a card for WeChat has the %s', async (_, imageUrl, drawn) => {
  // Just the timeouts are simulated, so the five seconds of the silent picture pass at once.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  onTestFinished(() => {
    vi.useRealTimers()
    vi.doUnmock('./media')
  })
  // Unlike vi.mock, this isn't moved to the top of the file, so it has to come before the import
  // of ./share.
  vi.doMock('./media', () => ({
    loadDrawable: (url: string) => url === 'gone' ? Promise.reject(new Error('404')) : url === 'silent' ? silence() : Promise.resolve({ width: 900, height: 400, url }),
  }))
  // The simulated canvas returns the address of the picture drawn last as its data URL, so the
  // imageUrl in the call shows which picture was used.
  let last = ''
  vi.spyOn(HTMLCanvasElement.prototype, 'getContext').mockReturnValue({ fillRect() {}, drawImage: ({ url }: { url: string }) => { last = url } } as never)
  // "large" grows to 200,005 characters, while the icon drawn after it stays short and is
  // accepted.
  vi.spyOn(HTMLCanvasElement.prototype, 'toDataURL').mockImplementation(() => last + ' '.repeat(last === 'large' ? 200_000 : 0))
  install('android', { 'CapacitorWechat.share': () => ({}) })

  const { shareCard } = await import('./share')
  const shared = shareCard({ title: '标题', path: 'pages/a', imageUrl })
  // The other rows settle without the clock; this picture neither loads nor fails, so only a
  // timeout can lead to the icon.
  if (imageUrl === 'silent')
    await vi.advanceTimersByTimeAsync(5000)
  await shared
  expect(calls).toMatchObject([['CapacitorWechat.share', { miniProgramPath: 'pages/a', imageUrl: drawn }]])
})

// --- Album ------------------------------------------------------------------------------------

const picture = { kind: 'image', blob: new Blob(['p'], { type: 'image/jpeg' }) } as const

test('pictures on Android are saved to the app\'s own album, which is created once', async () => {
  // createAlbum fails because the album exists already, which must not keep the picture from being
  // saved.
  install('android', {
    'Filesystem.writeFile': ({ path }: { path: string }) => ({ uri: `file:///cache/${path}` }),
    'Media.createAlbum': failure('Album already exists', 'filesystemError'),
    'Media.getAlbumsPath': () => ({ path: '/media/app' }),
  })
  const { albumPermission, saveToAlbum } = await import('./album')
  expect(await albumPermission()).toBe('granted')
  await saveToAlbum(picture)
  // The path is the one that writeFile answered, and the album is the folder from getAlbumsPath
  // with the app's own name added.
  expect(calls).toContainEqual(['Media.savePhoto', { path: expect.stringMatching(/^file:\/\/\/cache\/.*\.jpeg$/), albumIdentifier: '/media/app/velquarin' }])
})

test('on an iPhone, a refused album is remembered', async () => {
  install('ios', { 'Filesystem.writeFile': () => ({ uri: 'file:///a.jpeg' }), 'Media.savePhoto': failure('Access to photos not allowed by user', 'accessDenied') })
  const { albumPermission, saveToAlbum } = await import('./album')
  // The refusal is first learnt from saving. The permission is then asked of the same module
  // instance, which has to remember it.
  await expect(saveToAlbum(picture)).rejects.toThrow('not allowed')
  expect(await albumPermission()).toBe('denied')
})

test('copies of a run that ended while saving are removed, those of this run are not', async () => {
  install('android', {
    'Filesystem.writeFile': ({ path }: { path: string }) => ({ uri: `file:///cache/${path}` }),
    'Media.getAlbumsPath': () => ({ path: '/media/app' }),
  })
  const { removeLeftovers, saveToAlbum } = await import('./album')
  // The app's start removes leftovers late, maybe after the first file was saved.
  await saveToAlbum(picture)
  await removeLeftovers()
  // Waits for both removals, that of the old folder and that of the new copy, before their order
  // is read.
  await vi.waitFor(() => expect(calls.filter(([method]) => method === 'Filesystem.rmdir')).toHaveLength(2))
  const folders = calls.filter(([method]) => method.startsWith('Filesystem')).map(([method, { path }]) => [method, path])
  // The whole folder is cleared before the first write, and the later removeLeftovers adds no
  // call, as it would delete copies still in use. After saving, only the copy's own folder goes:
  // `_album/17/file.jpeg` is removed with `_album/17`.
  expect(folders).toEqual([
    ['Filesystem.rmdir', '_album'],
    ['Filesystem.writeFile', expect.stringMatching(/^_album\/\d+\/file.jpeg$/)],
    ['Filesystem.rmdir', expect.stringMatching(/^_album\/\d+$/)],
  ])
})

test.each([
  ['Filesystem.writeFile', '\'writeFile\' failed with: write failed: ENOSPC (No space left on device)'],
  ['Filesystem.writeFile', '\'writeFile\' failed with: You can’t save the file “file.jpeg” because the volume “Data” is out of space.'],
  ['Media.savePhoto', 'Error occurred: java.lang.RuntimeException: Error transfering file, error: write failed: ENOSPC (No space left on device)'],
])('a full phone is recognised by its error: %s, "%s"', async (method, message) => {
  // The computed key stands last so that it replaces the successful writeFile in the first two
  // rows. No code is given and the platform is the same for all rows, so the text alone decides.
  install('android', { 'Filesystem.writeFile': () => ({ uri: 'file:///a.jpeg' }), 'Media.getAlbumsPath': () => ({ path: '/media/app' }), [method]: failure(message) })
  const { saveToAlbum } = await import('./album')
  await expect(saveToAlbum(picture)).rejects.toMatchObject({ name: 'NoRoom' })
})

// --- Notifications ----------------------------------------------------------------------------

const link = { jumplink: 'pages/mine/main' }
test.each([
  ['allowed', 'granted', { registration: { value: 'token1' } }, 'token1'],
  ['refused', 'denied', {}, ''],
  ['without a service on the phone', 'granted', { registrationError: { error: 'SERVICE_NOT_AVAILABLE' } }, 'Error: SERVICE_NOT_AVAILABLE'],
])('notifications: %s', async (_, receive, events, outcome) => {
  vi.stubEnv('VITE_PUSH', 'on')
  // `register` answers at once with nothing and its event follows from a timer, so the app must
  // already be listening by then. In the refused row no event comes, and the empty id has to
  // follow from the permission alone.
  install('android', {
    'PushNotifications.requestPermissions': () => ({ receive }),
    'PushNotifications.register': () => setTimeout(() => Object.entries(events).forEach(([event, data]) => tell(event, data))) && undefined,
  })
  const { getPushClientId, onPushMessage } = await import('./push')
  // String turns the rejection into "Error: SERVICE_NOT_AVAILABLE", so ids and failures can be
  // compared alike.
  expect(await getPushClientId().catch(String)).toBe(outcome)

  const heard = vi.fn()
  onPushMessage(heard)
  // The listener is registered some steps after onPushMessage returns, and a tap told before that
  // would be lost.
  await vi.waitFor(() => expect(listeners.map(({ options }) => options.eventName)).toContain('pushNotificationActionPerformed'))
  // The link may lie directly in the data, in a payload object or in a payload of JSON text. In
  // the last case the payload can't be parsed, and the fields beside it count.
  const sent = [link, { payload: link }, { payload: JSON.stringify(link) }, { ...link, payload: 'no JSON' }]
  for (const data of sent)
    tell('pushNotificationActionPerformed', { actionId: 'tap', notification: { id: '1', data } })
  expect(heard.mock.calls).toMatchObject(sent.map(() => [{ type: 'click', data: { payload: link } }]))
})

test('a build without a push service doesn\'t ask for permission', async () => {
  install('android')
  expect(await (await import('./push')).getPushClientId()).toBe('')
  // Not even a listener's absence would show here, but a request for permission or a registration
  // would.
  expect(calls).toEqual([])
})

// --- Updates ----------------------------------------------------------------------------------

const announced = { url: 'https://updates.example/a.zip', size: 9, sha256: 'AB12' }

test.each([
  ['is fetched with its digest', [], [], true],
  ['is fetched once', [], ['ab12'], false],
  ['that didn\'t start on this phone stays away', ['ab12'], [], 'start'],
])('an update %s', async (_, blocked, fetched, outcome) => {
  install('android', { 'LiveUpdate.getBlockedBundles': () => ({ bundleIds: blocked }), 'LiveUpdate.getDownloadedBundles': () => ({ bundleIds: fetched }) })
  const { fetchUpdate, installPackage } = await import('./update')
  // In the last row the outcome is a part of the expected error message; nothing is downloaded or
  // installed.
  if (typeof outcome === 'string')
    return expect(fetchUpdate(announced)).rejects.toThrow(outcome)
  await installPackage({ path: await fetchUpdate(announced), silent: true })
  // The digest is announced as "AB12" but serves as bundle id and checksum in lower case, the form
  // in which the phone lists its bundles.
  const download = ['LiveUpdate.downloadBundle', { url: announced.url, bundleId: 'ab12', checksum: 'ab12' }]
  // The first two calls ask for the blocked and the downloaded bundles. If "ab12" is downloaded
  // already, only setNextBundle follows them.
  expect(calls.slice(2)).toEqual([...outcome ? [download] : [], ['LiveUpdate.setNextBundle', { bundleId: 'ab12' }]])
})

test.each([
  ['that didn\'t start on this phone', 'AB12', true],
  ['that runs already', 'CD34', true],
  ['that is new', 'EF56', false],
])('a package %s', async (_, sha256, isKnown) => {
  // The digests are given in upper case and the phone's ids in lower case: "AB12" is found among
  // the blocked bundles, "CD34" is the current one, and "EF56" is neither.
  install('android', { 'LiveUpdate.getBlockedBundles': () => ({ bundleIds: ['ab12'] }), 'LiveUpdate.getCurrentBundle': () => ({ bundleId: 'cd34' }) })
  expect(await (await import('./update')).wasTried(sha256)).toBe(isKnown)
})

test.each([
  ['that asks for newer ones stays', 'https://updates.example/latest', ['SplashScreen.hide', 'LiveUpdate.ready']],
  ['that never asks for newer ones makes room for the old files', '', ['SplashScreen.hide']],
])('an installed update %s', async (_, address, called) => {
  vi.stubEnv('VITE_UPDATE_URL', address)
  install('android')
  await (await import('./device')).closeSplash()
  // The order counts too: the splash screen is hidden before the bundle is reported as ready.
  expect(calls.map(([method]) => method)).toEqual(called)
})

test('the app is locked to portrait from its first page on', async () => {
  install('android')
  const { turnScreen } = await import('./device')
  for (const wanted of [undefined, 'portrait', 'landscape'] as const)
    await turnScreen(wanted)
  // Three requests lead to two locks, as undefined and "portrait" mean the same orientation and it
  // is locked only once.
  expect(calls).toEqual(['portrait-primary', 'landscape-primary'].map(orientation => ['ScreenOrientation.lock', { orientation }]))
})

test.each([
  ['white on it', '24px', 'DARK'],
  ['dark beside it, where an older web view ends', '0px', 'LIGHT'],
])('a coloured header has the clock %s', async (_, paddingTop, style) => {
  // The padding shows whether the header reaches under the status bar: with 24px it does, with 0px
  // the bar lies outside the page.
  vi.spyOn(window, 'getComputedStyle').mockReturnValue({ paddingTop } as CSSStyleDeclaration)
  install('android')
  await (await import('./device')).setStatusBarText('light')
  // The style is named after the background, so "DARK" gives light text. Both rows ask for light
  // text, but only the first has a coloured header behind it.
  expect(calls).toEqual([['SystemBars.setStyle', { bar: 'StatusBar', style }]])
})

// --- Permissions and work in the background -----------------------------------------------------

test.each([['prompt', 'granted'], ['prompt', 'denied'], ['granted', 'granted']])('the camera: %s, then %s', async (before, after) => {
  let state = before
  // The request stays open for 50 ms and changes the state only then, so there is a time in which
  // the app has asked but not been answered.
  install('android', {
    'Camera.checkPermissions': () => ({ camera: state }),
    'Camera.requestPermissions': async () => {
      await new Promise(resolve => setTimeout(resolve, 50))
      state = after
      return { camera: state }
    },
  })
  const [{ requestCamera }, { watchPermissionRequests }] = await Promise.all([import('./camera'), import('./permissions')])
  const [asked, answered] = [vi.fn(), vi.fn()]
  // Watching starts before the request, or `asked` would miss it.
  watchPermissionRequests({ asked, answered })
  expect(await requestCamera()).toBe(after === 'granted')
  // With the permission already granted there is nothing to ask, so no notice may be given.
  if (before === 'granted')
    return expect(asked).not.toHaveBeenCalled()
  expect(asked).toHaveBeenCalledWith([{ name: 'CAMERA', granted: false }])
  // The watcher may hear the answer slightly later than requestCamera does.
  await vi.waitFor(() => expect(answered).toHaveBeenCalledWith([{ name: 'CAMERA', granted: after === 'granted' }]))
})

test('the service for slices is stopped only after it has started, even if the slices are done at once', async () => {
  const times: number[] = []
  // The missing channel must not stop the service from starting. The 30 ms for the permission give
  // the stop a chance to overtake the start if the two weren't queued.
  install('android', {
    'ForegroundService.createNotificationChannel': failure('not available', 'UNAVAILABLE'),
    'ForegroundService.requestPermissions': () => new Promise(resolve => setTimeout(resolve, 30)),
    'ForegroundService.startForegroundService': () => void times.push(Date.now()),
    'ForegroundService.stopForegroundService': () => void times.push(Date.now()),
    'BatteryOptimization.isBatteryOptimizationEnabled': () => ({ enabled: false }),
  })
  const { keepAlive } = await import('./keep-alive')
  // The second call changes nothing, as isRunning is set before the first one waits. The third is
  // queued behind the start, including its pause of 1000 ms.
  await Promise.all([keepAlive(true), keepAlive(true), keepAlive(false)])
  expect(calls.map(([method]) => method).filter(method => /start|stop/.test(method))).toEqual(['ForegroundService.startForegroundService', 'ForegroundService.stopForegroundService'])
  // Slightly less than the pause of 1000 ms, to allow for inexact timers. The clock is real here,
  // so the test takes over a second.
  expect(times[1]! - times[0]!).toBeGreaterThan(900)
})

test('a service left by an earlier run is stopped at the start, but not one that has started since', async () => {
  install('android')
  const first = await import('./keep-alive')
  // In a fresh module isRunning is undefined, which counts as a possible leftover and leads to a
  // stop.
  await first.endLeftover()
  expect(calls).toEqual([['ForegroundService.stopForegroundService', {}]])

  vi.resetModules()
  install('android', { 'BatteryOptimization.isBatteryOptimizationEnabled': () => ({ enabled: false }) })
  const next = await import('./keep-alive')
  // keepAlive sets isRunning before its first await, so endLeftover, called right after it, finds
  // true and leaves the new service alone.
  await Promise.all([next.keepAlive(true), next.endLeftover()])
  expect(calls.map(([method]) => method)).not.toContain('ForegroundService.stopForegroundService')
})

// --- The phone's own client -------------------------------------------------------------------

test('ids in answers to POST keep all their digits', async () => {
  // `send` writes this id into the message as a bare number. It exceeds 2^53, so plain JSON.parse
  // would round it; it has to reach the caller as text, while the small page number stays a
  // number.
  install('android', { 'CapacitorHttp.request': () => ({ status: 200, headers: { 'Content-Type': 'application/json' }, data: { id: 'exact:7390000000000000001', page: 2 } }) })
  const { send: request } = await import('./http')
  const { data } = await request({ url: 'https://api.example/a', method: 'POST', body: { a: 1 } }).response
  expect(data).toEqual({ id: '7390000000000000001', page: 2 })
})

test('an iPhone may take minutes for a film, as it delivers the whole file at once', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  // Rejects as soon as the caller aborts, so a time limit under three minutes would end in "given
  // up".
  vi.stubGlobal('fetch', (_: string, { signal }: RequestInit) => new Promise((resolve, reject) => {
    signal?.addEventListener('abort', reject)
    setTimeout(() => resolve(new Response('film', { headers: { 'content-type': 'video/mp4' } })), 180_000)
  }))
  onTestFinished(() => {
    vi.useRealTimers()
    vi.unstubAllGlobals()
  })
  install('ios')
  const { download } = await import('./files')
  const film = download({ url: 'https://cdn.example/a.mp4' }).then(({ size }) => size, () => 'given up')
  await vi.advanceTimersByTimeAsync(180_000)
  // The size of "film" in bytes, which shows that the whole answer arrived.
  expect(await film).toBe(4)
})

test('a large file gets enough time, although no progress is reported', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  // This fetch ignores the abort signal, so the timeout of the small request has to come from the
  // client itself.
  vi.stubGlobal('fetch', () => new Promise(resolve => setTimeout(() => resolve(new Response('stored')), 240_000)))
  onTestFinished(() => {
    vi.useRealTimers()
    vi.unstubAllGlobals()
  })
  install('ios')
  const { send: request } = await import('./http')
  // Both outcomes become plain text, the answer's data or the error's errMsg, so that the three
  // requests can be compared in one list.
  const store = (content: object) =>
    request({ url: 'https://api.example/a', method: 'POST', ...content }).response.then(({ data }) => data, ({ errMsg }: Error & { errMsg: string }) => errMsg)
  const formOf = (size: number) => {
    const form = new FormData()
    form.append('file', new File([new Uint8Array(size)], 'film.mp4'))
    return { form }
  }
  const SIZE = 12 * 1024 * 1024
  // All three start together and share one advance of the clock. The 12 MiB are sent once as a
  // form and once as text in a JSON body, since both need the longer limit; the form of 1 KiB must
  // have timed out before the four minutes are over.
  const ends = Promise.all([store(formOf(SIZE)), store({ body: { file: 'A'.repeat(SIZE) } }), store(formOf(1024))])
  await vi.advanceTimersByTimeAsync(240_000)
  expect(await ends).toEqual(['stored', 'stored', 'request:fail timeout'])
})

test('files with any name can be uploaded', async () => {
  install('android', { 'CapacitorHttp.request': () => ({ status: 200, headers: {}, data: 'ok' }) })
  const { send: request } = await import('./http')
  const form = new FormData()
  form.append('file_name', '上海.pdf')
  form.append('file', new File(['p'], '上海.pdf', { type: 'application/pdf' }))
  await request({ url: 'https://api.example/a', method: 'POST', form }).response
  // File contents cross the bridge as base64 and the file's name is percent-encoded as UTF-8,
  // while the text field keeps its characters.
  expect(calls).toMatchObject([['CapacitorHttp.request', { data: [
    { key: 'file_name', value: '上海.pdf' },
    { key: 'file', value: btoa('p'), fileName: '%E4%B8%8A%E6%B5%B7.pdf' },
  ] }]])
})

test.each([
  ['a part of a file', { status: 206, headers: { 'Content-Range': 'bytes 2-4/9' }, data: btoa('\xFF\0z') }, [0xFF, 0, 0x7A]],
  ['a refusal', { status: 416, headers: {}, data: 'no such range' }, []],
])('%s comes over the bridge', async (_, answer, bytes) => {
  install('android', { 'CapacitorHttp.get': () => answer })
  const { fetchRange } = await import('./fetch-range')
  const response = await fetchRange('https://cdn.example/a.mp4', 'bytes=2-4', new AbortController().signal)
  // The first answer is base64 for the three bytes 255, 0 and 122, which must survive unchanged.
  // The refusal's text isn't base64, so the body stays empty and only the status is passed on.
  expect([response.status, [...new Uint8Array(await response.arrayBuffer())]]).toEqual([answer.status, bytes])
  expect(calls).toMatchObject([['CapacitorHttp.get', { headers: { range: 'bytes=2-4' } }]])
})

test('waiting for a part that never arrives can be cancelled', async () => {
  install('android', { 'CapacitorHttp.get': silence })
  const { fetchRange } = await import('./fetch-range')
  const stop = new AbortController()
  const part = fetchRange('https://cdn.example/a.mp4', 'bytes=2-4', stop.signal)
  // Aborts after the request has begun. As the plugin never answers, only the signal can end the
  // wait.
  setTimeout(() => stop.abort())
  await expect(part).rejects.toThrow()
})
