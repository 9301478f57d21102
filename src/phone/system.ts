import { version } from '../../package.json'
import { isNative, isNativeIos } from './native'
import { storage } from './storage'

export interface SystemInfo {
  platform: 'android' | 'ios' | 'web'
  osName: string
  osVersion: string
  model: string
  /** The phone's manufacturer; empty in a browser. */
  brand: string
  /** Stays the same after a restart. */
  deviceId: string
  /** The version of the web files, which can be updated without the store. */
  appVersion: string
  /** The build number of the installed app; empty in a browser. */
  appBuild: string
  /** The store from which the app was installed, if known. */
  channel: string
  /** The width of the app's column; all lengths are in px. */
  windowWidth: number
  windowHeight: number
  /** The height by which the status bar covers the app; 0 in most browsers, and where the web view starts below the bar. */
  statusBarHeight: number
  safeAreaInsets: { top: number, bottom: number, left: number, right: number }
  pixelRatio: number
  /** The manufacturer's own system based on Android, if known. */
  romName: string
}

const deviceIdKey = 'vqr-device-id'
/** The longest time, in ms, that the first request waits for the native side's answers. */
const PATIENCE = 500

/** Values that only the native side knows. */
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
  // The paddings of a hidden element are known without a layout.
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

/** Kept until the next task, as each measurement costs a layout. */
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

/**
 * Calls the listener when the size of the window or of the system's bars changes; a web view learns the bars' size only
 * after its start.
 */
export function onScreenChange(listener: () => void): void {
  const probe = document.body.appendChild(document.createElement('div'))
  probe.style.cssText = 'position:fixed;visibility:hidden;top:0;left:0;right:0;height:env(safe-area-inset-top, 0px)'
  new ResizeObserver(() => {
    screen = undefined
    listener()
  }).observe(probe)
}

/** Loads the values that only the native side knows, but waits only briefly. */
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
