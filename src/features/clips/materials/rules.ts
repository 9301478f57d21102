import { padTwo, splitCountdown } from '@/core/figures/dates'
import { formatCount } from '@/core/figures/numbers'

/** Formats the figures of materials for the screens. */

const HOUR = 3600

/** How long a material has been open; empty long before it opens. `subtime`: seconds until it opens. */
export function publishLabel(subtime: number, date: string): string {
  const hours = Math.round(-subtime / HOUR)
  if (hours > 24)
    return `${date} 发布`
  if (hours > 0)
    return `${hours} 小时前发布`
  return hours < 0 ? '' : '刚刚发布'
}

/** 7322 → "02:02:02"; hours are not cut into days. */
export const clockText = (seconds: number): string =>
  [Math.floor(seconds / HOUR), Math.floor(seconds % HOUR / 60), seconds % 60].map(padTwo).join(':')

/** 12345 → "1.2w+"; below ten thousand the number itself. */
export const totalText = (count: number): string => count > 9999 ? `${(count / 10_000).toFixed(1)}w+` : String(formatCount(count))

/** 1536 → "2 KB". Nothing larger than M is ever written. */
export function sizeText(bytes: number): string {
  if (bytes <= 1024)
    return `${bytes} B`
  const kilobytes = Math.round(bytes / 1024)
  return kilobytes <= 1024 ? `${kilobytes} KB` : `${Math.round(kilobytes / 1024)} M`
}

/** 9999 and 15000 → "9999 ~ 2w". */
export const salesRange = ({ sale_low, sale_high }: { sale_low: number, sale_high: number }): string =>
  [sale_low, sale_high].map(count => count > 9999 ? `${Math.round(count / 10_000)}w` : formatCount(count)).join(' ~ ')

/** 75 → "01:15"; hours only where there are any, and never days. */
export function videoLength(seconds: number): string {
  const { H, M, S } = splitCountdown(Math.max(Math.floor(seconds), 0))
  return H === '00' ? `${M}:${S}` : `${H}:${M}:${S}`
}

/** The first ten texts are numbered. */
export const ordinal = (index: number): string => '一二三四五六七八九十'.charAt(index)

// --- Addresses --------------------------------------------------------------------------------

export const isVideo = (url: string): boolean => /\.mp4|\.MP4/.test(url)

/** A smaller version made by the picture store; for a video, its frame at 4 seconds. */
export const previewOf = (url: string): string =>
  `${url}?x-oss-process=${isVideo(url) ? 'video/snapshot,t_4,w_200' : 'image/resize,w_220'}`
export const screenWide = (url: string): string => `${url}?x-oss-process=image/resize,w_750`
