import { getFileExtension } from '@/core/figures/text'
import { hasLoginEnded } from '@/core/login/within-login'
import { listOf, number, patchOf, text } from '@/core/requests/answer'
import { refusalReason, Refused } from '@/core/requests/refusal'
import { requestV3 } from '@/core/requests/request'
import { base64Of } from '@/phone/files'
import { HttpFailure } from '@/phone/http'

/** For files too large for a single request; an interrupted upload continues where it stopped. */
export interface ChunkedUpload {
  file: Blob
  /** Only the folders and the extension are used: the name itself is made from the content. */
  fileName: string
  bucketType: number
  /** 0 for files outside the library of materials. */
  materialType: number
  /** bytes */
  chunkSize?: number
  onProgress?: (done: number, count: number) => void
  /** Stops the upload after the current chunk. */
  stopped?: AbortSignal
}

/** Files from this size on are sent in chunks; bytes. */
export const CHUNKED_FROM = 50 * 1024 * 1024
const CHUNK = 4 * 1024 * 1024
const SMALLEST_CHUNK = CHUNK / 2
const SESSION_VERSION = 3
const COMPLETE = 3
const CHUNK_TIMEOUT = 180_000

// --- What went wrong, and whether it may go better --------------------------------------------

/** The failure as a text for the user. */
function describeError(failure: unknown): string {
  if (typeof failure === 'string')
    return failure
  if (typeof failure !== 'object' || !failure)
    return '未知错误'
  if (failure instanceof HttpFailure)
    return '网络异常'
  if (failure instanceof Refused)
    return [refusalReason(failure), failure.data.code && `code=${failure.data.code}`].filter(Boolean).join(' ') || '网络异常'
  const { statusCode, code, message, errMsg, data } = failure as Record<string, unknown>
  const told = typeof data === 'string' ? data.slice(0, 120) : (data as { message?: unknown } | undefined)?.message
  const parts = [statusCode && `HTTP ${String(statusCode)}`, code && `code=${String(code)}`, message || told || errMsg]
  return parts.filter(Boolean).join(' ') || JSON.stringify(failure).slice(0, 160)
}

const isPayloadTooLarge = (failure: unknown) => /\b413\b|(?:entity|payload) too large|body.{0,12}too large/i.test(describeError(failure))
const isFinal = (failure: unknown) => hasLoginEnded(failure) || isPayloadTooLarge(failure) || /不一致|不合法|不能为空|不支持|登录|token/i.test(describeError(failure))

async function retried<T>(step: () => Promise<T>, stopped?: AbortSignal, attempts = 3, delay = 600): Promise<T> {
  if (stopped?.aborted)
    throw new Error('上传已取消')
  try {
    return await step()
  }
  catch (failure) {
    if (attempts <= 1 || isFinal(failure))
      throw failure
    await new Promise(resolve => setTimeout(resolve, delay))
    return retried(step, stopped, attempts - 1, delay * 2)
  }
}

/** Puts the name of the step before its failure. The end of the login is no failure of the step. */
const named = <T>(what: string, step: Promise<T>): Promise<T> =>
  step.catch((failure: unknown) => { throw hasLoginEnded(failure) ? failure : new Error(`${what}：${describeError(failure)}`) })

// --- The upload -------------------------------------------------------------------------------

async function digestOf(file: Blob): Promise<string> {
  const { default: md5 } = await import('spark-md5')
  const digest = new md5.ArrayBuffer()
  for (let start = 0; start < file.size; start += CHUNK)
    digest.append(await file.slice(start, start + CHUNK).arrayBuffer())
  return digest.end()
}

/** The key is always the same for the same file and target: the back end uses it to find the chunks that it already has. */
async function sessionOf({ file, fileName, bucketType, materialType, chunkSize = CHUNK }: ChunkedUpload) {
  const folder = fileName.slice(0, fileName.lastIndexOf('/') + 1)
  const extension = getFileExtension(fileName) && `.${getFileExtension(fileName)}`
  const digest = await digestOf(file).catch(() => '')
  if (!digest || !file.size)
    throw new Error('读取大文件信息失败')
  const { default: md5 } = await import('spark-md5')
  const key = md5.hash(`bucket:${bucketType}:material:${materialType}:chunk:${chunkSize}:target:${folder}|${extension.toLowerCase()}:${digest}:version:${SESSION_VERSION}`)
  return { key, target: folder + key + extension }
}

const root = '/api/user/v1/upload'

async function sendAll(upload: ChunkedUpload): Promise<string> {
  const { file, bucketType, chunkSize = CHUNK, onProgress, stopped } = upload
  const { key, target } = await sessionOf(upload)
  const held = await named('查询分片上传会话失败', requestV3({
    url: `${root}/check_file`,
    payload: { file_md5: key },
    read: patchOf({ status: number, final_path: text, upload_id: text, uploaded_chunks: listOf(number) }),
  }))
  if (held.status === COMPLETE && held.final_path)
    return held.final_path
  if (!held.upload_id)
    throw new Error('创建分片上传会话失败')

  const count = Math.ceil(file.size / chunkSize)
  const sent = new Set(held.uploaded_chunks)
  const pending = Array.from({ length: count }, (_, place) => place + 1).filter(chunk => !sent.has(chunk))

  const read = (chunk: number) => {
    const start = (chunk - 1) * chunkSize
    const part = file.slice(start, start + chunkSize)
    return named(`读取分片失败（第 ${chunk}/${count} 片, offset=${start}, size=${part.size}）`, retried(() => base64Of(part)))
  }
  const send = (chunk: number, chunk_base64: string) => named(`上传第 ${chunk}/${count} 片失败`, retried(() => requestV3({
    url: `${root}/upload_chunk_base64`,
    method: 'POST',
    payload: { upload_id: held.upload_id, file_md5: key, file_name: target, file_size: file.size, chunk_size: chunkSize, total_chunks: count, chunk_index: chunk, bucket_type: bucketType, chunk_base64 },
    timeout: CHUNK_TIMEOUT,
  }), stopped))

  let done = count - pending.length
  onProgress?.(done, count)
  // The next chunk is read while the current one is being sent.
  const readAt = (place: number) => place < pending.length ? read(pending[place]!) : undefined
  let reading = readAt(0)
  for (const [place, chunk] of pending.entries()) {
    const bytes = await reading!
    reading = readAt(place + 1)
    await Promise.all([send(chunk, bytes), reading])
    onProgress?.(++done, count)
  }
  if (stopped?.aborted)
    throw new Error('上传已取消')

  const { final_path } = await named('分片合并失败', requestV3({
    url: `${root}/merge_chunks`,
    method: 'POST',
    payload: { upload_id: held.upload_id, file_name: target },
    read: patchOf({ final_path: text }),
  }))
  if (!final_path)
    throw new Error('分片合并失败')
  return final_path
}

/** Stores the file and gives its address. If the chunks are refused as too large, smaller ones are sent. */
export async function uploadChunkedFile(upload: ChunkedUpload): Promise<string> {
  const { chunkSize = CHUNK } = upload
  try {
    return await sendAll(upload)
  }
  catch (failure) {
    if (chunkSize <= SMALLEST_CHUNK || !(isPayloadTooLarge(failure) || describeError(failure).includes('读取分片失败')))
      throw failure
    return uploadChunkedFile({ ...upload, chunkSize: Math.max(SMALLEST_CHUNK, Math.floor(chunkSize / 2)) })
  }
}
