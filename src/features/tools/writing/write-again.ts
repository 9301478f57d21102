import type { ToolUsage } from './tool-usage'
import type { WritingTool } from './writing-tools'
import { guarded } from '@/core/requests/guarded'
import { showToast } from '@/runtime/feedback'

/** Lets a tool write again. Without uses left, the user is first offered to share the tool for one more, if it allows that. */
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
