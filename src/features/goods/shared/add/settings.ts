import { eventId } from '@/settings'

/** The back end's event ids for the hint that a showcase is full. */
export const fullShowcaseEventIds = {
  shown: eventId('SHOWCASE_FULL_SHOWN_EVENT_ID'),
  tapped: eventId('SHOWCASE_FULL_TAPPED_EVENT_ID'),
}
