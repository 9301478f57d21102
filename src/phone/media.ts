import { download, pickFiles } from './files'

/** At most `count` pictures; none when the user cancels. */
export async function chooseImages({ count = 1 } = {}): Promise<File[]> {
  return (await pickFiles({ accept: 'image/*', multiple: count > 1 })).slice(0, count)
}

export async function chooseVideo(): Promise<File | undefined> {
  return (await pickFiles({ accept: 'video/*' }))[0]
}

async function load(src: string): Promise<HTMLImageElement> {
  const image = new Image()
  image.src = src
  await image.decode()
  return image
}

/**
 * A picture that can be drawn on a canvas and saved. Loaded as a blob, because a canvas with a picture of another host
 * can't be exported.
 */
export async function loadDrawable(source: string | Blob): Promise<HTMLImageElement> {
  const src = URL.createObjectURL(typeof source === 'string' ? await download({ url: source }) : source)
  try {
    return await load(src)
  }
  finally {
    URL.revokeObjectURL(src)
  }
}

/** The canvas's content as a JPEG file. */
export const pictureOfCanvas = (canvas: HTMLCanvasElement): Promise<Blob> => new Promise((resolve, reject) =>
  canvas.toBlob(picture => picture ? resolve(picture) : reject(new Error('the canvas gives no picture')), 'image/jpeg', 0.95))

/** In seconds. Rejects when the phone can't play the file. */
export async function videoDuration(file: Blob): Promise<number> {
  const src = URL.createObjectURL(file)
  const video = document.createElement('video')
  try {
    return await new Promise((resolve, reject) => {
      video.onloadedmetadata = () => resolve(video.duration)
      video.onerror = () => reject(new Error(video.error?.message || 'no video'))
      video.preload = 'metadata'
      video.src = src
    })
  }
  finally {
    video.removeAttribute('src')
    URL.revokeObjectURL(src)
  }
}

/** A JPEG whose sides are at most `maxSide` px; returns the picture itself if it isn't larger. */
export async function compressImage(picture: Blob, { maxSide = 1920 } = {}): Promise<Blob> {
  const src = URL.createObjectURL(picture)
  try {
    const image = await load(src)
    const scale = Math.min(1, maxSide / Math.max(image.naturalWidth, image.naturalHeight))
    const canvas = document.createElement('canvas')
    canvas.width = Math.round(image.naturalWidth * scale)
    canvas.height = Math.round(image.naturalHeight * scale)
    const context = canvas.getContext('2d')!
    context.fillStyle = '#fff' // JPEG has no transparency
    context.fillRect(0, 0, canvas.width, canvas.height)
    context.drawImage(image, 0, 0, canvas.width, canvas.height)
    const smaller = await new Promise<Blob | null>(resolve => canvas.toBlob(resolve, 'image/jpeg', 0.8))
    return smaller && (scale < 1 || smaller.size < picture.size) ? smaller : picture
  }
  finally {
    URL.revokeObjectURL(src)
  }
}
