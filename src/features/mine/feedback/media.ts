import { secretName } from '@/core/figures/text'
import { fields } from '@/core/requests/answer'
import { uploadCloudFile, uploadPicture } from '@/core/requests/upload'
import { imageBaseUrl } from '@/settings'

export interface MediaItem {
  /** The address of the uploaded file, or of the chosen file on this phone. */
  path: string
  type: 'image' | 'video'
  cover: string
  /** Only until it is uploaded. */
  file?: File
}

export const MOST = 9

/** Older records use other names for the same fields. */
const names = {
  path: ['path', 'url', 'file_url', 'fileUrl'],
  cover: ['cover', 'cover_url', 'coverUrl', 'thumb', 'thumb_url', 'thumbUrl'],
  type: ['type', 'fileType', 'file_type', 'mediaType'],
}
const VIDEO = 2
const videoFile = /\.(?:mp4|mov|m4v|avi|wmv|flv|webm)(?:\?.*)?$/i

/** Empty when the item has no address. */
export function readMedia(value: unknown): MediaItem[] {
  const item = typeof value === 'string' ? { path: value } : fields(value)
  const find = (field: keyof typeof names) => String(names[field].map(name => item[name]).find(Boolean) ?? '')
  const path = find('path')
  const isVideo = Number(item.media_type) === VIDEO || /video/i.test(find('type')) || videoFile.test(path)
  return path ? [{ path, type: isVideo ? 'video' : 'image', cover: find('cover') }] : []
}

const imageHost = /^\w+:\/\/[^/]+/.exec(imageBaseUrl)?.[0] ?? ''
const isOnImageHost = (path: string) => path.startsWith(`${imageHost}/`) || path.startsWith('/')

/** The cover picture of a video, or empty. The storage can make one for each video that it holds. */
export function coverOf({ path, cover, file }: MediaItem): string {
  if (cover || file || !isOnImageHost(path))
    return cover
  return `${path}${path.includes('?') ? '&' : '?'}x-oss-process=video/snapshot,t_1,w_500,format_jpg`
}

/** Uploads a chosen file once, and gives the fields that the back end needs. */
export async function storeMedia(item: MediaItem, index: number): Promise<{ media_type: 1 | 2, url: string }> {
  const { file, type } = item
  if (file) {
    // The index keeps names apart that are made in the same millisecond.
    const name = `feedback-${index}`
    item.path = type === 'image'
      ? await uploadPicture(file, name)
      : await uploadCloudFile({ file, fileName: `${secretName(name)}.${file.name.split('.').pop()}` })
    item.file = undefined
  }
  return { media_type: type === 'video' ? VIDEO : 1, url: item.path }
}
