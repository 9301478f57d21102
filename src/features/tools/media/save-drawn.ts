import { saveToAlbum } from '@/phone/album'
import { pictureOfCanvas } from '@/phone/media'

/** Puts what a canvas shows into the phone's album. */
export const saveDrawn = async (canvas: HTMLCanvasElement): Promise<void> =>
  saveToAlbum({ kind: 'image', blob: await pictureOfCanvas(canvas) })
