/** All times in ms from the video's start. */
export const SHORTEST = 1000
/** Also how much of a video the timeline shows at once. */
export const LONGEST = 3900

export interface ClipSelection {
  startMs: number
  durationMs: number
  /** The frame that stands for the clip, within it. */
  coverMs: number
}

const within = (value: number, low: number, high: number) => Math.min(Math.max(Math.round(value), low), high)
const shownOf = (total: number) => Math.min(LONGEST, total)

export function clampSelection({ startMs, durationMs, coverMs }: ClipSelection, total: number): ClipSelection {
  const duration = within(durationMs, SHORTEST, shownOf(total))
  const start = within(startMs, 0, total - duration)
  return { startMs: start, durationMs: duration, coverMs: within(coverMs, start, start + duration - 1) }
}

export const firstSelection = (total: number): ClipSelection =>
  ({ startMs: 0, durationMs: shownOf(total), coverMs: Math.floor(shownOf(total) / 2) })

export interface TimelineWindow { start: number, length: number }

/** What the timeline shows: the whole clip, and else what it showed before. */
export function windowFor({ startMs, durationMs }: ClipSelection, total: number, wanted: number): TimelineWindow {
  const length = shownOf(total)
  const start = Math.min(Math.max(0, wanted), total - length)
  return { length, start: Math.round(Math.min(startMs, Math.max(start, startMs + durationMs - length))) }
}

const CELLS = 8

/** The cells of a filmstrip, one before and two behind the window; they stand still while the window moves over them. */
export function filmCells({ start, length }: TimelineWindow, total: number): { key: number, startMs: number, timeMs: number }[] {
  const step = length / CELLS
  const first = Math.floor(start / step) - 1
  return Array.from({ length: CELLS + 3 }, (_, place) => first + place)
    .map(key => ({ key, startMs: key * step, timeMs: within((key + 0.5) * step, 0, total - 1) }))
    .filter(({ startMs }) => startMs + step > 0 && startMs < total)
}

export type DragType = 'start' | 'end' | 'cover' | 'scroll'
/** How things stood when the finger came down: each step is reckoned from there. */
export interface TimelineDrag { type: DragType, selection: ClipSelection, window: TimelineWindow }

/** After a finger has moved by so many ms. */
export function dragged({ type, selection, window }: TimelineDrag, delta: number, total: number): { selection: ClipSelection, window: TimelineWindow } {
  const { startMs, durationMs, coverMs } = selection
  const end = startMs + durationMs
  const reached = (next: ClipSelection, start = window.start) => ({ selection: next, window: windowFor(next, total, start) })
  if (type === 'start') {
    const start = within(startMs + delta, Math.max(0, end - LONGEST), end - SHORTEST)
    return reached(clampSelection({ startMs: start, durationMs: end - start, coverMs }, total))
  }
  if (type === 'end')
    return reached(clampSelection({ startMs, durationMs: within(end + delta, startMs + SHORTEST, Math.min(total, startMs + LONGEST)) - startMs, coverMs }, total))
  if (type === 'cover')
    return reached(clampSelection({ startMs, durationMs, coverMs: coverMs + delta }, total))
  // The film follows the finger; the clip keeps its place on the screen.
  const start = within(startMs - delta, 0, total - durationMs)
  const moved = start - startMs
  return reached({ startMs: start, durationMs, coverMs: coverMs + moved }, window.start + moved)
}

export const lengthText = (ms: number): string => ms === LONGEST ? '已选取最长 3.9 s' : `已选取 ${(ms / 1000).toFixed(1)} s`

/** "01:05", from an hour on "01:02:05". */
export function timeText(ms: number): string {
  const seconds = Math.max(0, Math.floor(ms / 1000))
  const parts = [Math.floor(seconds / 3600), Math.floor(seconds / 60) % 60, seconds % 60]
  return parts.slice(parts[0] ? 0 : 1).map(part => String(part).padStart(2, '0')).join(':')
}
