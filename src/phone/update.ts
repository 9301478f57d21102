import { isNative } from './native'
import { phoneSetup, record } from './stand-in'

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
  if (!isNative) {
    record('installPackage', update)
    return phoneSetup().installHangs ? new Promise(() => {}) : undefined
  }
  const { VelquarinSystem } = await import('./native-plugins')
  await VelquarinSystem.install(update)
}
