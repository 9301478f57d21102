import { setting } from '@/settings'

/** Where somebody without the Douyin app sees a video, and the code of the operator's that goes along. */
export const videoSharePage = setting('DOUYIN_SHARE_PAGE', 'https://www.iesdouyin.com/share/video/')
export const videoShareCode = setting('DOUYIN_SHARE_CODE')
