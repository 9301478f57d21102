import { updateUrl } from '@/settings'
import { onForeground } from './lifecycle'
import { hasPlugin, hasStandIn, isNative, isNativeIos } from './native'
import { record } from './stand-in'
import { getSystemInfo } from './system'

export async function vibrate(): Promise<void> {
  if (hasStandIn)
    return record('vibrate')
  const { Haptics } = await import('@capacitor/haptics')
  await Haptics.impact()
}

type Orientation = 'portrait' | 'landscape'
/** Undefined in the installed app, which can rotate until it is locked for the first time. */
let orientation: Orientation | undefined = isNative ? undefined : 'portrait'

/** Locks the screen to this orientation. */
export async function turnScreen(wanted: Orientation = 'portrait'): Promise<void> {
  if (wanted === orientation)
    return
  orientation = wanted
  if (hasStandIn)
    return record('turnScreen', wanted)
  const { ScreenOrientation } = await import('@capacitor/screen-orientation')
  await ScreenOrientation.lock({ orientation: `${wanted}-primary` })
}

/** Opens a browser tab without access to the app. Returns false when the browser blocked it. */
function openTab(url: string): boolean {
  const tab = window.open(url)
  if (tab)
    tab.opener = null
  return !!tab
}

/** Opens a web page in the phone's browser, or another app by its own URL scheme. */
export function openExternal(url: string): void {
  if (hasStandIn)
    record('openExternal', url)
  // The installed app's web view passes all foreign addresses to the phone; a browser does so only for addresses of other apps.
  else if (isNative || !/^https?:/i.test(url) || !openTab(url))
    location.href = url
}

/** Opens a foreign web page in the phone's browser, above the app and without access to it. Resolves when the user is back. */
export async function showWebPage(url: string): Promise<void> {
  if (hasStandIn) {
    record('openExternal', url)
    return new Promise(() => {})
  }
  if (!isNative) {
    if (!openTab(url))
      throw new Error('the browser opened no tab')
    return new Promise((resolve) => {
      const stop = onForeground(() => {
        stop()
        resolve()
      })
    })
  }
  const { Browser } = await import('@capacitor/browser')
  let close = () => {}
  const closed = new Promise<void>(resolve => close = resolve)
  const listener = await Browser.addListener('browserFinished', close)
  try {
    await Browser.open({ url })
    await closed
  }
  finally {
    void listener.remove()
  }
}

export function callNumber(tel: string): void {
  if (hasStandIn)
    record('callNumber', tel)
  else
    location.href = `tel:${tel}`
}

/** Opens the app's page in the system settings. */
export async function openSettings(): Promise<void> {
  if (hasStandIn)
    return record('openSettings')
  const { AndroidSettings, IOSSettings, NativeSettings } = await import('capacitor-native-settings')
  await NativeSettings.open({ optionAndroid: AndroidSettings.ApplicationDetails, optionIOS: IOSSettings.App })
}

/** Only Android lets an app end itself. */
export const canExit = (isNative && !isNativeIos) || hasPlugin('VelquarinSystem')

export async function exitApp(): Promise<void> {
  if (hasStandIn)
    return record('exit')
  if (isNativeIos)
    await (await import('./native-plugins')).VelquarinSystem.exit()
  else
    await (await import('@capacitor/app')).App.exitApp()
}

/** Leaves the app as the back key does on the first page: it stays in memory. */
export async function leaveApp(): Promise<void> {
  if (hasStandIn)
    return record('leave')
  await (await import('@capacitor/app')).App.minimizeApp()
}

function reload(): void {
  history.replaceState(null, '', '/')
  location.reload()
}

/** Restarts on the entry page, with the web files that are installed now. */
export function restartApp(): void {
  if (hasStandIn)
    return record('restart')
  import('@capawesome/capacitor-live-update').then(({ LiveUpdate }) => LiveUpdate.reload()).catch(reload)
}

/** Hides the splash screen, and confirms an update: without this call the phone goes back to the old files. */
export async function closeSplash(): Promise<void> {
  if (!isNative)
    return
  await (await import('@capacitor/splash-screen')).SplashScreen.hide()
  // An update that was built without this address could never be replaced, so it isn't confirmed.
  if (updateUrl)
    await (await import('@capawesome/capacitor-live-update')).LiveUpdate.ready()
}

/** The colour of the texts and icons in the status bar. */
export async function setStatusBarText(colour: 'dark' | 'light'): Promise<void> {
  if (!isNative)
    return
  const { SystemBars, SystemBarsStyle, SystemBarType } = await import('@capacitor/core')
  // If the app starts below the status bar, the bar is white and needs dark text. The plugin's style names the background, not the text.
  const isDark = colour === 'dark' || !getSystemInfo().statusBarHeight
  await SystemBars.setStyle({ bar: SystemBarType.StatusBar, style: isDark ? SystemBarsStyle.Light : SystemBarsStyle.Dark })
}
