import type { UploadWatch } from '../../shared/upload-progress'
import type { MaterialType } from '../config'
import dayjs from 'dayjs'
import { getFileExtension, secretName } from '@/core/figures/text'
import { uploadCloudFile } from '@/core/requests/upload'
import { videoDuration } from '@/phone/media'
import { CHUNKED_FROM, uploadChunkedFile } from '../../shared/chunked-upload'
import { LONGEST, materialTypes } from '../config'
import { failureWords } from '../failure-words'
import { createComposeMaterial } from './api'

const BUCKET = 3

/** The day is part of the name, so an interrupted upload can be continued only until midnight. */
function materialObjectKey(file: File, type: MaterialType): string {
  const extension = getFileExtension(file.name).toLowerCase() || 'mp4'
  return `compose-material/${materialTypes[type].folder}/${dayjs().format('YYYYMMDD')}/${secretName('material')}.${extension}`
}

/** The video's length in whole seconds; rejects with a text for the user when the back end can't use the video. */
export async function checkVideo(file: File): Promise<number> {
  const duration = Math.round(await videoDuration(file).catch(() => 0))
  if (!(duration > 0 && duration < Infinity))
    throw new Error('无法读取视频时长')
  if (duration > LONGEST)
    throw new Error('视频时长不能超过 10 分钟')
  if (!file.size)
    throw new Error('无法读取视频大小')
  return duration
}

/** Puts a video into the library. */
export async function storeMaterial(file: File, type: MaterialType, duration_sec: number, { tell, stopped }: UploadWatch): Promise<true> {
  const target = { file, fileName: materialObjectKey(file, type), bucketType: BUCKET, stopped }
  const material_url = file.size > CHUNKED_FROM
    ? await uploadChunkedFile({ ...target, materialType: type, onProgress: (done, count) => tell(done / count * 99) })
    : await uploadCloudFile({ ...target, onProgress: fraction => tell(fraction * 99) })
  if (!stopped.aborted) {
    tell(100)
    await createComposeMaterial({ material_type: type, material_url, duration_sec })
  }
  return true
}

export const uploadFailureText = (failure: unknown): string => failureWords(failure) || '视频上传失败，请稍后重试'
