import type { ShareContent } from '@/runtime/page'
import { shareImage } from '@/settings'

/** The share card of a picture tool; its later pages also share the first page. */
export const toolCard = (route: string): ShareContent =>
  ({ title: '邀请你使用带货神器', path: `/${route}`, imageUrl: shareImage })
