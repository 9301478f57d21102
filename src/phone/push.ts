import { hasStandIn, isNative, isNativeIos, unlisten } from './native'
import { listen, phoneSetup, record } from './stand-in'

/** A notification; its `type` is "click" if it was tapped. */
export interface PushMessage {
  type?: string
  data?: { type?: string, payload?: { jumplink?: unknown } }
}

declare module './stand-in' {
  interface FromOutside {
    /** A whole push message, or only the payload of a tapped one. */
    pushClick: [message: PushMessage | { jumplink: string }]
  }
}

/** Without the service's settings, asking for it would crash the app on Android. */
const hasService = isNative && !!import.meta.env?.VITE_PUSH

/** Empty when the phone has no id. */
export async function getPushClientId(): Promise<string> {
  if (hasStandIn)
    return phoneSetup().pushClientId
  return hasService ? (await import('./push-service')).getToken() : ''
}

const tapped = (payload: object): PushMessage => ({ type: 'click', data: { payload } })

/** Google's service sends only texts, so the payload may be JSON; or its fields may come without a `payload` around them. */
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
  // On iOS, setting it would ask for the notification permission at the first start.
  if (isNativeIos && (await Badge.checkPermissions()).display !== 'granted')
    return
  // Some phones don't support it.
  await Badge.set({ count }).catch(() => {})
}
