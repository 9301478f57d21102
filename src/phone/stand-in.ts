import type { PushMessage } from './push'
import type { ShareCard } from './share'
import type { MiniProgramReturn } from './wechat'
import { isNative } from './native'

/** What stands in for the phone in a browser: it answers by `window.phoneSetup` and lists what it was asked. */

export interface PhoneSetup {
  /** An empty code: the login is refused. Null: WeChat never answers, and the person just comes back. */
  wechat: { installed: boolean, code: string | null }
  pushClientId: string
  permissions: { album: boolean, camera: boolean, location: boolean }
  /** Null: the browser's own position. */
  location: { latitude: number, longitude: number } | null
  /** Installing an update never ends. */
  installHangs: boolean
  /** Rewarded ads are watched to their end. */
  adWatched: boolean
}

type Asked = 'launchMiniProgram' | 'shareCard' | 'shareImage' | 'openExternal' | 'saveToAlbum' | 'callNumber'
  | 'setBadge' | 'installPackage' | 'restart' | 'exit' | 'vibrate' | 'openSettings' | 'turnScreen'

/** What can come from outside, and with what. */
interface FromOutside {
  /** A whole push message, or the bare payload of a tapped one. */
  pushClick: [message: PushMessage | { jumplink: string }]
  miniProgramReturn: [referrerInfo: MiniProgramReturn]
  backKey: []
  /** Answered with the front page's card. */
  share: []
}

declare global {
  interface Window {
    phone?: {
      calls: { name: Asked, args: unknown[] }[]
      fire: typeof fire
    }
    phoneSetup?: Partial<Omit<PhoneSetup, 'wechat' | 'permissions'>> & {
      wechat?: Partial<PhoneSetup['wechat']>
      permissions?: Partial<PhoneSetup['permissions']>
    }
  }
}

const calls: { name: Asked, args: unknown[] }[] = []

export function record(name: Asked, ...args: unknown[]): void {
  calls.push({ name, args })
}

export function phoneSetup(): PhoneSetup {
  const { wechat, permissions, ...others } = globalThis.window?.phoneSetup ?? {}
  return {
    pushClientId: 'cid1',
    location: null,
    adWatched: true,
    installHangs: false,
    ...others,
    wechat: { installed: true, code: 'wx1', ...wechat },
    permissions: { album: true, camera: true, location: true, ...permissions },
  }
}

const listeners: { [Name in keyof FromOutside]: Set<(...given: FromOutside[Name]) => unknown> } = {
  pushClick: new Set(),
  miniProgramReturn: new Set(),
  backKey: new Set(),
  share: new Set(),
}
let onListener: (() => void)[] = []

export function listen<Name extends keyof FromOutside>(name: Name, listener: (...given: FromOutside[Name]) => unknown): () => void {
  listeners[name].add(listener)
  onListener.forEach(retry => retry())
  onListener = []
  return () => void listeners[name].delete(listener)
}

/** Like the phone, keeps what happens while the app still starts until somebody listens. */
async function fire<Name extends keyof FromOutside>(name: Name, ...given: FromOutside[Name]): Promise<unknown> {
  while (!listeners[name].size)
    await new Promise<void>(resolve => onListener.push(resolve))
  let answer: unknown
  for (const listener of [...listeners[name]])
    answer = await listener(...given)
  return answer
}

type Card = ShareCard | undefined
/** Tells the card of the page in front. */
export const onShareRequest = (answer: () => Card | Promise<Card>) => listen('share', answer)

if (!isNative && globalThis.window)
  window.phone = { calls, fire }
