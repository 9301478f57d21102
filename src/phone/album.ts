import { isNative } from './native'
import { phoneSetup, record } from './stand-in'

/** Whether the app may add to the photo album; "undetermined": the person was never asked. */
export type AlbumPermission = 'granted' | 'denied' | 'undetermined'
export type AlbumKind = 'image' | 'video'

const standInPermission = () => phoneSetup().permissions.album ? 'granted' : 'denied'

export async function albumPermission(): Promise<AlbumPermission> {
  if (!isNative)
    return standInPermission()
  const { VelquarinAlbum } = await import('./native-plugins')
  return (await VelquarinAlbum.permission()).state
}

/** Asks the person where the phone still lets the app ask. */
export async function requestAlbumPermission(): Promise<AlbumPermission> {
  if (!isNative)
    return standInPermission()
  const { VelquarinAlbum } = await import('./native-plugins')
  return (await VelquarinAlbum.requestPermission()).state
}

export type AlbumFile = { kind: AlbumKind } & ({ url: string } | { blob: Blob })

export async function saveToAlbum(file: AlbumFile): Promise<void> {
  if (!isNative) {
    if (standInPermission() === 'denied')
      throw new Error('the album is closed to the app')
    const { kind } = file
    return record('saveToAlbum', 'url' in file ? { kind, url: file.url } : { kind, type: file.blob.type, size: file.blob.size })
  }
  const [{ VelquarinAlbum }, { saveFile, removeFolder }] = await Promise.all([import('./native-plugins'), import('./files')])
  if ('url' in file)
    return VelquarinAlbum.save(file)
  const folder = `_album-${Date.now()}`
  try {
    const [, format = ''] = file.blob.type.split('/')
    const extension = format.replace('quicktime', 'mov') || (file.kind === 'image' ? 'png' : 'mp4')
    await VelquarinAlbum.save({ kind: file.kind, url: await saveFile(file.blob, `${folder}/file.${extension}`) })
  }
  finally {
    void removeFolder(folder)
  }
}
