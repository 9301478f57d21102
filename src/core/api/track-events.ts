import { listOf, record, text } from '../answer'
import { requestV3 } from '../request'
import { reportTrackEvents, unixSecondsText } from './service'

/** Events that the back end defines: `point` is an action on the page `tag`, whose route has a leading slash. */
export const listTrackEvents = () => requestV3({
  url: '/api/track/v1/event/list',
  ignoreDefaultErrorToast: true,
  read: record({ list: listOf(record({ event_id: text, event_type: text, point: record({ tag: text, point: text }) })) }),
})

/** Reports what happens on a page, under the ids that the back end gives to its events. It never fails. */
export function pageEvents(tag: string, nameOf: 'point' | 'event_type' = 'point') {
  const ids = listTrackEvents().then(
    ({ list }) => new Map(list.filter(({ point }) => point.tag === tag).map(event => [nameOf === 'point' ? event.point.point : event.event_type, event.event_id])),
    () => new Map<string, string>(),
  )
  return async (name: string): Promise<void> => {
    const event_time = unixSecondsText()
    await reportTrackEvents([{ event_id: (await ids).get(name) ?? '', event_time }]).catch(() => {})
  }
}
