import { wholeAddress } from '@/core/addresses'
import { refusalText } from '@/core/requests/refusal'
import { uploadPicture } from '@/core/requests/upload'
import { showModal } from '@/runtime/feedback'

/** Uploads a picture for an article, and offers a retry after each failure; empty when the user gives up. */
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
