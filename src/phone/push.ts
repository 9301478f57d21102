import { hasStandIn, isNative, isNativeIos, unlisten } from './native'
import { listen, phoneSetup, record } from './stand-in'

/** A notification; the `type` "click" says that it was tapped. */
export interface PushMessage {
  type?: string
  data?: { type?: string, payload?: { jumplink?: unknown } }
}

declare module './stand-in' {
  interface FromOutside {
    /** A whole push message, or the bare payload of a tapped one. */
    pushClick: [message: PushMessage | { jumplink: string }]
  }
}

/** Without its settings the service can't even be asked: Android would end the app. */
const hasService = isNative && !!import.meta.env?.VITE_PUSH

/** Empty when the phone has none. */
export async function getPushClientId(): Promise<string> {
  if (hasStandIn)
    return phoneSetup().pushClientId
  return hasService ? (await import('./push-service')).getToken() : ''
}

const tapped = (payload: object): PushMessage => ({ type: 'click', data: { payload } })

/** Google's service carries texts alone, so that a payload may arrive as JSON; or its fields came by themselves. */
function payloadOf(data: { payload?: unknown }): object {
  const { payload } = data
  try {
    return new Object((typeof payload === 'string' ? JSON.parse(payload) : payload) ?? data) as object
  }
  catch {
    return data
  }
}

export function onPushMessage(listener: (message: PushMessage) => void): () => void {
  if (hasService)
    return unlisten(import('./push-service').then(({ onTap }) => onTap(data => listener(tapped(payloadOf(data))))))
  return listen('pushClick', given => listener('data' in given ? given : tapped(given)))
}

/** The number on the app's icon. */
export async function setBadge(count: number): Promise<void> {
  if (hasStandIn)
    return record('setBadge', count)
  if (!isNative)
    return
  const { Badge } = await import('@capawesome/capacitor-badge')
  // It would ask for the permission to notify at the very first start.
  if (isNativeIos && (await Badge.checkPermissions()).display !== 'granted')
    return
  // Not every phone shows one.
  await Badge.set({ count }).catch(() => {})
}
