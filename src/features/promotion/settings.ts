import type { PromotionPlatform } from './codes'
import { imageBaseUrl, setting } from '@/settings'

/** The customer service for promoters. */
export const SERVICE_POSITION = 307

export const promotionPlatformIcon = (platform: PromotionPlatform): string => `${imageBaseUrl}/promotion/platform-${platform}.png`
/** Shows where to find an account's id, or the link of its homepage. */
export const accountGuideImage = (platform: PromotionPlatform): string => `${imageBaseUrl}/promotion/account-guide-${platform}.png`
/** Shows where to find the UID in Jianying, the video editor. */
export const jianyingUidGuide = `${imageBaseUrl}/promotion/jianying-uid.png`
/** Explains the tasks on 番茄's own pages. */
export const officialTasksGuide = `${imageBaseUrl}/promotion/official-tasks.png`
/** A user's homepage on Douyin's web site; the id is appended. */
export const douyinHomePage = setting('DOUYIN_USER_PAGE', 'https://www.douyin.example/user/')

const typePictures = ['64', '83', '87', '88']
/** A type of projects; an empty id stands for all. */
export function projectTypeIcon(id: string, name: string): string {
  const picture = name === '漫剧推广' ? '88' : id === '' ? 'all' : typePictures.includes(id) ? id : 'other'
  return `${imageBaseUrl}/promotion/type-${picture}.png`
}
