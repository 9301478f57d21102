import { download, saveFile } from './files'
import { hasStandIn, isNative } from './native'
import { phoneSetup, record } from './stand-in'

/** Browsers fetch the newest files by themselves. */
export const takesPackages = isNative || hasStandIn

interface Announced {
  url: string
  /** In bytes; 0: not told. */
  size: number
  /** In hexadecimal. */
  sha256: string
}

async function digest(file: Blob): Promise<string> {
  const bytes = await crypto.subtle.digest('SHA-256', await file.arrayBuffer())
  return [...new Uint8Array(bytes)].map(byte => byte.toString(16).padStart(2, '0')).join('')
}

/**
 * Fetches a package, a zip of the built web files; resolves with what `installPackage` knows it by. Rejects unless it
 * arrives as announced.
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

export interface UpdatePackage {
  /** What `fetchUpdate` gave. */
  path: string
  /** Without a sign of progress. */
  silent: boolean
}

/** Puts a package's web files in place of the present ones from the next start on. */
export async function installPackage(update: UpdatePackage): Promise<void> {
  if (hasStandIn) {
    record('installPackage', update)
    return phoneSetup().installHangs ? new Promise(() => {}) : undefined
  }
  const { LiveUpdate } = await import('@capawesome/capacitor-live-update')
  await LiveUpdate.setNextBundle({ bundleId: update.path })
}
