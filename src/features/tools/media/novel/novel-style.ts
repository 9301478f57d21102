import { SystemTools } from '@/core/pages/system-tools'
import { storage } from '@/phone/storage'

/** The look of a novel's pages. Sizes are px on a page of `pageSize`. */
export interface NovelStyleSettings {
  bgColor: string
  fontColor: string
  /** A picture over the background colour; empty: none. */
  bgUrl: string
  /** The opacity of the picture, in percent. */
  opacity: number
  fontSize: number
  lineMargin: number
  /** The margins at top and bottom, and at the sides. */
  paddingTB: number
  paddingLR: number
  isBold: boolean
}

export const novelBackgroundColors = ['#000', '#FFF', '#D7C3AB', '#F7EFE2']
export const novelTextColors = ['#FFF', '#8C93A2', '#20262A']

const defaults: NovelStyleSettings = {
  bgColor: novelBackgroundColors[0]!,
  fontColor: novelTextColors[0]!,
  bgUrl: '',
  opacity: 100,
  fontSize: 24,
  lineMargin: 5,
  paddingTB: 30,
  paddingLR: 30,
  isBold: false,
}

/** 3:4, in px. */
export const pageSize = () => ({ width: 684 / SystemTools.pxToRpxScale, height: 912 / SystemTools.pxToRpxScale })

export const SMALLEST_MARGIN = 30
export const largestMargin = (fontSize: number): number =>
  Math.max(SMALLEST_MARGIN, Math.floor((pageSize().width - fontSize) / 2))

/** Changes the font size and reduces the other sizes that no longer fit. */
export function withFontSize(style: NovelStyleSettings, fontSize: number): NovelStyleSettings {
  const margin = largestMargin(fontSize)
  return {
    ...style,
    fontSize,
    lineMargin: Math.min(style.lineMargin, fontSize),
    paddingTB: Math.min(style.paddingTB, margin),
    paddingLR: Math.min(style.paddingLR, margin),
  }
}

const KEPT = 'packageForToolbox-tuwen-novel-set-setInfo'
export const keepNovelStyle = (style: NovelStyleSettings) => storage.set(KEPT, style)

export function keptNovelStyle(): NovelStyleSettings {
  const style = { ...defaults, ...storage.get<Partial<NovelStyleSettings>>(KEPT) }
  const known = (colours: string[], colour: string) => colours.includes(colour) ? colour : colours[0]!
  return { ...style, bgColor: known(novelBackgroundColors, style.bgColor), fontColor: known(novelTextColors, style.fontColor) }
}
