import type { ToolUsage } from './tool-usage'
import type { WritingTool } from './writing-tools'
import { guarded } from '@/core/requests/guarded'
import { showToast } from '@/runtime/feedback'

/** Has a tool write once more; where sharing it gives another use, whoever has none left is offered that first. */
export const useWriteAgain = (tool: WritingTool, usage: ToolUsage, { again, offerMore }: { again: () => Promise<void>, offerMore: () => void }) =>
  guarded(async () => {
    if (tool.offersSharing)
      await usage.reload()
    if (!tool.offersSharing || !usage.isUsedUp.value)
      await again()
    else if (!usage.quota.value?.hasShared)
      offerMore()
    else if (tool.usedUpAgain)
      showToast(tool.usedUpAgain)
    else
      await again()
  })
