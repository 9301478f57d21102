import { setting } from '@/settings'

/** A web page that shows Douyin's videos without the app, and the operator's code for it. */
export const videoSharePage = setting('DOUYIN_SHARE_PAGE', 'https://www.iesdouyin.com/share/video/')
export const videoShareCode = setting('DOUYIN_SHARE_CODE')
