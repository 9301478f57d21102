import { download, pickFiles } from './files'
import { hasStandIn } from './native'
import { explainCamera } from './permissions'
import { phoneSetup } from './stand-in'

interface Source {
  /** Without it, the user chooses between album and camera. */
  from?: 'camera'
}

function choose(accept: string, multiple: boolean, { from }: Source): Promise<File[]> {
  const camera = from === 'camera'
  if (camera && hasStandIn && !phoneSetup().permissions.camera)
    throw new Error('the camera is closed to the app')
  const files = pickFiles({ accept, multiple, capture: camera })
  // The web view asks for the permission by itself. Older ones don't report a refusal, but the page gets the focus back.
  if (camera)
    void explainCamera(Promise.race([files, new Promise(resolve => addEventListener('focus', resolve, { once: true }))]))
  return files
}

/** At most `count` pictures; none when the user cancels. */
export async function chooseImages({ count = 1, ...source }: Source & { count?: number } = {}): Promise<File[]> {
  return (await choose('image/*', count > 1, source)).slice(0, count)
}

export async function chooseVideo(source: Source = {}): Promise<File | undefined> {
  return (await choose('video/*', false, source))[0]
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
export async function compressImage(picture: Blob, { maxSide = 1920, quality = 0.8 } = {}): Promise<Blob> {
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
    const smaller = await new Promise<Blob | null>(resolve => canvas.toBlob(resolve, 'image/jpeg', quality))
    return smaller && (scale < 1 || smaller.size < picture.size) ? smaller : picture
  }
  finally {
    URL.revokeObjectURL(src)
  }
}
