import { PushNotifications } from '@capacitor/push-notifications'

/** The service that wakes phones: Google's on Android, Apple's on iOS. For another one, only this module changes. */

let token: Promise<string> | undefined

async function register(): Promise<string> {
  const { receive } = await PushNotifications.requestPermissions()
  if (receive !== 'granted')
    return ''
  return new Promise((resolve, reject) => {
    void PushNotifications.addListener('registration', ({ value }) => resolve(value))
    void PushNotifications.addListener('registrationError', ({ error }) => reject(new Error(error)))
    PushNotifications.register().catch(reject)
  })
}

/** By this the back end reaches the phone. Empty when the person wants no notifications; rejects where there is no service. */
export function getToken(): Promise<string> {
  token ??= register()
  token.then(value => value || (token = undefined), () => token = undefined)
  return token
}

/** What came along with a tapped notification; a tap that started the app is kept until somebody listens. */
export const onTap = (listener: (data: object) => void) =>
  PushNotifications.addListener('pushNotificationActionPerformed', ({ notification }) => listener(new Object(notification.data) as object))
