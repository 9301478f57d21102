import type { ShareContent } from '@/runtime/page'
import { shareImage } from '@/settings'
import { GOODS_TAB_PATH } from '../login/login-token'

/** For pages that other people can't open: the card invites them to the app. */
export const appShareCard = (path = GOODS_TAB_PATH): ShareContent =>
  ({ title: '上velquarin，让天下没有难带的货！', path, imageUrl: shareImage })
