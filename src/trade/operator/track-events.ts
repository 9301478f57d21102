import { listOf, record, text } from '@/core/requests/answer'
import { requestV3 } from '@/core/requests/request'

export interface TrackedEvent {
  /** Some ids are build settings; an event without one isn't reported. */
  event_id: string | undefined
  /** Unix seconds. */
  event_time: string | number
  data_type?: string
  data_id?: string
  url?: string
  stack_paylode?: string
}

/** Reports events that the back end counts. Callers needn't wait for it. */
export async function reportTrackEvents(events: TrackedEvent[]): Promise<void> {
  const event = events.filter(({ event_id }) => event_id !== undefined).map(one => ({ ...one, event_time: String(one.event_time) }))
  if (event.length)
    await requestV3({ url: '/api/track/v1/event/report', method: 'POST', payload: { event }, ignoreDefaultErrorToast: true })
}

export const unixSecondsText = (): string => String(Math.round(Date.now() / 1000))

/** The events that the back end has defined. `point` is an action on the page `tag`, which is a route with a leading slash. */
export const listTrackEvents = () => requestV3({
  url: '/api/track/v1/event/list',
  ignoreDefaultErrorToast: true,
  read: record({ list: listOf(record({ event_id: text, event_type: text, point: record({ tag: text, point: text }) })) }),
})

/** Reports a page's events under the back end's ids. Never rejects. */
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
