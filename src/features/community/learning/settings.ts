import { imageBaseUrl } from '@/settings'

/** What every card that leads here has. */
export const learningCard = { title: '学知识、掌项目、提收益', imageUrl: `${imageBaseUrl}/share/learning.png` }
