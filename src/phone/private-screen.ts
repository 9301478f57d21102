import { isNative } from './native'

let wishes = 0

/** Keeps what is on the screen out of the app switcher and, on Android, out of screenshots, until the answer is called. */
export function hideFromOthers(): () => void {
  const apply = async (method: 'enable' | 'disable') => {
    if (!isNative)
      return
    const { PrivacyScreen } = await import('@capacitor/privacy-screen')
    await PrivacyScreen[method]()
  }
  const tell = (method: 'enable' | 'disable') => void apply(method).catch(failure => console.debug('privacy screen', failure))
  if (++wishes === 1)
    tell('enable')
  return () => {
    if (--wishes === 0)
      tell('disable')
  }
}
