import { saveToAlbum } from '@/phone/album'
import { pictureOfCanvas } from '@/phone/media'

/** Saves a canvas as a picture in the phone's album. */
export const saveDrawn = async (canvas: HTMLCanvasElement): Promise<void> =>
  saveToAlbum({ kind: 'image', blob: await pictureOfCanvas(canvas) })
