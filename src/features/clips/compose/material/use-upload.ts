import type { MaterialType } from '../config'
import { shallowRef } from 'vue'
import { guarded } from '@/core/requests/guarded'
import { chooseVideo } from '@/phone/media'
import { showModal, showToast } from '@/runtime/feedback'
import { checkVideo, storeMaterial, uploadFailureText } from './upload-material'

/** Brings videos from the phone into the library, one at a time. */
export function useUpload(type: MaterialType, onStored: () => void) {
  /** Percent; undefined while nothing is on its way. */
  const progress = shallowRef<number>()

  /** What broke off goes on where it was, if the user says so. */
  async function store(file: File, duration: number): Promise<boolean> {
    progress.value = 0
    let text = ''
    try {
      await storeMaterial(file, type, duration, (percent) => { progress.value = percent })
    }
    catch (failure) {
      text = uploadFailureText(failure)
    }
    progress.value = undefined
    return !text || (await showModal({ title: '上传中断', content: text, confirmText: '继续上传' }) === 'confirm' && store(file, duration))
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

  // Who turns back may leave the choice open for ever: only the upload itself holds the button.
  async function uploadMaterialFromAlbum() {
    const file = await chooseVideo()
    if (file)
      await upload(file)
  }

  return { progress, uploading: upload.busy, uploadMaterialFromAlbum }
}
