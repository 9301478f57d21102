import { eventId } from '@/settings'

/** The back end's ids of what it counts in the community. */
export const communityTopicMoreEventId = eventId('COMMUNITY_TOPIC_MORE_EVENT_ID', '4f1d7a9c3b5e42608d2c6e8f0a1b3d57')
export const communityTabEventId = eventId('COMMUNITY_TAB_EVENT_ID', '8b2e6c0d4f1a43759c3d7e9f1b2a4c68')
