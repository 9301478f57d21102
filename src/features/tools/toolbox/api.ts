import { listOf, record, text } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'

/** The keys of the recently used tools, the newest first. */
export const listRecentTools = () => requestV3({
  url: '/api/creative_assistant/v1/tools/recent/list',
  method: 'POST',
  ignoreDefaultErrorToast: true,
  read: record({ names: listOf(text) }),
})
