import type { Answers } from '../../answers'
import { open, takes } from '../../answers'
import { anything, int, listOf, text } from '../../takes'

const accepted = open(() => ({}))

/** The app's reports of its use are accepted but not stored. */
export default {
  'POST /api/track/v1/event/report': takes({ event: listOf({ event_id: text, event_time: [text, int], 'data_type?': text, 'data_id?': text, 'url?': text, 'stack_paylode?': text }) }, accepted),
  'POST /api/track/v2/event/collect': takes({ events: listOf(anything), sdk_version: text }, accepted),
  // With version 0 the app keeps its default settings.
  'GET /api/track/v2/sdk/config': open(() => ({ version: 0 })),
  'GET /api/track/v1/event/list': open(() => ({
    list: [
      { event_id: '3c5e7a9b1d2f4a6c8e0b2d4f6a8c0e1f', point: { tag: '/subpackages/packageForspecial/cite-landing-page/main', point: 'long_click' } },
      // Events of shared goods.
      ...['427962172', '3006245837', '3506413303', '358129785'].map(event_id => ({ event_id, point: {} })),
    ],
  })),
} satisfies Answers
