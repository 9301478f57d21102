import { isNative, unlisten } from './native'
import { listen } from './stand-in'

/** The data that a mini-program sends when it returns the user to the app. */
export interface MiniProgramReturn { appId: string, extraData: Record<string, unknown> }

declare module './stand-in' {
  interface FromOutside {
    miniProgramReturn: [referrerInfo: MiniProgramReturn]
    backKey: []
  }
}

type ForegroundListener = (referrerInfo?: MiniProgramReturn) => void

const onReturn = new Set<ForegroundListener>()
const onLeave = new Set<() => void>()

const leave = () => onLeave.forEach(listener => listener())
const comeBack = (referrerInfo?: MiniProgramReturn) => onReturn.forEach(listener => listener(referrerInfo))

/** How long to wait for a mini-program's answer after the user is back, in ms. */
const MOMENT = 500
let expected: Promise<MiniProgramReturn | undefined> | undefined

/** Sets the answer that the open mini-program will give. */
export function expectReturn(answer: typeof expected): void {
  expected = answer
}

async function welcomeBack(): Promise<void> {
  const answer = expected
  expected = undefined
  const referrerInfo = await Promise.race([answer, answer && new Promise<undefined>(resolve => setTimeout(() => resolve(undefined), MOMENT))])
  comeBack(referrerInfo)
  // The user may only have looked into the app; the answer comes when they return from the mini-program.
  if (!referrerInfo)
    void answer?.then(late => late && comeBack(late))
}

/** The installed app's web view is hidden and shown together with the app, so this event works everywhere. */
function watchVisibility(): void {
  document.addEventListener('visibilitychange', () => document.hidden ? leave() : void welcomeBack())
  listen('miniProgramReturn', (referrerInfo) => {
    leave()
    comeBack(referrerInfo)
  })
}

let watching = false
function subscribe<Listener>(listeners: Set<Listener>, listener: Listener): () => void {
  listeners.add(listener)
  if (!watching)
    watchVisibility()
  watching = true
  return () => void listeners.delete(listener)
}

/** `referrerInfo`: the mini-program from which the user returns. */
export const onForeground = (listener: ForegroundListener) => subscribe(onReturn, listener)

export const onBackground = (listener: () => void) => subscribe(onLeave, listener)

/** The phone's back key or gesture; the listener replaces the phone's own action. */
export function onBackKey(listener: () => unknown): () => void {
  return isNative
    ? unlisten(import('@capacitor/app').then(({ App }) => App.addListener('backButton', () => void listener())))
    : listen('backKey', listener)
}
