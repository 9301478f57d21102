import type { ShallowRef } from 'vue'
import type { FormField } from './form-field'
import { shallowRef } from 'vue'
import { getFileExtension } from '@/core/figures/text'
import { record, text } from '@/core/requests/answer'
import { refusalText } from '@/core/requests/refusal'
import { requestV3 } from '@/core/requests/request'
import { pickFiles } from '@/phone/files'
import { compressImage } from '@/phone/media'
import { showToast } from '@/runtime/feedback'

type Kind = 'image' | 'video'
/** Stores a file and returns its address. */
export type StoreFile = (file: File, kind: Kind) => Promise<string>

const kinds: Record<Kind, { mostMb: number, types: Readonly<Record<string, string>>, /** for the task platform */ code: string }> = {
  image: {
    mostMb: 10,
    types: { png: 'image/png', jpg: 'image/jpeg', jpeg: 'image/jpeg', bmp: 'image/bmp', gif: 'image/gif', tiff: 'image/tiff', webp: 'image/webp' },
    code: 'img2',
  },
  video: {
    mostMb: 100,
    types: { mp4: 'video/mp4', mov: 'video/quicktime', m4v: 'video/x-m4v', avi: 'video/x-msvideo', wmv: 'video/x-ms-wmv', mpeg: 'video/mpeg', mpg: 'video/mpeg', webm: 'video/webm' },
    code: 'video',
  },
}

const typeOf = (file: File, kind: Kind) => kinds[kind].types[getFileExtension(file.name).toLowerCase()]

const isTooLarge = (file: File, kind: Kind) => file.size > kinds[kind].mostMb * 1024 * 1024

/** Why a file can't be taken; empty when it can. */
export function fileProblem(file: File, kind: Kind, name = '文件'): string {
  if (isTooLarge(file, kind))
    return `上传文件过大，请确保文件在${kinds[kind].mostMb}MB以内`
  return typeOf(file, kind) ? '' : `请上传受支持的${name}类型`
}

/** Cameras make pictures that are larger than allowed, but not when compressed. */
async function fitting(file: File, kind: Kind): Promise<File> {
  if (kind === 'video' || !isTooLarge(file, kind))
    return file
  const smaller = await compressImage(file).catch(() => file)
  return smaller === file ? file : new File([smaller], 'picture.jpg', { type: smaller.type })
}

const dataAddress = (file: Blob) => new Promise<string>((resolve, reject) => {
  const reader = new FileReader()
  reader.onload = () => resolve(String(reader.result))
  reader.onerror = () => reject(reader.error ?? new Error('unreadable file'))
  reader.readAsDataURL(file)
})

/** Stores a file at the task platform, which takes files as text. */
export const storeWithTaskPlatform: StoreFile = async (file, kind) => {
  const { data_url } = await requestV3({
    url: '/api/monetize_traffic/v1/rentuibang/up_file_for_rtb',
    method: 'POST',
    payload: { file: await dataAddress(file.slice(0, file.size, file.type || typeOf(file, kind))), lx: kinds[kind].code },
    ignoreDefaultErrorToast: true,
    read: record({ data_url: text }),
  })
  if (!data_url)
    throw new Error('the file was not stored')
  return data_url
}

/** Uploads one file at a time. An upload is dropped when `context` has changed meanwhile. */
export function useFieldUpload(store: () => StoreFile, context: () => unknown): { uploading: Readonly<ShallowRef<string>>, upload: (field: FormField, keep: (address: string) => void) => Promise<void> } {
  const uploading = shallowRef('')

  async function upload({ key, control }: FormField, keep: (address: string) => void) {
    const kind = control === 'video' ? 'video' : 'image'
    const asked = context()
    const [picked] = await pickFiles({ accept: `${kind}/*` })
    if (!picked || uploading.value || asked !== context())
      return
    uploading.value = key
    try {
      const file = await fitting(picked, kind)
      if (asked !== context())
        return
      // Web platforms take pictures only.
      const problem = fileProblem(file, kind, store() === storeWithTaskPlatform ? '文件' : '图片')
      if (problem)
        return showToast(problem)
      const address = await store()(file, kind)
      if (asked === context())
        keep(address)
    }
    catch (failure) {
      showToast(refusalText(failure) || '上传失败，请重试')
    }
    finally {
      uploading.value = ''
    }
  }
  return { uploading, upload }
}
