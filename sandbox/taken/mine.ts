/*
 * Lists accepted requests for feedback, messages, push settings and the app's documents. An empty
 * record still makes a full request: a GET gets an empty query, and a POST sends {} as its body.
 */
import type { Taken } from '../answers'

/**
 * Creating sends this as it is, and updating adds an id. The empty media_list passes `listOf`,
 * which has no item to find fault with.
 */
const feedback = { feedback_type: 1, content: 'null', contact_phone: '', media_list: [] }

export default [
  ['POST /api/user/v1/feedback/create', feedback],
  ['POST /api/user/v1/feedback/update', { ...feedback, id: '100' }],
  ['POST /api/message/v1/inbox_messages/message_list', { page_method: 1, cursor: '', page_size: 20, order_key: 'created_at', order_value: 'desc', scene_category_id: '1', scene_id: '0' }],
  ['POST /zevo/api/v1/push_setting/open_burst', { week_open: 0 }],
  ['POST /zevo/api/v1/push_setting/burst_threshold_setting', { burst_threshold: '12' }],
  ['POST /zevo/api/v1/push_setting/burst_threshold_setting', { burst_threshold: 2 }],
  ['POST /zevo/api/v1/push_setting/perf_freq_setting', { perf_freq: '3' }],
  ['POST /zevo/api/v1/push_setting/silent_setting', { silent_start: 0, silent_end: 24 }],
  ['POST /zevo/api/applet/personal/initModule', {}],

  // Documents that the app shows
  ['GET /velquarin-app-docs/user-agreement.html', { track_ck: 'app-velquarin' }],
  ['GET /velquarin-app-docs/privacy-policy.html', {}],
  ['GET /velquarin-app-docs/wallet-xy2.html', {}],
  ['GET /velquarin-app-docs/wallet-qyxy.html', {}],
  ['GET /velquarin-app-docs/activity-video-seeding-hzgz.html', {}],
] satisfies Taken[]
