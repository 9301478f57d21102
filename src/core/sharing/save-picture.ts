import { saveToAlbum } from '@/phone/album'
import { download } from '@/phone/files'

/** Puts a picture of the back end's into the phone's album. */
export const savePicture = async (url: string): Promise<void> =>
  saveToAlbum({ kind: 'image', blob: await download({ url }) })
