import { isNative, isNativeIos } from './native'

/** By Android's short name: "CAMERA". */
export interface Permission { name: string, granted: boolean }

interface RequestListeners {
  /** Before the person answers: how things stood until now. */
  asked: (permissions: Permission[]) => void
  answered: (permissions: Permission[]) => void
}

const named = (permissions: Permission[]) => permissions.map(({ name, granted }) => ({ name: name.split('.').pop()!, granted }))

/** Whatever part of the app asks Android for permissions. iOS has the app's reasons in its own question. */
export async function watchPermissionRequests({ asked, answered }: RequestListeners): Promise<void> {
  if (!isNative || isNativeIos)
    return
  const { VelquarinPermissions } = await import('./native-plugins')
  await VelquarinPermissions.addListener('asked', ({ permissions }) => asked(named(permissions)))
  await VelquarinPermissions.addListener('answered', ({ permissions }) => answered(named(permissions)))
}
