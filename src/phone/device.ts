import { isNative, isNativeIos } from './native'
import { record } from './stand-in'

export async function vibrate(): Promise<void> {
  if (!isNative)
    return record('vibrate')
  const { Haptics } = await import('@capacitor/haptics')
  await Haptics.impact()
}

let orientation: 'portrait' | 'landscape' = 'portrait'

/** How the phone is to be held; the app starts upright. */
export async function turnScreen(wanted: typeof orientation = 'portrait'): Promise<void> {
  if (wanted === orientation)
    return
  orientation = wanted
  if (!isNative)
    return record('turnScreen', wanted)
  const { ScreenOrientation } = await import('@capacitor/screen-orientation')
  await ScreenOrientation.lock({ orientation: `${wanted}-primary` })
}

/** A web page in the phone's browser, or another app by its own scheme. */
export function openExternal(url: string): void {
  // The app's web view hands every foreign address to the phone.
  if (isNative)
    location.href = url
  else
    record('openExternal', url)
}

export function callNumber(tel: string): void {
  if (isNative)
    location.href = `tel:${tel}`
  else
    record('callNumber', tel)
}

/** The app's page in the system settings. */
export async function openSettings(): Promise<void> {
  if (!isNative)
    return record('openSettings')
  const { VelquarinSystem } = await import('./native-plugins')
  await VelquarinSystem.openSettings()
}

export async function exitApp(): Promise<void> {
  if (!isNative)
    return record('exit')
  if (isNativeIos)
    await (await import('./native-plugins')).VelquarinSystem.exit()
  else
    await (await import('@capacitor/app')).App.exitApp()
}

/** Starts anew on the entry page, with the web files that are installed by now. */
export function restartApp(): void {
  if (!isNative)
    return record('restart')
  history.replaceState(null, '', '/')
  location.reload()
}

/** The picture that the phone shows until the app's first page stands. */
export async function closeSplash(): Promise<void> {
  if (isNative)
    await (await import('@capacitor/splash-screen')).SplashScreen.hide()
}

/** The colour of the clock and signs above the app. */
export async function setStatusBarText(colour: 'dark' | 'light'): Promise<void> {
  if (!isNative)
    return
  const { StatusBar, Style } = await import('@capacitor/status-bar')
  // The plugin names the background, not the text.
  await StatusBar.setStyle({ style: colour === 'dark' ? Style.Light : Style.Dark })
}
