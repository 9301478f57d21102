/*
 * Lists accepted requests for scripts, word checks and text extraction, including contents that
 * read 'null' or 'undefined'.
 */
import type { Taken } from '../answers'

/**
 * Halves such as 36.5 pass `num` but not `int`, and a colour of 0 is a value, not a missing one.
 */
const settings = { font_size: 36.5, font_color: 0, background_color: 2, scroll_speed: 1.5, countdown: 2.5, text_mirror: 1 }

export default [
  ['POST /zevo/api/tools/V1/script/setting', settings],
  ['POST /zevo/api/tools/V1/script/save', { content: 'null', uuid: 'a-1' }],
  ['POST /zevo/api/tools/v1/sensitive_word/check', { content: 'null' }],
  ['POST /api/creative_assistant/v1/tools/dialog_extract_generate', { source: 13, content: 'null', content_ext: 'undefined' }],
  ['POST /api/creative_assistant/v1/tools/dialog_extract_reset', { id: 1, source: 2, content: 'null' }],
  ['POST /api/creative_assistant/v1/tools/dialog_extract_update', { id: 1, content: 'null' }],
  ['GET /api/creative_assistant/v1/tools/product_info', { product_keyword: 'null' }],
] satisfies Taken[]
