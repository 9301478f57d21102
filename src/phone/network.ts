/*
 * Reports the connection through Capacitor's Network plugin in the installed app and through the
 * browser's online state elsewhere; the plugin is loaded on demand.
 */
import { isNative, unlisten } from './native'

export async function getNetworkType(): Promise<'none' | 'wifi' | 'cellular' | 'unknown'> {
  // A browser tells only whether it is online, so a working connection is "unknown" here, not
  // "wifi" or "cellular".
  if (!isNative)
    return navigator.onLine ? 'unknown' : 'none'
  const { Network } = await import('@capacitor/network')
  return (await Network.getStatus()).connectionType
}

export function onNetworkChange(listener: (connected: boolean) => void): () => void {
  if (isNative) {
    return unlisten(import('@capacitor/network').then(({ Network }) =>
      Network.addListener('networkStatusChange', ({ connected }) => listener(connected))))
  }
  const tell = () => listener(navigator.onLine)
  // Tests of plain functions run without a window.
  const tab = globalThis.window as Window | undefined
  tab?.addEventListener('online', tell)
  tab?.addEventListener('offline', tell)
  return () => {
    tab?.removeEventListener('online', tell)
    tab?.removeEventListener('offline', tell)
  }
}
