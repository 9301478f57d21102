import { storage } from '@/phone/storage'

/** A tool that was used in a mini-program; its screen claims it here. */
export function recordPendingToolUsage(toolKey: string, url?: string): void {
  if (toolKey)
    storage.set('vqr_tool_usage_pending', { key: toolKey, url, timestamp: Date.now() })
}
