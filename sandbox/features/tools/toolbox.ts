/*
 * Answers the recent tools with the same three names for everyone.
 */
import type { Answers } from '../../answers'

export default {
  'POST /api/creative_assistant/v1/tools/recent/list': () => ({ names: ['wen_an_fang_xie', 'roi_ji_suan_qi', 'a_tool_of_tomorrow'] }),
} satisfies Answers
