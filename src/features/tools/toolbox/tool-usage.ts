import { storage } from '@/phone/storage'
import { toolPagePath } from './catalogue'

/** The tool that the user has just tapped; the opened page reads from it which tool was meant. */
interface PendingToolUsage {
  key: string
  /** Undefined for a tool that was used in a mini-program. */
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

/** The tool's key for its own page. An old record or one of another page is removed. */
export function takePendingToolUsage(route: string): string {
  const pending = storage.get<PendingToolUsage>(PENDING)
  if (!pending?.key)
    return ''
  if (Date.now() - pending.timestamp <= LIFETIME && (!pending.url || toolPagePath(pending.url) === toolPagePath(route)))
    return pending.key
  clearPendingToolUsage()
  return ''
}
