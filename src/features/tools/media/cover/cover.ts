interface Size { width: number, height: number }
/** The layout of a text, in px of the canvas on a phone that is 375 px wide. */
type Layout = [fontSize: number, top: number, left: number, right: number]

export interface CoverRatio extends Size {
  text: string
  /** The name of the format in templates. */
  ratio: string
  /** For texts of up to 8 characters, of up to 28, and longer ones. */
  layouts: [Layout, Layout, Layout]
}

/** The formats of a cover; `width` and `height` are those of the saved picture. */
export const coverRatios: readonly CoverRatio[] = [
  { text: '3:4', ratio: 'RATIO_3_4', width: 1242, height: 1660, layouts: [[40, 118, 37, 57], [26, 64, 33, 40], [16, 48, 36, 36]] },
  { text: '1:1', ratio: 'RATIO_1_1', width: 1080, height: 1080, layouts: [[40, 60, 28, 46], [18, 36, 29, 29], [13, 30, 24, 24]] },
  { text: '16:9', ratio: 'RATIO_16_9', width: 1080, height: 608, layouts: [[36, 17, 28, 55], [13, 25, 25, 25], [10, 24, 22, 24]] },
  { text: '9:16', ratio: 'RATIO_9_16', width: 1080, height: 1920, layouts: [[40, 104, 28, 65], [26, 48, 31, 36], [16, 48, 36, 36]] },
]

export function coverTextLayout({ layouts }: CoverRatio, { length }: string) {
  const isShort = length <= 8
  const [fontSize, top, left, right] = layouts[isShort ? 0 : length <= 28 ? 1 : 2]
  return { fontSize, top, left, right, lineHeight: fontSize * (isShort ? 1.2 : 1.5) }
}

/** The largest centred part of a picture with the aspect ratio `ratio`. */
export function centredCrop({ width, height }: Size, ratio: number) {
  const part = width / height > ratio ? { width: height * ratio, height } : { width, height: width / ratio }
  return { x: (width - part.width) / 2, y: (height - part.height) / 2, ...part }
}

/** Each line includes the character that fills it. */
export function coverLines(text: string, isFull: (line: string) => boolean): string[] {
  const lines = ['']
  for (const character of text) {
    if (isFull(lines.at(-1)!))
      lines.push('')
    lines[lines.length - 1] += character
  }
  return lines
}

interface Cover {
  text: string
  ratio: CoverRatio
  /** The size of the canvas on the screen, in px. */
  size: Size
  colour: string
  picture: HTMLImageElement
  /** Crops the picture to the cover's format; otherwise it is stretched. */
  crop: boolean
}

/** The text colour: dark on a light picture, otherwise white. */
export function inkOn(picture: HTMLImageElement): string {
  const context = Object.assign(document.createElement('canvas'), { width: 1, height: 1 }).getContext('2d')!
  context.drawImage(picture, 0, 0, 1, 1)
  const [red = 0, green = 0, blue = 0] = context.getImageData(0, 0, 1, 1).data
  return 0.299 * red + 0.587 * green + 0.114 * blue > 150 ? '#1f2329' : '#fff'
}

export function drawCover(canvas: HTMLCanvasElement, { text, ratio, size, colour, picture, crop }: Cover): void {
  const context = canvas.getContext('2d')!
  // The canvas has the size of the saved picture, but all lengths are px on the screen.
  context.setTransform(ratio.width / size.width, 0, 0, ratio.height / size.height, 0, 0)
  context.clearRect(0, 0, size.width, size.height)
  const whole = { width: picture.naturalWidth, height: picture.naturalHeight }
  const part = crop ? centredCrop(whole, size.width / size.height) : { x: 0, y: 0, ...whole }
  context.drawImage(picture, part.x, part.y, part.width, part.height, 0, 0, size.width, size.height)

  const { fontSize, top, left, right, lineHeight } = coverTextLayout(ratio, text)
  context.font = `600 ${fontSize}px sans-serif`
  context.fillStyle = colour
  // On a phone that is 375 px wide, the canvas is a fifth of the picture. On narrower ones the text shrinks with it, or its
  // last line would not fit.
  const scale = Math.min(1, size.width / (ratio.width / 5))
  context.scale(scale, scale)
  const room = size.width / scale - left - right
  coverLines(text, line => context.measureText(line).width >= room)
    .forEach((line, place) => context.fillText(line, left, top + (0.75 + place) * lineHeight))
}
