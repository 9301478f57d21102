import { GOODS_TAB_PATH } from '@/core/login/login-token'
import { shareImage } from '@/settings'
import { invitePath } from '@/trade/people/invite-path'

/** Addresses are private: the card shares the app instead. */
export const invitingCard = async () => ({
  title: 'velquarin行业带货圈 - 聚集高佣商家资源，30w+带货达人资源',
  path: await invitePath(GOODS_TAB_PATH),
  imageUrl: shareImage,
})
