import type { SystemInfo } from '@/phone/system'
import { reactive } from 'vue'
import { isNative } from '@/phone/native'
import { getSystemInfo } from '@/phone/system'

export interface PageNavRect {
  /** The status bar's height; all in px. */
  top: number
  /** Free space at the header's right edge. */
  sides: number
  /** Height of the status bar and the header row together. */
  height: number
  /** Height of the header row alone. */
  titleHeight: number
}

interface ButtonRect { left: number, right: number, top: number, height: number }

/** Compares version texts part by part; parts that aren't numbers are ignored. */
export function compareSDKversion(a: string, b: string): -1 | 0 | 1 {
  const [left, right] = [a.split('.'), b.split('.')]
  for (let i = 0; i < Math.max(left.length, right.length); i++) {
    const difference = Number.parseInt(left[i] ?? '0') - Number.parseInt(right[i] ?? '0')
    if (difference)
      return difference > 0 ? 1 : -1
  }
  return 0
}

const firstRect = (): PageNavRect => ({ top: 44, sides: 7, height: 84, titleHeight: 40 })

let info: SystemInfo | undefined
let button: ButtonRect | undefined

/** The measures that pages need to draw their own header. */
export const SystemTools = {
  /** Replaced by a new object at every measurement. */
  pageNavRect: firstRect(),
  /** Always the same object, so views can watch it. */
  pageNavRectProxy: reactive(firstRect()),
  /** Layout units (750 to the app's width) per px. */
  pxToRpxScale: 2,
  isMobile: true,
  compareSDKversion,

  getSysInfo: () => info,
  getMenuButtonRect: () => button,

  init(): void {
    info = getSystemInfo()
    button = { left: info.windowWidth - 4, right: 0, top: 0, height: 32 }
    this.isMobile = info.platform !== 'web'
    this.pxToRpxScale = 750 / info.windowWidth
    this.calculatePageNavRect()
  },

  calculatePageNavRect(): void {
    // An installed app knows when no status bar covers it; in a browser, 44 px stand for a phone's status bar.
    const top = info?.statusBarHeight || (isNative ? 0 : 44)
    const width = info?.windowWidth ?? 0
    const buttonTop = button?.top || top + 4
    const right = button?.right || width - 8
    this.setPageNavRect({ top, sides: width - right, height: top + (button?.height || 36) + 2 * (buttonTop - top) })
  },

  setPageNavRect({ top = 44, sides = 7, height = 84 }: Partial<PageNavRect> = {}): void {
    this.pageNavRect = { top, sides, height, titleHeight: height - top }
    Object.assign(this.pageNavRectProxy, this.pageNavRect)
  },
}
