import { isNative, isNativeIos } from './native'

/** `name` is Android's short name, such as "CAMERA". */
export interface Permission { name: string, granted: boolean }

interface RequestListeners {
  /** Called before the user answers, with the permissions as they are until then. */
  asked: (permissions: Permission[]) => void
  answered: (permissions: Permission[]) => void
}

let listeners: RequestListeners | undefined

/** Reports permission requests, so that the app can explain them: Android's dialog doesn't name a reason, iOS's does. */
export function watchPermissionRequests(given: RequestListeners): void {
  listeners = given
}

/** Call it when something makes Android ask for the camera; `done` settles when the user has answered. */
export async function explainCamera(done: Promise<unknown>): Promise<void> {
  if (!isNative || isNativeIos)
    return
  const { Camera } = await import('@capacitor/camera')
  const look = async (): Promise<Permission[]> => [{ name: 'CAMERA', granted: (await Camera.checkPermissions()).camera === 'granted' }]
  const before = await look()
  if (before[0]!.granted)
    return
  listeners?.asked(before)
  await done.catch(() => {})
  listeners?.answered(await look())
}
