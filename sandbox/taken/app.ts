import type { Taken } from '../answers'

export default [
  // Some events send their time as a number, some as a text.
  ['POST /api/track/v1/event/report', { event: [{ event_id: '', event_time: 1767196800, data_id: '', url: '', stack_paylode: '' }, { event_id: 'a1', event_time: '1767196800' }] }],
] satisfies Taken[]
