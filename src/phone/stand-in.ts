import { hasStandIn } from './native'

/** What stands in for the phone in development and in tests: it answers by `window.phoneSetup` and lists what it was asked. */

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
  | 'setBadge' | 'installPackage' | 'restart' | 'exit' | 'leave' | 'vibrate' | 'openSettings' | 'turnScreen'

/** What can come from outside, and with what: whoever hands it on declares it here. */
export interface FromOutside {}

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
  if (hasStandIn)
    calls.push({ name, args })
}

export function phoneSetup(): PhoneSetup {
  if (!hasStandIn)
    throw new Error('nothing stands in for the phone here')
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

const listeners = new Map<keyof FromOutside, Set<(...given: never[]) => unknown>>()
function listenersOf(name: keyof FromOutside) {
  const known = listeners.get(name) ?? new Set()
  listeners.set(name, known)
  return known
}
let onListener: (() => void)[] = []

export function listen<Name extends keyof FromOutside>(name: Name, listener: (...given: FromOutside[Name]) => unknown): () => void {
  if (!hasStandIn)
    return () => {}
  listenersOf(name).add(listener)
  onListener.forEach(retry => retry())
  onListener = []
  return () => void listenersOf(name).delete(listener)
}

/** Like the phone, keeps what happens while the app still starts until somebody listens. */
async function fire<Name extends keyof FromOutside>(name: Name, ...given: FromOutside[Name]): Promise<unknown> {
  while (!listenersOf(name).size)
    await new Promise<void>(resolve => onListener.push(resolve))
  let answer: unknown
  for (const listener of [...listenersOf(name)])
    answer = await listener(...given as never[])
  return answer
}

if (hasStandIn && globalThis.window)
  window.phone = { calls, fire }
