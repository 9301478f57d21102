import type { ClipMaterialRequest } from '../downloads/tasks'
import { fields, key, number, record, text } from '@/core/requests/answer'

const stretch = record({ author_id: text, live_id: key, live_time: number, product_id: text, start: number, end: number })

type EditorMessage = { action: 'webviewReady' | 'linkDownload' } | { action: 'livePeriodClip', stretch: ClipMaterialRequest }

/** A message of the clip editor, sent alone or as the first of a list; undefined when the app doesn't know it. */
export function editorMessage(data: unknown): EditorMessage | undefined {
  try {
    const { action, payload } = fields(Array.isArray(data) ? data[0] : data)
    if (action === 'webviewReady' || action === 'linkDownload')
      return { action }
    if (action !== 'livePeriodClip')
      return
    const { start, end, ...rest } = stretch(JSON.parse(text(payload) || '{}'))
    return rest.live_id ? { action, stretch: { ...rest, time_start: start, time_end: end } } : undefined
  }
  catch {
    return undefined
  }
}
