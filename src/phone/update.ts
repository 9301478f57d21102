import { download, saveFile } from './files'
import { hasStandIn, isNative } from './native'
import { phoneSetup, record } from './stand-in'

/** False in a browser, which always loads the newest files. */
export const takesPackages = isNative || hasStandIn

interface Announced {
  url: string
  /** In bytes; 0 when unknown. */
  size: number
  /** In hexadecimal. */
  sha256: string
}

async function digest(file: Blob): Promise<string> {
  const bytes = await crypto.subtle.digest('SHA-256', await file.arrayBuffer())
  return [...new Uint8Array(bytes)].map(byte => byte.toString(16).padStart(2, '0')).join('')
}

/**
 * Downloads a package, a zip of the built web files, and resolves with the `path` for `installPackage`. Rejects if the
 * package is damaged.
 */
export async function fetchUpdate({ url, size, sha256 }: Announced): Promise<string> {
  const expected = sha256.toLowerCase()
  if (!expected)
    throw new Error('nobody could tell whether the package is whole')
  if (hasStandIn) {
    const file = await download({ url })
    if ((size && file.size !== size) || await digest(file) !== expected)
      throw new Error('the package was damaged on its way')
    return saveFile(file, 'update.wgt')
  }
  const { LiveUpdate } = await import('@capawesome/capacitor-live-update')
  const [failed, fetched] = await Promise.all([LiveUpdate.getBlockedBundles(), LiveUpdate.getDownloadedBundles()])
  if (failed.bundleIds.includes(expected))
    throw new Error('the package didn\'t start on this phone')
  if (!fetched.bundleIds.includes(expected))
    await LiveUpdate.downloadBundle({ url, bundleId: expected, checksum: expected })
  return expected
}

/** True when this package runs already, or didn't start on this phone. */
export async function wasTried(sha256: string): Promise<boolean> {
  if (hasStandIn)
    return false
  const { LiveUpdate } = await import('@capawesome/capacitor-live-update')
  const [failed, current] = await Promise.all([LiveUpdate.getBlockedBundles(), LiveUpdate.getCurrentBundle()])
  return [...failed.bundleIds, current.bundleId].includes(sha256.toLowerCase())
}

export interface UpdatePackage {
  /** The result of `fetchUpdate`. */
  path: string
  /** True: no progress is shown. */
  silent: boolean
}

/** The next start uses the package's web files instead of the present ones. */
export async function installPackage(update: UpdatePackage): Promise<void> {
  if (hasStandIn) {
    record('installPackage', update)
    return phoneSetup().installHangs ? new Promise(() => {}) : undefined
  }
  const { LiveUpdate } = await import('@capawesome/capacitor-live-update')
  await LiveUpdate.setNextBundle({ bundleId: update.path })
}
