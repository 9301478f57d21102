import type { Answers } from '../../answers'
import { open } from '../../answers'

const accepted = open(() => ({}))

/** What the app reports of its use is taken and forgotten. */
export default {
  'POST /api/track/v1/event/report': accepted,
  'POST /api/track/v2/event/collect': accepted,
  // Version 0: nothing differs from what the app does by itself.
  'GET /api/track/v2/sdk/config': open(() => ({ version: 0 })),
  'GET /api/track/v1/event/list': open(() => ({
    list: [{
      event_id: '3c5e7a9b1d2f4a6c8e0b2d4f6a8c0e1f',
      point: { tag: '/subpackages/packageForspecial/cite-landing-page/main', point: 'long_click' },
    }],
  })),
} satisfies Answers
