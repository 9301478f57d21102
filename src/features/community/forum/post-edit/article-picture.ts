import { wholeAddress } from '@/core/addresses'
import { refusalText } from '@/core/requests/refusal'
import { uploadPicture } from '@/core/requests/upload'
import { showModal } from '@/runtime/feedback'

/** Stores a picture for an article, as often as the author wants to try; empty when they give up. */
export async function storeArticlePicture(file: File): Promise<string> {
  for (let isWanted = true; isWanted;) {
    try {
      return wholeAddress(await uploadPicture(file, 'community-post'))
    }
    catch (failure) {
      isWanted = await showModal({ title: '图片上传失败', content: `${refusalText(failure)}\n是否重新上传？`.trim(), confirmText: '重试' }) === 'confirm'
    }
  }
  return ''
}
