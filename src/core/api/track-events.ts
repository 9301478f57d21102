import { listOf, record, text } from '../answer'
import { requestV3 } from '../request'

/** Events that the back end defines: `point` is an action on the page `tag`, whose route has a leading slash. */
export const listTrackEvents = () => requestV3({
  url: '/api/track/v1/event/list',
  ignoreDefaultErrorToast: true,
  read: record({ list: listOf(record({ event_id: text, event_type: text, point: record({ tag: text, point: text }) })) }),
})
