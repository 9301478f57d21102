import type { HttpTask } from '@/phone/http'
import { send } from '@/phone/http'
import { compressImage } from '@/phone/media'
import { apiV3Base, uploadKey } from '@/settings'
import { getFileExtension, secretName } from '../figures/text'
import { withinLogin } from '../login/within-login'

interface Upload {
  file: Blob
  /** The name under which the file is stored; may contain folders. */
  fileName: string
  bucketType?: number
  /** Receives the running upload at once, to abort it. */
  callback?: (task: HttpTask) => void
  /** Aborts the upload. */
  stopped?: AbortSignal
  /** From 0 to 1. */
  onProgress?: (fraction: number) => void
}

/** Proves to the upload service that the app chose the file name. */
async function keyFor(fileName: string): Promise<string> {
  const { default: md5 } = await import('spark-md5')
  return fileName && md5.hash(md5.hash(fileName) + uploadKey)
}

/** Uploads a file and returns its address. If the answer contains none, rejects with the answer. */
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
  // The answer may contain the reason.
  throw response
}

/** Uploads a picture under a secret name, made smaller if possible. `maxSide`: in px. */
export async function uploadPicture(picture: File, prefix: string, maxSide?: number): Promise<string> {
  const file = await compressImage(picture, { maxSide }).catch(() => picture)
  const extension = file === picture ? getFileExtension(picture.name) : 'jpg'
  return uploadCloudFile({ file, fileName: `${secretName(prefix)}.${extension}` })
}
