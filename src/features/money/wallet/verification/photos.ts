import { getFileExtension, secretName } from '@/core/figures/text'
import { tellFailure } from '@/core/requests/tell-failure'
import { uploadCloudFile } from '@/core/requests/upload'
import { chooseImages, compressImage } from '@/phone/media'
import { showLoading, showToast } from '@/runtime/feedback'

const LARGEST = 10 * 1024 * 1024
/** Lets the image host limit the longer side to 1200 px. */
const RESIZED = '?x-oss-process=image/resize,l_1200'

/** Uploads a photo from the album or the camera. Without a photo it gives undefined; errors were already shown. */
export async function uploadPhoto(prefix: string, formats: string[]): Promise<string | undefined> {
  const [photo] = await chooseImages()
  if (!photo)
    return
  const hideLoading = showLoading('上传中...')
  try {
    // Cameras make files that are larger than allowed, but not when compressed.
    const file = await compressImage(photo).catch(() => photo)
    if (file.size > LARGEST)
      return void showToast('上传文件过大，请确保文件在10MB以内')
    const extension = getFileExtension(photo.name)
    if (!formats.includes(extension.toUpperCase()))
      return void showToast('请上传受支持的文件类型')
    return await uploadCloudFile({ file, fileName: `${secretName(prefix)}.${file === photo ? extension : 'jpg'}` }) + RESIZED
  }
  catch (failure) {
    return void tellFailure(failure, '上传失败，请重试')
  }
  finally {
    hideLoading()
  }
}
