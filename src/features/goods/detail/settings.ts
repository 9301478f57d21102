import { eventId, setting } from '@/settings'

/** The back end's event ids for the hot videos of a product. */
export const hotVideoEventIds = {
  shown: eventId('HOT_VIDEO_SHOWN_EVENT_ID'),
  expanded: eventId('HOT_VIDEO_MORE_EVENT_ID'),
  opened: eventId('HOT_VIDEO_OPENED_EVENT_ID'),
  toolUsed: eventId('HOT_VIDEO_TOOL_EVENT_ID'),
}

/** Douyin's page of a video, without the video's id at the end. */
export const douyinVideoPage = setting('DOUYIN_VIDEO_PAGE', 'https://www.douyin.com/video/')
