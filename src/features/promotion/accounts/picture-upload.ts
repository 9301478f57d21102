/*
 * Uploads one picture for an account; when that fails, a message is shown and `keep` isn't called.
 */
import { guarded } from '@/core/requests/guarded'
import { tellFailure } from '@/core/requests/tell-failure'
import { uploadPicture } from '@/core/requests/upload'
import { chooseImages } from '@/phone/media'

/** Has a picture picked and stored; `keep` gets its address. */
export const usePictureUpload = () => guarded(async (part: 'snap' | 'avatar', keep: (address: string) => void) => {
  // A choice that fails gives no picture and no message.
  const [picture] = await chooseImages().catch(() => [])
  if (picture)
    await uploadPicture(picture, `lumetra/account-${part}`).then(keep, failure => tellFailure(failure, '上传失败，请重试'))
})
