import { eventId, setting } from '@/settings'

/** The back end's ids of what happens to the hot videos of a product. */
export const hotVideoEventIds = {
  shown: eventId('HOT_VIDEO_SHOWN_EVENT_ID'),
  expanded: eventId('HOT_VIDEO_MORE_EVENT_ID'),
  opened: eventId('HOT_VIDEO_OPENED_EVENT_ID'),
  toolUsed: eventId('HOT_VIDEO_TOOL_EVENT_ID'),
}

/** Douyin's own pages of videos; an id follows. */
export const douyinVideoPage = setting('DOUYIN_VIDEO_PAGE', 'https://www.douyin.com/video/')
