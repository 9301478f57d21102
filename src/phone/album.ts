import type { MediaPlugin } from '@capacitor-community/media'
import { hasStandIn, isNative, isNativeIos } from './native'
import { NoRoom } from './no-room'
import { phoneSetup, record } from './stand-in'

/** Whether the app may add to the photo album; "undetermined" means that the user was never asked. */
export type AlbumPermission = 'granted' | 'denied' | 'undetermined'
export type AlbumKind = 'image' | 'video'

const standInPermission = () => phoneSetup().permissions.album ? 'granted' : 'denied'

/**
 * Android needs no permission for the app's own album. iOS asks when the first picture is saved, and a refusal is known
 * only from that failure. Changing the permission in the system settings restarts the app, which resets this value.
 */
let isRefused = false
const state = () => hasStandIn ? standInPermission() : isRefused ? 'denied' : 'granted'

/** True when the user or the phone doesn't let the app use the album. */
export const isAlbumClosed = (): boolean => state() === 'denied'

export const albumPermission = async (): Promise<AlbumPermission> => state()

/** Asks the user, if the phone still allows that. */
export const requestAlbumPermission = async (): Promise<AlbumPermission> => state()

/** On Android the files lie in a folder of their own, created here if missing; iOS has no such folder. */
async function ownAlbum(media: MediaPlugin): Promise<string | undefined> {
  if (isNativeIos)
    return
  const name = 'velquarin'
  await media.createAlbum({ name }).catch(() => {}) // fails if it exists already
  return `${(await media.getAlbumsPath()).path}/${name}`
}

function extensionOf({ type }: Blob, kind: AlbumKind): string {
  const [found, format = ''] = type.split('/')
  return found === kind ? format.replace('quicktime', 'mov').replace('+xml', '') : kind === 'image' ? 'png' : 'mp4'
}

/** The folder for temporary copies that plugins save to the album. */
const COPIES = '_album'

let emptying: Promise<void> | undefined
/** Removes copies left by a run that ended while saving. Runs only once, so that it never removes this run's copies. */
export const removeLeftovers = (): Promise<void> => emptying ??= import('./files').then(({ removeFolder }) => removeFolder(COPIES))

export type AlbumFile = { kind: AlbumKind } & ({ url: string } | { blob: Blob })

/** In a browser, the file is downloaded. */
export async function saveToAlbum(file: AlbumFile): Promise<void> {
  if (hasStandIn) {
    if (standInPermission() === 'denied')
      throw new Error('the album is closed to the app')
    const { kind } = file
    return record('saveToAlbum', 'url' in file ? { kind, url: file.url } : { kind, type: file.blob.type, size: file.blob.size })
  }
  const [{ Media }, { download, removeFolder, saveFile, saveInBrowser }] = await Promise.all([import('@capacitor-community/media'), import('./files')])
  await removeLeftovers()
  const folder = `${COPIES}/${Date.now()}`
  try {
    // The plugin's own download blocks all other plugins, and a failure crashes the app.
    const content = 'url' in file ? await download({ url: file.url }) : file.blob
    const extension = extensionOf(content, file.kind)
    if (!isNative)
      return saveInBrowser(content, `velquarin.${extension}`)
    const save = file.kind === 'image' ? Media.savePhoto : Media.saveVideo
    await save({ path: await saveFile(content, `${folder}/file.${extension}`), albumIdentifier: await ownAlbum(Media) })
  }
  catch (failure) {
    isRefused ||= (failure as { code?: string }).code === 'accessDenied'
    throw /ENOSPC|out of space/.test(String(failure)) ? new NoRoom() : failure
  }
  finally {
    void removeFolder(folder)
  }
}
