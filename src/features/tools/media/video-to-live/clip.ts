/** All times are ms, counted from the video's start. */
export const SHORTEST = 1000
/** The timeline shows the same length of a video at once. */
export const LONGEST = 3900

export interface ClipSelection {
  startMs: number
  durationMs: number
  /** The time of the clip's cover frame, within the clip. */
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

/** The visible part of the video: moved only as far as needed to show the whole clip. */
export function windowFor({ startMs, durationMs }: ClipSelection, total: number, wanted: number): TimelineWindow {
  const length = shownOf(total)
  const start = Math.min(Math.max(0, wanted), total - length)
  return { length, start: Math.round(Math.min(startMs, Math.max(start, startMs + durationMs - length))) }
}

const CELLS = 8

/** The cells of a film strip, with one before and two after the window. Their times are fixed, so they don't change while the window moves. */
export function filmCells({ start, length }: TimelineWindow, total: number): { key: number, startMs: number, timeMs: number }[] {
  const step = length / CELLS
  const first = Math.floor(start / step) - 1
  return Array.from({ length: CELLS + 3 }, (_, place) => first + place)
    .map(key => ({ key, startMs: key * step, timeMs: within((key + 0.5) * step, 0, total - 1) }))
    .filter(({ startMs }) => startMs + step > 0 && startMs < total)
}

export type DragType = 'start' | 'end' | 'cover' | 'scroll'
/** The state at the start of a drag; each movement is calculated from it. */
export interface TimelineDrag { type: DragType, selection: ClipSelection, window: TimelineWindow }

/** The state after the finger has moved by `delta` ms. */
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
  // The film strip follows the finger, while the clip stays in its place on the screen.
  const start = within(startMs - delta, 0, total - durationMs)
  const moved = start - startMs
  return reached({ startMs: start, durationMs, coverMs: coverMs + moved }, window.start + moved)
}

export const lengthText = (ms: number): string => ms === LONGEST ? '已选取最长 3.9 s' : `已选取 ${(ms / 1000).toFixed(1)} s`

/** "01:05", or "01:02:05" from one hour. */
export function timeText(ms: number): string {
  const seconds = Math.max(0, Math.floor(ms / 1000))
  const parts = [Math.floor(seconds / 3600), Math.floor(seconds / 60) % 60, seconds % 60]
  return parts.slice(parts[0] ? 0 : 1).map(part => String(part).padStart(2, '0')).join(':')
}
