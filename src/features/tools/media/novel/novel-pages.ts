/*
 * Splits a novel's text into pages of positioned lines and draws such a page on a canvas.
 * `paginateNovelText` does no drawing and gets the measuring as a function; its lines go to
 * `drawNovelPage` with the same style and size, or they would miss the borders.
 */
import type { NovelStyleSettings } from './novel-style'

interface Size { width: number, height: number }
/** `x` and `y` are the left end of a line's baseline, in px. */
export interface NovelPageLine { x: number, y: number, lineStr: string }

/** A line ends when another full-width character wouldn't fit; empty lines are removed. */
export function paginateNovelText(text: string, style: NovelStyleSettings, size: Size, widthOf: (line: string) => number): NovelPageLine[][] {
  const { fontSize, lineMargin, paddingTB, paddingLR } = style
  const width = size.width - 2 * paddingLR
  const height = size.height - 2 * paddingTB
  // Text is placed by its baseline, so the first line sits one font size below the padding.
  const first = paddingTB + fontSize
  const pages: NovelPageLine[][] = []
  // Created only when a line is ready, so a text that ends exactly at the bottom adds no empty
  // page, and an empty text gives no pages.
  let page: NovelPageLine[] | undefined
  let y = first
  let line = ''

  // Spaces and line breaks at the end could add an empty page.
  const characters = [...text.trimEnd()]
  characters.forEach((character, place) => {
    const isBreak = character === '\n'
    if (!isBreak)
      line += character
    // With a width of 100 and a font size of 20, four full-width characters (80) leave room for
    // another, and the fifth ends the line. The last character ends its line whatever the width.
    if (!(isBreak && line) && widthOf(line) + fontSize <= width && place < characters.length - 1)
      return
    if (!page)
      pages.push(page = [])
    page.push({ x: paddingLR, y, lineStr: line })
    line = ''
    y += fontSize + lineMargin
    // `y` is already the next baseline. With a height of 100, a font size of 20 and a margin of
    // 10, baselines lie 20, 50 and 80 below the padding; 110 is too far, so a page has three
    // lines.
    if (y - paddingTB > height) {
      page = undefined
      y = first
    }
  })
  return pages
}

/**
 * Text must be measured with this same font, or the lines won't have the computed width when
 * drawn.
 */
export const fontOf = ({ isBold, fontSize }: NovelStyleSettings): string => `${isBold ? 600 : 400} ${fontSize}px sans-serif`

export function drawNovelPage(
  context: CanvasRenderingContext2D,
  { style, size, lines, number, picture }: { style: NovelStyleSettings, size: Size, lines: NovelPageLine[], number: number, picture?: HTMLImageElement },
): void {
  context.fillStyle = style.bgColor
  context.fillRect(0, 0, size.width, size.height)
  if (picture) {
    // `opacity` is a percentage; the background colour shows through the picture.
    context.globalAlpha = style.opacity / 100
    context.drawImage(picture, 0, 0, size.width, size.height)
    // Reset so that the text is drawn fully opaque.
    context.globalAlpha = 1
  }
  context.fillStyle = style.fontColor
  context.font = fontOf(style)
  // Needed when a context is used again, because the page number below leaves it at 'center'.
  context.textAlign = 'start'
  lines.forEach(({ x, y, lineStr }) => context.fillText(lineStr, x, y))
  context.font = '18px sans-serif'
  context.textAlign = 'center'
  context.fillText(String(number), size.width / 2, size.height - 6)
}
