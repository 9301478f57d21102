/*
 * Downloads an illustration and puts it into the album, telling a refused permission apart from
 * other failures so that the caller can stop the whole batch.
 */
import type { IllustrationItem } from './catalogue'
import { albumPermission, saveToAlbum } from '@/phone/album'
import { download } from '@/phone/files'

export class AlbumRefused extends Error {}

const refusal = /auth den(?:y|ied)|permission|authorize|user refuse|权限/i

/** Rejects with `AlbumRefused` when the user doesn't allow the app to save. */
export async function saveIllustration({ url }: IllustrationItem, isUnloaded: () => boolean): Promise<void> {
  const blob = await download({ url })
  // The page may have closed during the download; nothing must reach the album after that.
  if (isUnloaded())
    throw new Error('page unloaded')
  try {
    await saveToAlbum({ kind: 'image', blob })
  }
  catch (failure) {
    // The permission is asked for only if the message doesn't reveal a refusal. If that query
    // fails too, the original failure is passed on.
    if (refusal.test(String(failure)) || await albumPermission().catch(() => '') === 'denied')
      throw new AlbumRefused('album permission denied')
    throw failure
  }
}
