import type { SectionMark } from './api'

const SNAP = 12

/** The time in seconds for a tap on the bar. If a mark is close by, its time is used. */
export function snapToMark(seconds: number, duration: number, marks: readonly SectionMark[], barWidth: number): number {
  const near = marks
    .filter(({ start }) => start <= duration)
    .map(({ start }) => ({ start, distance: Math.abs(start - seconds) / duration * barWidth }))
    .reduce<{ start: number, distance: number } | undefined>((best, mark) => !best || mark.distance < best.distance ? mark : best, undefined)
  return near && near.distance <= SNAP ? near.start : seconds
}

/** 3725 → "01:02:05". */
export function formatPlayerTime(seconds: number): string {
  const whole = Math.max(0, Math.floor(seconds))
  const parts = [Math.floor(whole / 3600), Math.floor(whole / 60) % 60, whole % 60]
  return (parts[0] ? parts : parts.slice(1)).map(part => String(part).padStart(2, '0')).join(':')
}

/** 1.25 → "1.25x", 1 → "1.0x". */
export const rateText = (rate: number): string => `${rate.toFixed(2).replace(/0$/, '')}x`
