import { isNative, unlisten } from './native'
import { listen, phoneSetup, record } from './stand-in'

/** A notification; the `type` "click" says that it was tapped. */
export interface PushMessage {
  type?: string
  data?: { type?: string, payload?: { jumplink?: unknown } }
}

/** Empty when the phone has none. */
export async function getPushClientId(): Promise<string> {
  if (!isNative)
    return phoneSetup().pushClientId
  const { VelquarinPush } = await import('./native-plugins')
  return (await VelquarinPush.getClientId()).clientId
}

const tapped = (payload: object): PushMessage => ({ type: 'click', data: { payload } })

export function onPushMessage(listener: (message: PushMessage) => void): () => void {
  if (isNative) {
    return unlisten(import('./native-plugins').then(({ VelquarinPush }) =>
      VelquarinPush.addListener('click', payload => listener(tapped(payload)))))
  }
  return listen('pushClick', given => listener('data' in given ? given : tapped(given)))
}

/** The number on the app's icon. */
export async function setBadge(count: number): Promise<void> {
  if (!isNative)
    return record('setBadge', count)
  const { VelquarinPush } = await import('./native-plugins')
  // Not every phone shows one.
  await VelquarinPush.setBadge({ count }).catch(() => {})
}
