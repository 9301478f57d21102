import { eventId } from '@/settings'

/** The back end's ids of events around the hint that a showcase is full. */
export const fullShowcaseEventIds = {
  shown: eventId('SHOWCASE_FULL_SHOWN_EVENT_ID', '4b8d2f6a1c3e45d79a0b5c7e9f1d3b58'),
  tapped: eventId('SHOWCASE_FULL_TAPPED_EVENT_ID', '5c9e3a7b2d4f46e80b1c6d8f0a2e4c69'),
}
