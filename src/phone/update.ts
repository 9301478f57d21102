import { isNative } from './native'
import { record } from './stand-in'

export interface UpdatePackage {
  /** A file URI. */
  path: string
  /** Without a sign of progress. */
  silent: boolean
}

/**
 * Puts a package's web files in place of the present ones from the next start on. It trusts what it is handed: whoever
 * fetched the package has compared its origin, size and digest.
 */
export async function installPackage(update: UpdatePackage): Promise<void> {
  if (!isNative)
    return record('installPackage', update)
  const { VelquarinSystem } = await import('./native-plugins')
  await VelquarinSystem.install(update)
}
