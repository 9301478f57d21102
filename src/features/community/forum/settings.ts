import { eventId } from '@/settings'

/** The ids of the community's events for the back end's statistics. */
export const communityTopicMoreEventId = eventId('COMMUNITY_TOPIC_MORE_EVENT_ID')
export const communityTabEventId = eventId('COMMUNITY_TAB_EVENT_ID')
