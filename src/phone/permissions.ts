import { isNative, isNativeIos } from './native'

/** By Android's short name: "CAMERA". */
export interface Permission { name: string, granted: boolean }

interface RequestListeners {
  /** Before the person answers: how things stood until now. */
  asked: (permissions: Permission[]) => void
  answered: (permissions: Permission[]) => void
}

let listeners: RequestListeners | undefined

/** Android's question doesn't say what a permission is for; iOS has the app's reasons in its own. */
export function watchPermissionRequests(given: RequestListeners): void {
  listeners = given
}

/** For whatever makes Android ask for the camera; `done` settles when the person has answered. */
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
