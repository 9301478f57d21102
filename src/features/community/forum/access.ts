import type { CommunityUser } from './records'
import { shallowRef, watch } from 'vue'
import { onShow, usePage } from '@/runtime/page'
import { useUserStore } from '@/trade/people/user'
import { getCommunityProfile } from './api'

let own: { key: string, profile: Promise<CommunityUser | undefined> } | undefined

/** The user's own community profile; undefined when it couldn't be loaded. */
export const peekOwnProfile = () => own?.profile

/** The community is only open to members of a company. */
async function checkCommunityAccess(): Promise<boolean> {
  const user = await useUserStore().whoIsHere()
  const isAllowed = user?.is_company_user === 1
  if (isAllowed && user.company_id) {
    const who = { user_id: user.id, company_id: user.company_id }
    const key = `${who.user_id}:${who.company_id}`
    if (own?.key !== key)
      own = { key, profile: getCommunityProfile(who, true).catch(() => undefined) }
  }
  return isAllowed
}

/**
 * Whether the user may see the page; undefined until that is known. With false, the page shows `CommunityNoAuth`.
 * `enter` runs each time the page is shown to a user with access.
 */
export function useCommunityAccess(enter: () => unknown) {
  const isAllowed = shallowRef<boolean>()
  const user = useUserStore()
  const page = usePage()
  async function check() {
    isAllowed.value = await checkCommunityAccess()
    if (isAllowed.value)
      enter()
  }
  onShow(check)
  // The user's data has arrived after a retry.
  watch(() => user.id, id => id && isAllowed.value === false && page.visible && check())
  return isAllowed
}
