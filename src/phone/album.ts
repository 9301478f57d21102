import type { MediaPlugin } from '@capacitor-community/media'
import { hasStandIn, isNative, isNativeIos } from './native'
import { NoRoom } from './no-room'
import { phoneSetup, record } from './stand-in'

/** Whether the app may add to the photo album; "undetermined": the person was never asked. */
export type AlbumPermission = 'granted' | 'denied' | 'undetermined'
export type AlbumKind = 'image' | 'video'

const standInPermission = () => phoneSetup().permissions.album ? 'granted' : 'denied'

/**
 * Android needs no permission for an album of the app's own. iOS asks at the first picture and tells nobody what the
 * person said before; whoever changes their mind in its settings starts the app anew.
 */
let isRefused = false
const state = () => hasStandIn ? standInPermission() : isRefused ? 'denied' : 'granted'

/** The person, or the phone, keeps the app out of the album. */
export const isAlbumClosed = (): boolean => state() === 'denied'

export const albumPermission = async (): Promise<AlbumPermission> => state()

/** Asks the person where the phone still lets the app ask. */
export const requestAlbumPermission = async (): Promise<AlbumPermission> => state()

/** On Android files lie in a folder, made when missing; iOS puts them among all others. */
async function ownAlbum(media: MediaPlugin): Promise<string | undefined> {
  if (isNativeIos)
    return
  const name = 'velquarin'
  await media.createAlbum({ name }).catch(() => {}) // there already
  return `${(await media.getAlbumsPath()).path}/${name}`
}

function extensionOf({ type }: Blob, kind: AlbumKind): string {
  const [found, format = ''] = type.split('/')
  return found === kind ? format.replace('quicktime', 'mov').replace('+xml', '') : kind === 'image' ? 'png' : 'mp4'
}

/** Where plugins find what they put into the album. */
const COPIES = '_album'

let emptying: Promise<void> | undefined
/** Removes what the last run has left when it ended while saving. Once: what this run saves must stay. */
export const removeLeftovers = (): Promise<void> => emptying ??= import('./files').then(({ removeFolder }) => removeFolder(COPIES))

export type AlbumFile = { kind: AlbumKind } & ({ url: string } | { blob: Blob })

/** In a browser the file goes where all downloads go. */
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
    // The plugin's own downloads hold up all other plugins, and end the app when they fail.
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
