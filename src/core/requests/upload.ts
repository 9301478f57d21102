import type { HttpTask } from '@/phone/http'
import { send } from '@/phone/http'
import { compressImage } from '@/phone/media'
import { apiV3Base, uploadKey } from '@/settings'
import { getFileExtension, secretName } from '../figures/text'
import { withinLogin } from '../login/within-login'

interface Upload {
  file: Blob
  /** The name it is stored under; may hold folders. */
  fileName: string
  bucketType?: number
  /** Gets the running upload at once, to abort it. */
  callback?: (task: HttpTask) => void
  /** Ends it. */
  stopped?: AbortSignal
  /** From 0 to 1. */
  onProgress?: (fraction: number) => void
}

/** The upload service knows by it that the app itself named the file. */
async function keyFor(fileName: string): Promise<string> {
  const { default: md5 } = await import('spark-md5')
  return fileName && md5.hash(md5.hash(fileName) + uploadKey)
}

/** Stores a file with the operator and gives its address. Rejects with the answer when that has none. */
export async function uploadCloudFile({ file, fileName, bucketType, callback, stopped, onProgress }: Upload): Promise<string> {
  const form = new FormData()
  form.append('file', file, fileName.split('/').pop())
  form.append('file_name', fileName)
  if (bucketType !== undefined)
    form.append('bucket_type', String(bucketType))
  const task = send({
    url: `${apiV3Base}/api/user/v1/ali_cloud/upload_file`,
    method: 'POST',
    headers: { en_key: await keyFor(fileName) },
    form,
    onProgress,
  })
  callback?.(task)
  stopped?.addEventListener('abort', task.abort)
  if (stopped?.aborted)
    task.abort()
  const response = await withinLogin(task.response)
  const { data: address } = new Object(response.data) as { data?: unknown }
  if (typeof address === 'string' && address)
    return address
  // It may hold the reason.
  throw response
}

/** Stores a picture, made smaller where that is possible, under a name of its own. `maxSide`: in px. */
export async function uploadPicture(picture: File, prefix: string, maxSide?: number): Promise<string> {
  const file = await compressImage(picture, { maxSide }).catch(() => picture)
  const extension = file === picture ? getFileExtension(picture.name) : 'jpg'
  return uploadCloudFile({ file, fileName: `${secretName(prefix)}.${extension}` })
}
