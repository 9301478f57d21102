import type { UploadWatch } from '../../shared/upload-progress'
import type { KocSampleVideo } from '../applications/api'
import { getFileExtension, secretName } from '@/core/figures/text'
import { uploadCloudFile } from '@/core/requests/upload'
import { videoDuration } from '@/phone/media'
import { CHUNKED_FROM, uploadChunkedFile } from '../../shared/chunked-upload'

/** Seconds and bytes. */
const SHORTEST = 30
const LONGEST = 180
const LARGEST = 500 * 1024 * 1024
const BUCKET = 2
const MIMES: Record<string, KocSampleVideo['mime']> = { mp4: 'video/mp4', mov: 'video/quicktime' }

interface Sample { extension: string, /** 0: the length can't be read. */ seconds: number, size: number }

/** Why a video can't be sent as a sample; empty when it can. */
export function sampleProblem({ extension, seconds, size }: Sample): string {
  if (!MIMES[extension])
    return '仅支持 MP4、MOV 格式'
  if (!seconds)
    return '无法读取该视频，请更换文件'
  if (!(seconds >= SHORTEST && seconds <= LONGEST))
    return '样片时长需为30秒至3分钟'
  return size > LARGEST ? '样片大小不能超过500MB' : ''
}

export const describeSample = async (file: File): Promise<Sample> => ({
  extension: getFileExtension(file.name).toLowerCase(),
  seconds: Math.round(await videoDuration(file).catch(() => 0)),
  size: file.size,
})

/** Reports 100 percent only when the file is stored. */
export async function uploadSample(file: File, { extension, seconds, size }: Sample, { tell, stopped }: UploadWatch): Promise<KocSampleVideo> {
  const onProgress = (fraction: number) => tell(Math.min(Math.round(fraction * 100), 99))
  const fileName = `${secretName('live-slice-sample')}.${extension}`
  const url = size > CHUNKED_FROM
    ? await uploadChunkedFile({ file, fileName, bucketType: BUCKET, materialType: 0, stopped, onProgress: (done, count) => onProgress(done / count) })
    : await uploadCloudFile({ file, fileName, stopped, onProgress })
  return { url, mime: MIMES[extension]!, duration_sec: seconds, size_bytes: String(size) }
}

/** A frame of a stored video, made by the storage itself. */
export const snapshotOf = (url: string): string =>
  `${url}${url.includes('?') ? '&' : '?'}x-oss-process=video/snapshot,t_1000,f_jpg,w_112,h_112,m_fast`
