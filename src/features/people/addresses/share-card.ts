import { GOODS_TAB_PATH } from '@/core/login-token'
import { useInvitationStore } from '@/core/stores/invitation'
import { shareImage } from '@/settings'

/** An address is nobody else's business: what is shared is the app. */
export const invitingCard = () => ({
  title: 'velquarin行业带货圈 - 聚集高佣商家资源，30w+带货达人资源',
  path: `${GOODS_TAB_PATH}?share=true&code=${useInvitationStore().codeRes.code ?? ''}`,
  imageUrl: shareImage,
})
