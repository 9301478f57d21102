import { storage } from '@/phone/storage'
import { toolPagePath } from './catalogue'

/** Which tool somebody is on the way to: its page learns from it how it was opened. */
interface PendingToolUsage {
  key: string
  /** Nothing for a tool that was used in a mini-program. */
  url?: string
  timestamp: number
}

const PENDING = 'vqr_tool_usage_pending'
const LIFETIME = 5 * 60 * 1000

export function recordPendingToolUsage(key: string, url?: string): void {
  if (key)
    storage.set(PENDING, { key, url, timestamp: Date.now() } satisfies PendingToolUsage)
}

export const clearPendingToolUsage = () => storage.remove(PENDING)

/** The tool's key, for its own page; a record that is stale or of another page goes. */
export function takePendingToolUsage(route: string): string {
  const pending = storage.get<PendingToolUsage>(PENDING)
  if (!pending?.key)
    return ''
  if (Date.now() - pending.timestamp <= LIFETIME && (!pending.url || toolPagePath(pending.url) === toolPagePath(route)))
    return pending.key
  clearPendingToolUsage()
  return ''
}
