import type { ShareContent } from '@/runtime/page'
import { shareImage } from '@/settings'

/** The card of a tool for pictures; the pages behind its first one share that one. */
export const toolCard = (route: string): ShareContent =>
  ({ title: '邀请你使用带货神器', path: `/${route}`, imageUrl: shareImage })
