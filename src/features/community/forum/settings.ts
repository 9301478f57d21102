import { eventId } from '@/settings'

/** The back end's ids of what it counts in the community. */
export const communityTopicMoreEventId = eventId('COMMUNITY_TOPIC_MORE_EVENT_ID')
export const communityTabEventId = eventId('COMMUNITY_TAB_EVENT_ID')
