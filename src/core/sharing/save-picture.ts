import { isAlbumClosed, saveToAlbum } from '@/phone/album'
import { download } from '@/phone/files'
import { NoRoom } from '@/phone/no-room'

/** The picture couldn't be loaded. */
export class NoPicture extends Error {
  override name = 'NoPicture'
}

/** Saves one of the back end's pictures to the phone's album. */
export async function savePicture(url: string): Promise<void> {
  const blob = await download({ url }).catch((failure: unknown) => { throw new NoPicture(String(failure)) })
  await saveToAlbum({ kind: 'image', blob })
}

/** The message when a picture or video couldn't be saved. */
export function saveFailureText(failure: unknown): string {
  if (failure instanceof NoRoom)
    return '存储空间不足，请清理后重试'
  return isAlbumClosed() ? '保存失败，请检查相册权限' : '保存失败，请重试'
}
