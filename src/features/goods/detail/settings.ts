import { eventId, setting } from '@/settings'

/** The back end's ids of what happens to the hot videos of a product. */
export const hotVideoEventIds = {
  shown: eventId('HOT_VIDEO_SHOWN_EVENT_ID', '1f6a0b2c3d4e4f5a8b9c0d1e2f3a4b5c'),
  expanded: eventId('HOT_VIDEO_MORE_EVENT_ID', '2a7b1c3d4e5f40618c9d0e1f2a3b4c5d'),
  opened: eventId('HOT_VIDEO_OPENED_EVENT_ID', '3b8c2d4e5f6041729d0e1f2a3b4c5d6e'),
  toolUsed: eventId('HOT_VIDEO_TOOL_EVENT_ID', '4c9d3e5f60714283ae1f2a3b4c5d6e7f'),
}

/** Douyin's own pages of videos; an id follows. */
export const douyinVideoPage = setting('DOUYIN_VIDEO_PAGE', 'https://www.douyin.com/video/')
