import { wholeAddress } from '@/core/addresses'
import { uploadPicture } from '@/core/requests/upload'
import { showModal } from '@/runtime/feedback'

/** Stores a picture for an article, as often as the author wants to try; empty when they give up. */
export async function storeArticlePicture(file: File): Promise<string> {
  for (let isWanted = true; isWanted;) {
    try {
      return wholeAddress(await uploadPicture(file, 'community-post'))
    }
    catch {
      isWanted = await showModal({ title: '图片上传失败', content: '是否重新上传？', confirmText: '重试' }) === 'confirm'
    }
  }
  return ''
}
