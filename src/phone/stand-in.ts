import { hasStandIn } from './native'

/**
 * Simulates the phone in development and in tests: `window.phoneSetup` sets its answers, and `window.phone.calls` lists
 * the app's calls.
 */

export interface PhoneSetup {
  /** An empty code means that the login is refused. Null: WeChat never answers, and the user returns without a result. */
  wechat: { installed: boolean, code: string | null }
  pushClientId: string
  permissions: { album: boolean, camera: boolean, location: boolean }
  /** Null means the browser's own position. */
  location: { latitude: number, longitude: number } | null
  /** True: installing an update never ends. */
  installHangs: boolean
  /** True: rewarded ads are watched to the end. */
  adWatched: boolean
}

type Asked = 'launchMiniProgram' | 'shareCard' | 'shareImage' | 'openExternal' | 'saveToAlbum' | 'callNumber'
  | 'setBadge' | 'installPackage' | 'restart' | 'exit' | 'leave' | 'vibrate' | 'openSettings' | 'turnScreen'

/** Events from outside the app, with their arguments. The modules that handle them add them here, by `declare module`. */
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

/** Events during the start are kept until there is a listener, as on a phone. */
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
