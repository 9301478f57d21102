/*
 * Sends the analytics events of a creator tool: it was viewed, a task was submitted, a task
 * finished. A submit keeps its start time in a map shared by the whole module, and the finish
 * takes it out to report the duration, so the two must use the same tool type.
 */
import { getTracker, safeTrack } from '@/core/analytics/tracker'

/** The analytics names of the creator tools. */
export type ToolType
  = | 'remove_watermark' | 'image_watermark' | 'video_detect' | 'audio_extract' | 'video_to_live_photo'
    | 'text_rewrite' | 'text_detect' | 'text_expand' | 'text_continue' | 'text_shorten' | 'novel_writing'
    | 'xhs_title' | 'xhs_note' | 'mp_title' | 'mp_article' | 'toutiao_article' | 'catching_title'
    | 'live_script' | 'goods_text' | 'video_storyboard' | 'simulation_chat' | 'one_key_hot' | 'idea_creator'
    | 'tuwen_cover' | 'tuwen_novel' | 'autocue' | 'roi_calc'
    | 'weight_check' | 'video_diagnosis' | 'search_commission' | 'commission_check' | 'showcase_upgrade'

export type ToolInputType = 'link' | 'text' | 'video' | 'form' | 'account'

interface ToolOutcome {
  inputType: ToolInputType
  result: 'success' | 'fail'
  /** `toolFailReason` of the error, or a short code such as "empty_result" or "timeout". */
  failReason?: string
}

/** When each tool's pending task was submitted. */
const toolTaskStartTimes = new Map<ToolType, number>()

export function trackToolView(toolType: ToolType): void {
  safeTrack(getTracker(), 'view_tool', { tool_type: toolType })
}

export function trackToolSubmit(toolType: ToolType, inputType: ToolInputType): void {
  // There is one entry for each tool: a second submit before the finish replaces the first time,
  // and the duration then counts from the later one.
  toolTaskStartTimes.set(toolType, Date.now())
  safeTrack(getTracker(), 'submit_tool_task', { tool_type: toolType, input_type: inputType })
}

export function trackToolFinish(toolType: ToolType, { inputType, result, failReason = '' }: ToolOutcome): void {
  const now = Date.now()
  // Submitted at 1000 and finished at 3500 gives 2500. Without a submit, `now` stands in and the
  // duration is 0.
  const duration_ms = now - (toolTaskStartTimes.get(toolType) ?? now)
  // Otherwise a later finish without a submit would be measured from this old start.
  toolTaskStartTimes.delete(toolType)
  safeTrack(getTracker(), 'finish_tool_task', { tool_type: toolType, input_type: inputType, result, fail_reason: failReason, duration_ms })
}

/** The text of a failed request, for analytics. */
export function toolFailReason(error: unknown): string {
  // Anything can be thrown, and destructuring null or undefined would throw again, hence the empty
  // object.
  const { data, errMsg, message } = (error ?? {}) as { data?: { reason?: unknown, message?: unknown } | null, errMsg?: unknown, message?: unknown }
  // `??` passes over only null and undefined, so an empty `reason` is still used before `message`.
  return String(data?.reason ?? data?.message ?? errMsg ?? message ?? '')
}
