import { PushNotifications } from '@capacitor/push-notifications'

/** The push service: Google's on Android, Apple's on iOS. To use another one, change only this module. */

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

/**
 * The back end needs this token to send notifications. Empty when the user has refused notifications; rejects when there
 * is no push service.
 */
export function getToken(): Promise<string> {
  token ??= register()
  token.then(value => value || (token = undefined), () => token = undefined)
  return token
}

/** Receives the data of a tapped notification. A tap that started the app is stored until there is a listener. */
export const onTap = (listener: (data: object) => void) =>
  PushNotifications.addListener('pushNotificationActionPerformed', ({ notification }) => listener(new Object(notification.data) as object))
