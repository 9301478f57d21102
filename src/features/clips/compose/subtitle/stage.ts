import { clamp } from './colours'

/** The frame that the back end renders: all sizes of subtitles are measured on it. */
const FRAME = { width: 720, height: 1280 }
const BOX = 92

/** The frame as large as it fits the window, and the position of the subtitles' box in it; px. */
export function stageFor(window: { width: number, height: number }) {
  const height = Math.min(Math.round(0.84 * window.width * FRAME.height / FRAME.width), Math.max(240, window.height - 96))
  const scale = height / FRAME.height
  const box = Math.max(32, Math.round(BOX * scale))
  const within = (top: number) => clamp(top, 0, height - box)
  return {
    height,
    width: Math.round(FRAME.width * scale),
    scale,
    box,
    /** `subtitleY` is the box's lower edge. */
    topOf: (subtitleY: number) => within(subtitleY * scale - box),
    subtitleYAt: (top: number) => clamp(Math.round((within(top) + box) / scale), 1, FRAME.height - 1),
  }
}

/** The sample's font size, outline and line height; px. */
export function sampleSizes({ fontSize, outlineWidth }: { fontSize: number, outlineWidth: number }, scale: number) {
  const font = clamp(fontSize * scale, 12, 28)
  const outline = clamp(outlineWidth * font / Math.max(fontSize, 1), 0.5, 6)
  return { font, outline, line: clamp(font + 2 * outline, 20, 38) }
}
