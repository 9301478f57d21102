import type { Read } from '../requests/answer'
import { send } from '@/phone/http'
import { storage } from '@/phone/storage'
import { getSystemInfo } from '@/phone/system'
import { fetchUpdate, takesPackages, wasTried } from '@/phone/update'
import { push } from '@/runtime/navigation'
import { updateUrl } from '@/settings'
import { compareSDKversion } from '../pages/system-tools'
import { flag, number, record, text } from '../requests/answer'
import { awaitUpdateKey, packageKey, packageTakerKey } from './update-keys'

export const popupRoute = '/app-update/popup'

const announcement = record({
  /** Above 0 when there is a newer version. */
  code: number,
  /** True when it is installed at the next start, without asking. */
  is_silently: flag,
  title: text,
  contents: text,
  /** The address of a package, or of the app's page in a store. */
  url: text,
  is_store: flag,
  size: number,
  /** The package's digest, in hexadecimal; a package without one is refused. */
  sha256: text,
  /** The version that is offered. */
  version: text,
})
export type Update = Read<typeof announcement>

let announced: Update | undefined
export const announcedUpdate = (): Update | undefined => announced

/** Returns nothing in browsers and in builds that are never updated. Rejects when the server doesn't answer. */
export async function findUpdate(environment = ''): Promise<Update | undefined> {
  if (!updateUrl || !takesPackages)
    return
  const { platform, appVersion } = getSystemInfo()
  const answer = await send({ url: updateUrl, method: 'GET', query: { environment, platform, version: appVersion } }).response
  const update = announcement(answer.data)
  return !update.is_store && await wasTried(update.sha256) ? { ...update, code: 0 } : update
}

/** `environment`: empty for the build's own environment, else "test" or "uat". */
export async function checkForUpdate(environment: string): Promise<Pick<Update, 'code' | 'is_silently'>> {
  let asksUser = false
  try {
    const update = await findUpdate(environment)
    if (!update)
      return { code: 0, is_silently: false }
    if (update.code > 0 && update.is_silently) {
      await fetchPackage(update)
    }
    else if (update.code > 0) {
      announced = update
      asksUser = (await push(popupRoute)).ok
    }
    return update
  }
  catch (failure) {
    console.debug('update check failed', failure)
    return { code: 0, is_silently: false }
  }
  finally {
    if (!asksUser)
      storage.set(awaitUpdateKey, false)
  }
}

/** Downloads that are still running, by the package's digest. */
const running = new Map<string, Promise<string>>()

/** Stores a package for the next start, but only if it comes unchanged from the operator and is newer than the app. */
export async function fetchPackage({ url, size, sha256, version }: Update): Promise<string> {
  const { appVersion } = getSystemInfo()
  if (version && compareSDKversion(version, appVersion) <= 0)
    throw new Error('the package is not newer')
  const source = new URL(url, updateUrl)
  if (source.protocol !== 'https:' || source.origin !== new URL(updateUrl).origin)
    throw new Error('the package does not come from the operator')
  // A user who has chosen to update later may change their mind while the package is still on its way.
  const fetched = running.get(sha256) ?? fetchUpdate({ url: source.href, size, sha256 }).finally(() => running.delete(sha256))
  running.set(sha256, fetched)
  const path = await fetched
  storage.set(packageTakerKey, appVersion)
  storage.set(packageKey, path)
  return path
}
