import { isNative } from './native'

let wishes = 0

/** Hides the screen in the app switcher and, on Android, in screenshots, until the returned function is called. */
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
