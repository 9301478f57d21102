import type { MaterialType } from '../config'
import { hasLoginEnded } from '@/core/login/within-login'
import { guarded } from '@/core/requests/guarded'
import { chooseVideo } from '@/phone/media'
import { showModal, showToast } from '@/runtime/feedback'
import { useUploadProgress } from '../../shared/upload-progress'
import { checkVideo, storeMaterial, uploadFailureText } from './upload-material'

/** Uploads videos from the phone into the library, one at a time. */
export function useUpload(type: MaterialType, onStored: () => void) {
  const { progress, follow, cancel } = useUploadProgress()

  /** After an interruption the user can continue the upload from where it stopped. */
  async function store(file: File, duration: number): Promise<boolean> {
    try {
      return !!await follow(watch => storeMaterial(file, type, duration, watch))
    }
    catch (failure) {
      if (hasLoginEnded(failure))
        return false
      return await showModal({ title: '上传中断', content: uploadFailureText(failure), confirmText: '继续上传' }) === 'confirm' && store(file, duration)
    }
  }

  const upload = guarded(async (file: File) => {
    let duration: number
    try {
      duration = await checkVideo(file)
    }
    catch (failure) {
      return showToast(uploadFailureText(failure))
    }
    if (!await store(file, duration))
      return
    showToast('已上传 1 个素材')
    onStored()
  })

  // Some phones never tell that the picker was cancelled, so only the upload itself disables the button.
  async function uploadMaterialFromAlbum() {
    const file = await chooseVideo()
    if (file)
      await upload(file)
  }

  return { progress, cancel, uploading: upload.busy, uploadMaterialFromAlbum }
}
