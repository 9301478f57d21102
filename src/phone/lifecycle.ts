import type { MiniProgramReturn } from './wechat'
import { isNative, unlisten } from './native'
import { listen } from './stand-in'

type ForegroundListener = (referrerInfo?: MiniProgramReturn) => void

const onReturn = new Set<ForegroundListener>()
const onLeave = new Set<() => void>()

const leave = () => onLeave.forEach(listener => listener())
const comeBack = (referrerInfo?: MiniProgramReturn) => onReturn.forEach(listener => listener(referrerInfo))

/** The mini-program that opened the app last, told once. */
async function takeReferrer(): Promise<MiniProgramReturn | undefined> {
  const { VelquarinWechat } = await import('./native-plugins')
  return (await VelquarinWechat.takeReturn().catch(() => undefined))?.referrerInfo
}

/** The web view of the installed app is hidden and shown with the app, so one event serves everywhere. */
function watchVisibility(): void {
  document.addEventListener('visibilitychange', async () => {
    if (document.hidden)
      leave()
    else
      comeBack(isNative ? await takeReferrer() : undefined)
  })
  if (isNative) {
    // A mini-program may also have started the app.
    void takeReferrer().then(referrerInfo => referrerInfo && comeBack(referrerInfo))
  }
  else {
    listen('miniProgramReturn', (referrerInfo) => {
      leave()
      comeBack(referrerInfo)
    })
  }
}

let watching = false
function subscribe<Listener>(listeners: Set<Listener>, listener: Listener): () => void {
  listeners.add(listener)
  if (!watching)
    watchVisibility()
  watching = true
  return () => void listeners.delete(listener)
}

/** `referrerInfo`: the mini-program from which the person comes back. */
export const onForeground = (listener: ForegroundListener) => subscribe(onReturn, listener)

export const onBackground = (listener: () => void) => subscribe(onLeave, listener)

/** The phone's back key or gesture; the listener replaces what the phone would do. */
export function onBackKey(listener: () => unknown): () => void {
  return isNative
    ? unlisten(import('@capacitor/app').then(({ App }) => App.addListener('backButton', () => void listener())))
    : listen('backKey', listener)
}
