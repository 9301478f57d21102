/*
 * Remembers the current page before asking who the user is, so that a late answer doesn't pull
 * someone away who has already gone elsewhere.
 */
import { showToast } from '@/runtime/feedback'
import { stayingOn } from '@/runtime/navigation'
import { useUserStore } from '@/trade/people/user'
import { openCommunityPage } from '../routes'

/** Opens the user's own profile or list of followed accounts. */
export async function openOwnPage(name: 'profile' | 'followList'): Promise<void> {
  const isHere = stayingOn()
  const user = await useUserStore().whoIsHere()
  if (!isHere())
    return
  if (user?.company_id)
    await openCommunityPage(name, { company_id: user.company_id, user_id: user.id, is_self: 1 })
  else
    showToast('用户信息获取失败')
}
