import { showToast } from '@/runtime/feedback'
import { useUserStore } from '@/trade/people/user'
import { openCommunityPage } from '../routes'

/** Pages about the user themselves. */
export async function openOwnPage(name: 'profile' | 'followList'): Promise<void> {
  const user = await useUserStore().whoIsHere()
  if (user?.company_id)
    await openCommunityPage(name, { company_id: user.company_id, user_id: user.id, is_self: 1 })
  else
    showToast('用户信息获取失败')
}
