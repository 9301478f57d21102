import { imageBaseUrl } from '@/settings'

/** The title and picture of all cards that share the learning centre. */
export const learningCard = { title: '学知识、掌项目、提收益', imageUrl: `${imageBaseUrl}/share/learning.png` }
