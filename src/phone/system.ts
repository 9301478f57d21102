import { version } from '../../package.json'
import { isNative, isNativeIos } from './native'
import { storage } from './storage'

export interface SystemInfo {
  platform: 'android' | 'ios' | 'web'
  osName: string
  osVersion: string
  model: string
  /** Who made the phone; empty in a browser. */
  brand: string
  /** The same at every start. */
  deviceId: string
  /** Of the web files, which an update can replace without the store. */
  appVersion: string
  /** Of the installed app; empty in a browser. */
  appBuild: string
  /** The store that the app came from, where known. */
  channel: string
  /** The app's column; all lengths are in px. */
  windowWidth: number
  windowHeight: number
  /** How much of it lies on the app; 0 where the web view ends below it, and in most browsers. */
  statusBarHeight: number
  safeAreaInsets: { top: number, bottom: number, left: number, right: number }
  pixelRatio: number
  /** The maker's own system on top of Android, where known. */
  romName: string
}

const deviceIdKey = 'vqr-device-id'
/** How long the first request may wait for the phone's answers, in ms. */
const PATIENCE = 500

/** What only the native side knows. */
const told: Partial<SystemInfo> = {}

function describeBrowser(): Pick<SystemInfo, 'platform' | 'osName' | 'osVersion' | 'model'> {
  const [, system = ''] = /\(([^)]*)/.exec(navigator.userAgent) ?? []
  const parts = system.split('; ')
  const [, osVersion = ''] = / OS ([\d_]+)|Android ([\d.]+)/.exec(system)?.filter(Boolean) ?? []
  if (/^iP(?:hone|ad)/.test(system) || isNativeIos) // the installed app on an iPad says "Macintosh"
    return { platform: 'ios', osName: 'ios', osVersion: osVersion.replace(/_/g, '.'), model: parts[0] ?? '' }
  if (system.includes('Android'))
    return { platform: 'android', osName: 'android', osVersion, model: parts[parts.length - 1]?.split(' Build')[0] ?? '' }
  return { platform: 'web', osName: '', osVersion: '', model: '' }
}

let ownId: string | undefined
function deviceId(): string {
  ownId ??= storage.get<string>(deviceIdKey)
  if (!ownId) {
    ownId = Array.from(crypto.getRandomValues(new Uint8Array(16)), byte => byte.toString(16).padStart(2, '0')).join('')
    storage.set(deviceIdKey, ownId)
  }
  return ownId
}

function measureSafeArea(): SystemInfo['safeAreaInsets'] {
  const probe = document.createElement('div')
  const inset = (side: string) => `env(safe-area-inset-${side}, 0px)`
  // Its paddings are known without a layout.
  probe.style.cssText = `display:none;padding:${['top', 'right', 'bottom', 'left'].map(inset).join(' ')}`
  document.body.append(probe)
  const { paddingTop, paddingBottom, paddingLeft, paddingRight } = getComputedStyle(probe)
  const insets = {
    top: Number.parseFloat(paddingTop),
    bottom: Number.parseFloat(paddingBottom),
    left: Number.parseFloat(paddingLeft),
    right: Number.parseFloat(paddingRight),
  }
  probe.remove()
  return insets
}

type Screen = Pick<SystemInfo, 'windowWidth' | 'windowHeight' | 'statusBarHeight' | 'safeAreaInsets' | 'pixelRatio'>

/** Measured once for all that ask in a row, as each measuring costs a layout. */
let screen: Screen | undefined
function measureScreen(): Screen {
  if (screen)
    return screen
  const safeAreaInsets = measureSafeArea()
  setTimeout(() => { screen = undefined })
  return screen = {
    windowWidth: document.querySelector('#app')?.clientWidth || innerWidth,
    windowHeight: innerHeight,
    statusBarHeight: safeAreaInsets.top,
    safeAreaInsets,
    pixelRatio: devicePixelRatio,
  }
}

/** Tells when the window or the bars that lie on it change; a web view learns of those a moment after its start. */
export function onScreenChange(listener: () => void): void {
  const probe = document.body.appendChild(document.createElement('div'))
  probe.style.cssText = 'position:fixed;visibility:hidden;top:0;left:0;right:0;height:env(safe-area-inset-top, 0px)'
  new ResizeObserver(() => {
    screen = undefined
    listener()
  }).observe(probe)
}

/** Asks the native side for what can't be known at once; waits for it only briefly. */
export async function prepareSystem(): Promise<void> {
  if (!isNative)
    return
  const learn = (answer: Promise<Partial<SystemInfo>>) => answer.then(facts => Object.assign(told, facts), () => {})
  const answers = [
    import('@capacitor/device').then(({ Device }) => Promise.all([
      learn(Device.getInfo().then(({ manufacturer, model, osVersion }) => ({ brand: manufacturer, model, osVersion }))),
      learn(Device.getId().then(({ identifier }) => ({ deviceId: identifier }))),
    ])),
    learn(import('@capacitor/app').then(({ App }) => App.getInfo()).then(({ build }) => ({ appBuild: build }))),
  ]
  await Promise.race([Promise.allSettled(answers), new Promise(resolve => setTimeout(resolve, PATIENCE))])
}

export function getSystemInfo(): SystemInfo {
  return {
    ...describeBrowser(),
    brand: '',
    appVersion: version,
    appBuild: '',
    channel: import.meta.env?.VITE_STORE_CHANNEL ?? '',
    ...measureScreen(),
    romName: /harmony/i.test(navigator.userAgent) ? 'HarmonyOS' : '',
    ...told,
    deviceId: told.deviceId ?? deviceId(),
  }
}
